namespace Hexbanner.Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>What developers read. Texts name the object they are about; secrets never go here.</summary>
public static class Log
{
    private static readonly HashSet<string> said = [];

    /// <summary>Where the lines go: the console, unless a tool or a test listens.</summary>
    public static Action<LogLevel, string> output { get; set; } = WriteToConsole;

    public static void Info(string text) => output(LogLevel.Info, text);

    public static void Warning(string text) => output(LogLevel.Warning, text);

    public static void Error(string text) => output(LogLevel.Error, text);

    /// <summary>For faults of content that would otherwise be repeated every frame.</summary>
    public static void ErrorOnce(string text)
    {
        if (said.Add(text))
            Error(text);
    }

    public static void Exception(Exception error, Component? owner = null, string? chain = null) =>
        Error(Describe(error, owner, chain));

    /// <summary>For what runs every frame, because the next frames would say the same sixty times a second.</summary>
    public static void ExceptionOnce(Exception error, Component? owner = null) => ErrorOnce(Describe(error, owner, null));

    private static string Describe(Exception error, Component? owner, string? chain)
    {
        var where = owner is null ? "" : $" in {owner.GetType().Name} of \"{owner.gameObject.path}\"";
        var waiting = chain is null ? "" : $"\n   routine: {chain}";
        return $"{error.GetType().Name}{where}: {error.Message}{waiting}\n{error.StackTrace}";
    }

    private static void WriteToConsole(LogLevel level, string text)
    {
        if (level == LogLevel.Info)
            Console.Out.WriteLine(text);
        else
            Console.Error.WriteLine($"{level}: {text}");
    }

    internal static void Reset() => said.Clear();
}
