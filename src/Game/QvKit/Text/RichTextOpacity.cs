/*
 * Assign copies a text into a buffer, widens its colour tags to eight digits and notes where each
 * alpha stands. Fade then overwrites just those two digits, so the length and the noted positions
 * stay valid until the next Assign. ToString returns the current state.
 */
using System.Text;

namespace Hexbanner;

/// <summary>
/// A text whose colour tags fade: each tag gets an alpha value, which is overwritten in place when the opacity changes.
/// </summary>
internal sealed class RichTextOpacity
{
    private const string Tag = "<color=#";

    private readonly StringBuilder built = new();
    private readonly List<(int index, float originalAlpha)> alphas = [];

    /// <summary>The original text.</summary>
    public string? source { get; private set; }

    public bool hasTags => alphas.Count > 0;

    public void Assign(string? text)
    {
        source = text;
        built.Clear();
        alphas.Clear();
        var rest = (text ?? "").AsSpan();
        while (rest.IndexOf(Tag) is >= 0 and var start && rest[start..].IndexOf('>') is >= 0 and var length)
        {
            // The length counts from the start of the tag: in "<color=#f00>" it is 11, and less
            // the 8 characters of Tag it leaves "f00".
            var hex = rest.Slice(start + Tag.Length, length - Tag.Length);
            built.Append(rest[..(start + Tag.Length)]);
            AppendColor(hex);
            built.Append('>');
            rest = rest[(start + length + 1)..];
        }
        built.Append(rest);
    }

    /// <summary>False when no tag has changed.</summary>
    public bool Fade(float opacity)
    {
        var isChanged = false;
        foreach (var (index, originalAlpha) in alphas)
        {
            var alpha = QvUtilities.LerpIntStrict(0, 255, QvUtilities.Mul01(opacity, originalAlpha));
            // The operator | evaluates both sides, so the second digit is written even if the
            // first has changed. An alpha of 128 gives 8 and 0, thus "80".
            isChanged |= Write(index, alpha / 16) | Write(index + 1, alpha % 16);
        }
        return isChanged;
    }

    public override string ToString() => built.ToString();

    private bool Write(int index, int digit)
    {
        var character = "0123456789abcdef"[digit];
        if (built[index] == character)
            return false;
        built[index] = character;
        return true;
    }

    /// <summary>Converts #rgb, #rgba and #rrggbb to #rrggbbaa; anything else is copied.</summary>
    private void AppendColor(ReadOnlySpan<char> hex)
    {
        if (hex.Length is not (3 or 4 or 6 or 8))
        {
            built.Append(hex);
            return;
        }
        // Short forms double each digit: "f00" becomes "ff0000", then gets "ff" as its alpha.
        foreach (var digit in hex)
            built.Append(digit, hex.Length < 5 ? 2 : 1);
        if (hex.Length is 3 or 6)
            built.Append("ff");
        var index = built.Length - 2;
        alphas.Add((index, (DigitAt(index) * 16 + DigitAt(index + 1)) / 255f));
    }

    /// <summary>
    /// A character that is no hex digit counts as 0 instead of making the conversion throw.
    /// </summary>
    private int DigitAt(int index) => char.IsAsciiHexDigit(built[index]) ? Convert.ToInt32(built[index].ToString(), 16) : 0;
}
