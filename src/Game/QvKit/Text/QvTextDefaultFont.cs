/*
 * Swaps a label between its own font settings and a fallback, driven by the label's onTextChanged
 * event. Check runs once at creation and again on each change, asks CanDraw whether the characters
 * are covered, and leaves the change itself to Use. The flag _useDefault records which set is
 * active, so a switch happens only on a transition. The second class holds font settings that a
 * reader fills from JSON content.
 */
using System.Globalization;

namespace Hexbanner;

/// <summary>Switches the label on its object to a fallback font while its own lacks a character.</summary>
public class QvTextDefaultFont : Component
{
    public const string DefaultFont = "Helvetica";

    public int fontSize = 32;
    public float lineSpacing = 1.43f;
    public FontStyle fontStyle = FontStyle.Bold;
    public float extraOffsetY;

    /// <summary>Returns to the label's own font as soon as that can render the text.</summary>
    public bool switchToOrigin;

    private QvTextMesh? text;
    private bool _useDefault;
    private FontSettings _origin;

    private readonly record struct FontSettings(Font? font, int fontSize, float lineSpacing, FontStyle fontStyle);

    protected override void WhenCreated()
    {
        text = GetComponent<QvTextMesh>();
        if (text == null || text.textMesh is not { } mesh)
            return;
        // Saved before the first Check, which may already replace these values; Use needs them to
        // restore the label.
        _origin = new FontSettings(mesh.font, mesh.fontSize, mesh.lineSpacing, mesh.fontStyle);
        Check(text);
        text.onTextChanged.AddListener(Check);
    }

    protected override void WhenDestroyed()
    {
        if (text != null)
            text.onTextChanged.RemoveListener(Check);
    }

    private void Check(QvTextMesh label)
    {
        // With the fallback active, the way back is open only if switchToOrigin is set and both
        // the current and the saved font cover the text.
        var mesh = label.requiredTextMesh;
        if (!_useDefault && !CanDraw(mesh.font, mesh.text))
        {
            if (Resources.Load<Font>("Fonts/" + DefaultFont) is { } font)
                Use(mesh, new FontSettings(font, fontSize, lineSpacing, fontStyle), isDefault: true);
            else
                Log.ErrorOnce("Reconvert Font Error");
        }
        else if (_useDefault && switchToOrigin && CanDraw(mesh.font, mesh.text) && CanDraw(_origin.font, mesh.text))
        {
            Use(mesh, _origin, isDefault: false);
        }
    }

    private void Use(TextMesh mesh, FontSettings settings, bool isDefault)
    {
        _useDefault = isDefault;
        (mesh.font, mesh.fontSize, mesh.lineSpacing, mesh.fontStyle) = settings;
        // The settings hold sizes for normal density, so 32 becomes 64 on a label configured for
        // double size.
        if (text!.isConfiguredForRetina)
            mesh.fontSize *= 2;
        // Relative, so that going back cancels the shift: an extraOffsetY of 5 adds 5 and later
        // subtracts 5.
        transform.localPosition += new Vector3(0, isDefault ? extraOffsetY : -extraOffsetY, 0);
    }

    private static bool CanDraw(Font? font, string shown)
    {
        // A label without a font is judged by the standard one; if that is null too, any text
        // counts as drawable.
        font ??= Font.standard;
        foreach (var character in shown)
            if (!IsInvisible(character) && font != null && !font.HasCharacter(character))
                return false;
        return true;
    }

    /// <summary>
    /// Characters of these categories are not looked up in the font, so a line break or half of a
    /// surrogate pair causes no switch.
    /// </summary>
    private static bool IsInvisible(char character) => char.GetUnicodeCategory(character) is
        UnicodeCategory.Control or UnicodeCategory.Format or UnicodeCategory.Surrogate
        or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned;
}

/// <summary>The default font settings for texts created by code.</summary>
public sealed class QvDefaultFontConfiguration : EngineObject
{
    public string fontName = QvTextDefaultFont.DefaultFont;
    public int fontSize = 22;
    public float lineSpacing = 1.3f;
    public FontStyle fontStyle = FontStyle.Bold;

    static QvDefaultFontConfiguration() => Resources.AddReader([".json"], static (_, content) =>
    {
        var json = JValue.FromJson(Utilities.UTF8Encoding.GetString(content));
        var configuration = new QvDefaultFontConfiguration();
        // Keys absent from the JSON keep the initial values above; without "bold" the style is
        // bold.
        configuration.fontName = json.String("fontName") ?? configuration.fontName;
        configuration.fontSize = json.Int("fontSize", configuration.fontSize);
        configuration.lineSpacing = json.Float("lineSpacing", configuration.lineSpacing);
        configuration.fontStyle = json.Bool("bold", true) ? FontStyle.Bold : FontStyle.Normal;
        return configuration;
    });
}
