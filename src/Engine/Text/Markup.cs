namespace Hexbanner.Engine;

internal enum Tag { None, Color, EndOfColor, Bold, EndOfBold }

/// <summary>Parses the tags for colours and bold text. Unknown tags are shown as plain text.</summary>
internal static class Markup
{
    private const string ColorStart = "<color=";

    /// <param name="text">Begins with the possible tag.</param>
    public static Tag Read(ReadOnlySpan<char> text, out int length, out Color32 color)
    {
        length = 0;
        color = default;
        var end = text.IndexOf('>');
        if (end < 0 || text[0] != '<')
            return Tag.None;
        length = end + 1;
        var tag = text[..length];
        if (tag.StartsWith(ColorStart, StringComparison.Ordinal))
        {
            var isColor = Color.TryRead(tag[ColorStart.Length..^1].Trim('"'), out var read);
            color = read;
            return isColor ? Tag.Color : Tag.None;
        }
        return tag switch
        {
            "</color>" => Tag.EndOfColor,
            "<b>" => Tag.Bold,
            "</b>" => Tag.EndOfBold,
            _ => Tag.None,
        };
    }
}
