namespace Hexbanner.Workbench;

internal enum RunMessageKind
{
    /// <summary>The state of the player: see <see cref="Goods"/>.</summary>
    Owns,

    /// <summary>The last state was saved to disk.</summary>
    Settled,

    Measured,
    Saw,
    Fault,

    /// <summary>The current date in the game.</summary>
    Alive,

    /// <summary>The process is about to kill itself.</summary>
    Killed,

    Closed,

    /// <summary>The process was killed while it wrote a message.</summary>
    CutOff,
}

/// <summary>A message of a run to the parent process, one line of its standard output.</summary>
internal readonly record struct RunMessage(RunMessageKind kind, string text)
{
    private const string End = " #";

    public static void Tell(RunMessageKind kind, string text = "") => Console.WriteLine($"{kind} {text.ReplaceLineEndings(" / ")}{End}");

    /// <summary>Null for other output, such as that of the window library.</summary>
    public static RunMessage? Parse(string line) =>
        line.Split(' ', 2) is [var first, var rest] && Enum.GetNames<RunMessageKind>().Contains(first)
            ? rest.EndsWith(End, StringComparison.Ordinal) ? new RunMessage(Enum.Parse<RunMessageKind>(first), rest[..^End.Length]) : new RunMessage(RunMessageKind.Incomplete, "")
            : null;
}
