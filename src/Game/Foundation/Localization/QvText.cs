namespace Hexbanner;

/// <summary>Line breaks, and the form of a counted noun.</summary>
public static class QvText
{
    public static string? Wrap(string? s, int maxLength) => throw new NotImplementedException();

    /// <summary>The same, not counting what stands in tags.</summary>
    public static string? WrapRich(string? s, int maxLength) => throw new NotImplementedException();

    /// <summary>The form for 1 day, 2 days and 5 days, in languages that tell all three apart.</summary>
    public static string Decline(int num, string nominative, string genitive, string plural)
    {
        var rest = (int)(Math.Abs((long)num) % 100);
        if (rest is >= 11 and <= 19)
            return plural;
        return (rest % 10) switch
        {
            1 => nominative,
            2 or 3 or 4 => genitive,
            _ => plural,
        };
    }

    /// <summary>The same for languages that say 21 days unlike 1 day.</summary>
    public static string Decline(
        int num, string nominative, string genitive, string plural, string pluralNominative, string pluralGenitive) =>
        Decline(num, num is 1 or -1 ? nominative : pluralNominative, pluralGenitive, plural);

    public static string Decline(float value, string nominative, string singular, string plural)
    {
        if (value != MathF.Truncate(value))
            return singular;
        var whole = (long)value;
        if (whole >= 11 && whole % 100 is >= 10 and <= 19)
            return plural;
        return (whole % 10) switch
        {
            1 => nominative,
            2 or 3 or 4 => singular,
            _ => plural,
        };
    }
}
