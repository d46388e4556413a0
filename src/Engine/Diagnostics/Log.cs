using System.Collections.Concurrent;

namespace Hexbanner.Engine;

public enum LogLevel { Info, Warning, Error }

/// <summary>Messages for developers. They name the object concerned, and never contain secrets.</summary>
public static class Log
{
    private static readonly HashSet<string> loggedOnce = [];

    /// <summary>Messages from other threads, to be delivered on the main thread.</summary>
    private static readonly ConcurrentQueue<(string Message, string Stack, string Type)> fromOtherThreads = new();

    private static int mainThread;

    /// <summary>
    /// Fired for every message on the main thread, with the stack trace of an exception. The type is "Log", "Warning", "Error" or
    /// "Exception".
    /// </summary>
    public static event Action<string, string, string>? received;

    /// <summary>The output of the log: the console by default.</summary>
    public static Action<LogLevel, string> output { get; set; } = WriteToConsole;

    public static void Info(string text) => Write(LogLevel.Info, text, text, "", "Log");

    public static void Warning(string text) => Write(LogLevel.Warning, text, text, "", "Warning");

    public static void Error(string text) => Write(LogLevel.Error, text, text, "", "Error");

    /// <summary>For content errors that would otherwise be logged in every frame.</summary>
    public static void ErrorOnce(string text)
    {
        if (loggedOnce.Add(text))
            Error(text);
    }

    public static void Exception(Exception error, Component? owner = null, string? chain = null) =>
        Write(LogLevel.Error, Describe(error, owner, chain), $"{error.GetType().Name}: {error.Message}", error.StackTrace ?? "", "Exception");

    /// <summary>For code that runs every frame and would throw the same exception repeatedly.</summary>
    public static void ExceptionOnce(Exception error, Component? owner = null)
    {
        if (loggedOnce.Add(Describe(error, owner, null)))
            Exception(error, owner);
    }

    /// <summary>Called at the start of each frame.</summary>
    internal static void DeliverFromOtherThreads()
    {
        mainThread = Environment.CurrentManagedThreadId;
        while (fromOtherThreads.TryDequeue(out var entry))
            received?.Invoke(entry.Message, entry.Stack, entry.Type);
    }

    private static void Write(LogLevel level, string text, string message, string stack, string type)
    {
        output(level, text);
        if (Environment.CurrentManagedThreadId == mainThread)
            received?.Invoke(message, stack, type);
        else
            fromOtherThreads.Enqueue((message, stack, type));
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
        loggedOnce.Clear();
        fromOtherThreads.Clear();
        received = null;
    }
}
