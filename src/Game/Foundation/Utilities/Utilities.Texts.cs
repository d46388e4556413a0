using System.Globalization;

namespace Hexbanner;

public static partial class Utilities
{
    private const int Minute = 60;
    private const int Hour = 60 * Minute;
    private const int Day = 24 * Hour;

    private static readonly Dictionary<string, string> formattedPriceText = new()
    {
        ["USD"] = "${0}",
        ["RUB"] = "{0} ₽",
        ["EUR"] = "{0} €",
        ["BRL"] = "R${0}",
        ["PLN"] = "{0} zł",
        ["CZK"] = "{0} Kč",
        ["JPY"] = "¥{0}",
        ["KRW"] = "₩{0}",
        ["CNY"] = "RMB {0}",
        ["TWD"] = "NT${0}",
    };

    /// <summary>A duration in its two largest units, such as "1d 5h" or "3m 0s".</summary>
    public static string MakeTime(long seconds)
    {
        if (seconds < 0)
            return "-" + MakeTime(-seconds);
        var (days, hours) = (seconds / Day, seconds % Day / Hour);
        var (minutes, rest) = (seconds % Hour / Minute, seconds % Minute);
        if (days > 0)
            return Unit(days, "Common.Days") + Smaller(hours, "Common.Hours");
        if (hours > 0)
            return Unit(hours, "Common.Hours") + Smaller(minutes, "Common.Minutes");
        return (minutes > 0 ? Unit(minutes, "Common.Minutes") + " " : "") + Unit(rest, "Common.Seconds");
    }

    /// <summary>The duration without the seconds or minutes that <see cref="MakeTime"/> doesn't show.</summary>
    public static long TruncateTime(long seconds) =>
        seconds >= Day ? seconds - seconds % Hour : seconds >= Hour ? seconds - seconds % Minute : seconds;

    private static string Unit(long count, string key) => count + Localization.GetMessage(key);

    private static string Smaller(long count, string key) => count == 0 ? "" : " " + Unit(count, key);

    /// <summary>A duration in its largest unit.</summary>
    public static string MakeTimeOneComponent(long seconds) => MakeTime(seconds).Split(' ', 2)[0];

    /// <summary>The text with the mark-up that gives it a colour.</summary>
    public static string Paint(Color color, string text) => $"<color=#{color.ToHex()}>{text}</color>";

    /// <summary>At most two decimal places, with the decimal separator of the language.</summary>
    public static string FormatDecimal(float number) =>
        number.ToString("0.##", CultureInfo.InvariantCulture).Replace(".", Localization.GetMessage("Common.DecimalSeparator"));

    /// <summary>A chance from 0 to 1 in a word; certainty as a number.</summary>
    public static string ChanceToString(float chance)
    {
        if (chance == 1)
            return Localization.isRightPercentLanguage ? "100%" : "%100";
        var key = (chance * 100) switch
        {
            >= 0 and <= 5 => "Utilities.VeryVeryLow",
            > 5 and <= 10 => "Utilities.VeryLow",
            > 10 and <= 20 => "Utilities.Low",
            > 20 and < 50 => "Utilities.Average",
            >= 50 and <= 100 => "Utilities.Good",
            _ => null,
        };
        return key is null ? "" : Localization.GetMessage(key);
    }

    /// <summary>Large numbers in thousands, such as "1.5K".</summary>
    /// <param name="length">The maximum number of digits, if positive. If these are too few, 120000 becomes "1.2E+02K".</param>
    public static string FormatK(int x, int availableValue, int length = 0)
    {
        if (x < availableValue)
            return x.ToString(CultureInfo.CurrentCulture);
        var digits = length > 0 ? length : 7;
        return (x / 1000f).ToString("G" + digits, CultureInfo.CurrentCulture) + "K";
    }

    /// <summary>How a price is written in a currency, or an empty text for an unknown one.</summary>
    public static string GetPriceText(string currencyCode) => formattedPriceText.GetValueOrDefault(currencyCode, "");

    public static string? ScaleStringWidth(string? text, int maxLength) =>
        text is null || text.Length <= maxLength ? text : text[..maxLength] + "...";

    /// <summary>Joins words as in a sentence: "A, B and C".</summary>
    /// <param name="lastKey">The text key of the word before the last one.</param>
    public static string JoinWords(IReadOnlyCollection<string> words, string lastKey = "Common.And") => words.Count < 2
        ? string.Concat(words)
        : $"{string.Join(", ", words.SkipLast(1))} {Localization.GetMessage(lastKey)} {words.Last()}";

    public static string Capitalize(string text) => text == "" ? "" : char.ToUpper(text[0]) + text[1..];
}
