namespace Hexbanner;

/// <summary>Gives a plain text the font of twice the size, where there is one, on screens with small pixels.</summary>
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
