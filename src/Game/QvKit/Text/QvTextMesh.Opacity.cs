namespace Hexbanner;

public partial class QvTextMesh
{
    private bool _started;
    private bool _opacityChanged;
    private float _opacity = 1;
    private float _parentOpacity = 1;
    private float _effectiveOpacity = 1;

    public virtual float opacity
    {
        get => _started || _opacityChanged ? _opacity : Math.Clamp(startOpacity, 0, 1);
        set
        {
            _opacityChanged = true;
            value = Math.Clamp(value, 0, 1);
            if (value == _opacity)
                return;
            _opacity = value;
            if (_started)
                RecalculateOpacity();
        }
    }

    public virtual void ControllerOpacityChanged(float value)
    {
        _parentOpacity = value;
        if (_started)
            RecalculateOpacity();
    }

    /// <summary>Starts the label now instead of in its first frame.</summary>
    public void Initialize()
    {
        if (_started)
            return;
        if (!_opacityChanged)
            opacity = startOpacity;
        if (opacityController != null)
            opacityController.Register(this);
        _started = true;
        if (textMesh != null)
        {
            ChooseFont(_textMesh!);
            OnTextChanged();
        }
        RecalculateOpacity();
    }

    protected override void WhenCreated()
    {
        if (textMesh != null)
            _textMesh!.color = _textMesh.color with { a = 0 };
    }

    protected override void WhenStarted() => Initialize();

    protected override void WhenDestroyed()
    {
        _specialMaterialData?.Release();
        if (opacityController != null)
            opacityController.Unregister(this);
    }

    private void RecalculateOpacity()
    {
        _effectiveOpacity = QvUtilities.Mul01(_parentOpacity, opacity);
        if (textMesh == null)
            return;
        _textMesh!.enabled = _effectiveOpacity != 0;
        _textMesh.color = _textMesh.color with { a = _effectiveOpacity };
        if (!_alphaText.Fade(_effectiveOpacity))
            return;
        _textMesh.text = _alphaText.ToString();
        onTextChanged.Fire(this);
    }
}
