using System.Globalization;

namespace Hexbanner;

/// <summary>A font that is made for one size has it in its name, behind a plus: "Numbers+24".</summary>
internal static class SizedFonts
{
    /// <summary>The name of the same font at twice the size; null for a font without a size.</summary>
    public static string? DoubleOf(string name)
    {
        var digits = name.LastIndexOf('+') + 1;
        return digits > 1 && int.TryParse(name.AsSpan(digits), NumberStyles.None, CultureInfo.InvariantCulture, out var size)
            ? name[..digits] + 2 * size
            : null;
    }

    public static Font? Load(string name, Component user)
    {
        var font = Resources.Load<Font>("Fonts/" + name);
        if (font == null)
            Log.Warning($"{user.name}: font {name} is missing!");
        return font;
    }
}
