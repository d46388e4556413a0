/*
 * Ties the label to its life cycle and opacity: alpha is zero from creation, the font is chosen at
 * the start, and later values reach both the component's colour and the colour tags.
 */
namespace Hexbanner;

public partial class QvTextMesh
{
    /// <summary>Initializes the label now instead of in its first frame.</summary>
    public void Initialize() => EnsureStarted();

    protected override void WhenCreated()
    {
        if (textMesh != null)
            _textMesh!.color = _textMesh.color with { a = 0 };
    }

    protected override void OnStart()
    {
        if (textMesh == null)
            return;
        ChooseFont(_textMesh!);
        OnTextChanged();
    }

    protected override void WhenDestroyed()
    {
        _specialMaterialData?.Release();
        base.WhenDestroyed();
    }

    protected override void SetOpacity(float value)
    {
        if (textMesh == null)
            return;
        _textMesh!.enabled = value != 0;
        _textMesh.color = _textMesh.color with { a = value };
        // While no tag digit changes, the text is not rebuilt and listeners are not called.
        if (!_alphaText.Fade(value))
            return;
        _textMesh.text = _alphaText.ToString();
        onTextChanged.Fire(this);
    }
}
