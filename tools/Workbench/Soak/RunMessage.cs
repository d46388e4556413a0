namespace Hexbanner.Workbench;

internal enum RunMessageKind
{
    /// <summary>The state of the player: see <see cref="Goods"/>.</summary>
    State,

    /// <summary>The last state was saved to disk.</summary>
    Saved,

    /// <summary>A measurement of <see cref="ResourceUsage"/>.</summary>
    Usage,

    /// <summary>Something for <see cref="SoakCoverage"/>.</summary>
    Met,

    Error,

    /// <summary>The current date in the game.</summary>
    Time,

    /// <summary>The process is about to kill itself.</summary>
    Killed,

    Closed,

    /// <summary>The process was killed while it wrote a message.</summary>
    Incomplete,
}

/// <summary>A message of a run to the parent process, one line of its standard output.</summary>
internal readonly record struct RunMessage(RunMessageKind kind, string text)
{
    private const string End = " #";

    public static void Send(RunMessageKind kind, string text = "") => Console.WriteLine($"{kind} {text.ReplaceLineEndings(" / ")}{End}");

    /// <summary>Null for other output, such as that of the window library.</summary>
    public static RunMessage? Parse(string line)
    {
        if (line.Split(' ', 2) is not [var kind, var text] || !Enum.GetNames<RunMessageKind>().Contains(kind))
            return null;
        return text.EndsWith(End, StringComparison.Ordinal)
            ? new(Enum.Parse<RunMessageKind>(kind), text[..^End.Length])
            : new(RunMessageKind.Incomplete, "");
    }
}
