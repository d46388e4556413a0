namespace Hexbanner;

/// <summary>Uses the font of double size for a plain text component on high-density screens, if there is one.</summary>
public sealed class QvUiText : Component
{
    private TextMesh? text;

    protected override void WhenStarted()
    {
        text = GetComponent<TextMesh>();
        if (text == null || !QvGraphicsCore.current.isRetina)
            return;
        var font = text.font != null ? text.font : Font.standard;
        var size = text.fontSize > 0 ? text.fontSize : font.fontSize;
        if (SizedFonts.DoubleOf(font.name) is { } name && SizedFonts.Load(name, this) is { } larger)
        {
            text.font = larger;
            text.fontSize = size;
        }
    }
}
