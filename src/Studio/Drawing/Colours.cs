using System.Text.RegularExpressions;

namespace Hexbanner.Studio;

/// <summary>
/// The outline colour, and the permitted colour changes: highlights shift towards cream, shadows towards violet.
/// </summary>
public static partial class Colours
{
    public static readonly SKColor Ink = SKColor.Parse("#2A1B2E");
    public static readonly SKColor Cream = SKColor.Parse("#FFF4DA");
    private static readonly SKColor LightEnd = SKColor.Parse("#FFF3CF");
    private static readonly SKColor ShadowEnd = SKColor.Parse("#2B1440");

    public static SKColor Mix(SKColor a, SKColor b, float t) => new(
        Between(a.Red, b.Red, t), Between(a.Green, b.Green, t), Between(a.Blue, b.Blue, t), a.Alpha);

    public static SKColor Lit(this SKColor c, float t) => Mix(c, LightEnd, t);
    public static SKColor Dim(this SKColor c, float t) => Mix(c, ShadowEnd, t);
    public static SKColor Fade(this SKColor c, float alpha) => c.WithAlpha((byte)Math.Clamp(alpha * 255, 0, 255));

    /// <summary>The colour of thin lines inside a figure: much darker than the surface, mixed with the outline colour.</summary>
    public static SKColor Line(this SKColor c) => Mix(c.Dim(.62f), Ink, .35f);

    public static SKColor Hex(string text) =>
        SKColor.TryParse(text, out var colour) ? colour : throw new RecipeError($"no colour \"{text}\"; allowed: #RRGGBB");

    public static SKColor[] HexAll(params string[] texts) => [.. texts.Select(Hex)];

    /// <summary>
    /// Parses a colour name with modifiers: "skin", "skin-40" (40 % darker), "#E5592A+20" (20 % lighter), "glow@50" (50 %
    /// opacity).
    /// </summary>
    public static SKColor Read(string text, Func<string, SKColor> named)
    {
        var match = Expression().Match(text);
        if (!match.Success)
            throw new RecipeError(
                $"no colour \"{text}\"; allowed: a word or #RRGGBB, behind it +20 (lighter), -20 (darker) or @50 (half transparent)");
        var word = match.Groups[1].Value;
        var colour = word[0] == '#' ? Hex(word) : named(word);
        if (match.Groups[2].Success)
            colour = Shift(colour, int.Parse(match.Groups[2].Value) / 100f);
        return match.Groups[3].Success ? colour.Fade(int.Parse(match.Groups[3].Value) / 100f) : colour;
    }

    private static SKColor Shift(SKColor c, float amount) => amount < 0 ? c.Dim(-amount) : c.Lit(amount);

    private static byte Between(byte a, byte b, float t) => (byte)(a + (b - a) * t);

    [GeneratedRegex(@"^(#[0-9A-Fa-f]{6}|[a-z]+\d?)([+-]\d+)?(?:@(\d+))?$")]
    private static partial Regex Expression();
}
