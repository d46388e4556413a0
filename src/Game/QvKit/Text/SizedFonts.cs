using System.Globalization;

namespace Hexbanner;

/// <summary>Fonts made for one size have it in their name after a plus sign: "Numbers+24".</summary>
internal static class SizedFonts
{
    /// <summary>The name of the same font at double size; null for a font without a fixed size.</summary>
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
