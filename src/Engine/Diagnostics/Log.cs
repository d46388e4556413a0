using System.Collections.Concurrent;

namespace Hexbanner.Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>What developers read. Texts name the object they are about; secrets never go here.</summary>
public static class Log
{
    private static readonly HashSet<string> said = [];

    /// <summary>Messages of other threads, on their way to the listeners.</summary>
    private static readonly ConcurrentQueue<(string Message, string Stack, string Type)> foreign = new();

    private static int mainThread;

    /// <summary>
    /// Hears every message on the main thread, with the stack of an exception. The type is "Log", "Warning", "Error" or
    /// "Exception".
    /// </summary>
    public static event Action<string, string, string>? received;

    /// <summary>Where the lines go: the console, unless a tool or a test listens.</summary>
    public static Action<LogLevel, string> output { get; set; } = WriteToConsole;

    public static void Info(string text) => Write(LogLevel.Info, text, text, "", "Log");

    public static void Warning(string text) => Write(LogLevel.Warning, text, text, "", "Warning");

    public static void Error(string text) => Write(LogLevel.Error, text, text, "", "Error");

    /// <summary>For faults of content that would otherwise be repeated every frame.</summary>
    public static void ErrorOnce(string text)
    {
        if (said.Add(text))
            Error(text);
    }

    public static void Exception(Exception error, Component? owner = null, string? chain = null) =>
        Write(LogLevel.Error, Describe(error, owner, chain), $"{error.GetType().Name}: {error.Message}", error.StackTrace ?? "", "Exception");

    /// <summary>For what runs every frame, because the next frames would say the same sixty times a second.</summary>
    public static void ExceptionOnce(Exception error, Component? owner = null)
    {
        if (said.Add(Describe(error, owner, null)))
            Exception(error, owner);
    }

    /// <summary>At the start of each frame.</summary>
    internal static void DeliverForeign()
    {
        mainThread = Environment.CurrentManagedThreadId;
        while (foreign.TryDequeue(out var entry))
            received?.Invoke(entry.Message, entry.Stack, entry.Type);
    }

    private static void Write(LogLevel level, string text, string message, string stack, string type)
    {
        output(level, text);
        if (Environment.CurrentManagedThreadId == mainThread)
            received?.Invoke(message, stack, type);
        else
            foreign.Enqueue((message, stack, type));
    }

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

    internal static void Reset()
    {
        said.Clear();
        foreign.Clear();
        received = null;
    }
}
