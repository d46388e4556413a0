namespace Hexbanner.Workbench;

internal enum NewsKind
{
    /// <summary>What the player owns now.</summary>
    Owns,

    /// <summary>The frame is over, and with it the time to save what he owns.</summary>
    Settled,

    Measured,
    Saw,
    Fault,

    /// <summary>Frames still pass, and it is this time in the game.</summary>
    Alive,

    /// <summary>The run is about to kill itself.</summary>
    Killed,

    Closed,

    /// <summary>It was killed while it told something.</summary>
    CutOff,
}

/// <summary>What a run of the game tells the evening, a line each: it may be killed after any of them.</summary>
internal readonly record struct News(NewsKind kind, string text)
{
    private const string End = " #";

    public static void Tell(NewsKind kind, string text = "") => Console.WriteLine($"{kind} {text.ReplaceLineEndings(" / ")}{End}");

    /// <summary>Null for a line of somebody else, such as the window library.</summary>
    public static News? Parse(string line) =>
        line.Split(' ', 2) is [var first, var rest] && Enum.GetNames<NewsKind>().Contains(first)
            ? rest.EndsWith(End, StringComparison.Ordinal) ? new News(Enum.Parse<NewsKind>(first), rest[..^End.Length]) : new News(NewsKind.CutOff, "")
            : null;
}
