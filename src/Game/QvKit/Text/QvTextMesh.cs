namespace Hexbanner;

/// <summary>
/// A label: the engine's text component on the same object, with localization, a fallback font, and an opacity in the opacity
/// tree. It is invisible before its first frame.
/// </summary>
public partial class QvTextMesh : ControllableVisualObject
{
    /// <summary>Colour tags in the text fade together with the label.</summary>
    public bool richTextOpacity;

    /// <summary>The text of the template is a localization key.</summary>
    public bool isLocalized;

    public readonly Event<QvTextMesh> onTextChanged = new();

    private readonly RichTextOpacity _alphaText = new();
    private TextMesh? _textMesh;
    private float _textMeshSize;
    private bool _fallback;

    /// <summary>The engine's text component; null while the object has none.</summary>
    public TextMesh? textMesh
    {
        get
        {
            if (_textMesh == null && GetComponent<TextMesh>() is { } found)
                Adopt(found);
            return _textMesh;
        }
    }

    /// <summary>The engine's text component, where there must be one.</summary>
    public TextMesh requiredTextMesh =>
        textMesh ?? throw new InvalidOperationException($"\"{gameObject.name}\" has no text component.");

    public string? text
    {
        get => textMesh == null ? null : richTextOpacity ? _alphaText.source : _textMesh!.text;
        set
        {
            if (textMesh != null)
                Show(value);
        }
    }

    /// <summary>Its alpha is set by <see cref="VisualObject.opacity"/>.</summary>
    public Color color
    {
        get => textMesh == null ? Color.clear : _textMesh!.color with { a = 1 };
        set
        {
            if (textMesh != null)
                _textMesh!.color = value with { a = _textMesh.color.a };
        }
    }

    /// <summary>Shows a localized text. Its key may define a size and a width for the current language.</summary>
    public void SetLocalizedText(string key, int wrap = 0) =>
        SetLocalizedText(key, Localization.GetMessage(key), wrap);

    public void SetLocalizedText(string key, string value, int wrap = 0)
    {
        if (textMesh != null)
            Show(PrepareLocalized(key, value, wrap));
    }

    private void Adopt(TextMesh found)
    {
        _textMesh = found;
        _textMeshSize = found.characterSize;
        if (isLocalized)
            Show(PrepareLocalized(found.text, Localization.GetMessage(found.text), 0));
        else if (richTextOpacity)
            Show(found.text);
    }

    private string? PrepareLocalized(string key, string? value, int wrap)
    {
        _textMesh!.characterSize = Localization.TryGetFloat(key + ".Size", out var size) && size > 0
            ? size * _textMeshSize
            : _textMeshSize;
        if (Localization.TryGetInt(key + ".Wrap", out var limit))
            wrap = limit;
        return wrap < 1 ? value : QvText.WrapRich(value, wrap);
    }

    private void Show(string? value)
    {
        if (richTextOpacity)
        {
            if (value == _alphaText.source)
                return;
            _alphaText.Assign(value);
            if (_alphaText.hasTags)
            {
                _alphaText.Fade(_started ? _effectiveOpacity : 0);
                value = _alphaText.ToString();
            }
        }
        _textMesh!.text = value ?? "";
        OnTextChanged();
    }

    private void OnTextChanged()
    {
        onTextChanged.Fire(this);
        if (_fallback || _textMesh!.font == null)
            return;
        var language = Localization.currentLocale;
        var other = Localization.GetLocaleFallbackFont(language);
        if (other == null || !LacksCharacter(_textMesh.font, _textMesh.text, _textMesh.richText))
            return;
        var size = _textMesh.fontSize > 0 ? _textMesh.fontSize : _textMesh.font.fontSize;
        _fallback = true;
        _textMesh.font = other;
        _textMesh.fontSize = Localization.CalculateLocaleFontSize(language, size);
        _textMesh.lineSpacing = Math.Max(1, _textMesh.lineSpacing);
        transform.localPosition += new Vector3(0, 4 * transform.localScale.Y, 0);
    }

    private static bool LacksCharacter(Font font, string text, bool isRich)
    {
        var isInTag = false;
        foreach (var character in text)
        {
            if (isRich && character is '<' or '>')
                isInTag = character == '<';
            else if (!isInTag && char.IsLetterOrDigit(character) && !font.HasCharacter(character))
                return true;
        }
        return false;
    }
}
