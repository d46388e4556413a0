using System.Collections.Concurrent;

namespace Hexbanner.Server;

/// <summary>
/// Writes messages on a thread of its own, because a console can hold up whoever writes to it for any time: after Ctrl+S, or on Windows after a
/// click into its window. Messages that come too fast are only counted, so neither the memory nor a log file grows without limit.
/// </summary>
internal sealed class BackgroundLog
{
    private const int MaxWaiting = 100, LongestMessage = 10_000;

    /// <summary>The pause after each message.</summary>
    private static readonly TimeSpan pause = TimeSpan.FromMilliseconds(50);

    /// <summary>How long the end of the program waits for the last messages.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(1);

    private readonly BlockingCollection<string> waiting = new(MaxWaiting);
    private readonly Action<string> write;
    private int missing;

    public BackgroundLog(Action<string> write)
    {
        this.write = write;
        var thread = new Thread(WriteAll) { IsBackground = true, Name = "Log" };
        thread.Start();
        AppDomain.CurrentDomain.ProcessExit += (_, _) =>
        {
            waiting.CompleteAdding();
            thread.Join(patience);
        };
    }

    /// <summary>The standard error stream of this program.</summary>
    public static BackgroundLog Console { get; } = new(System.Console.Error.WriteLine);

    /// <summary>Returns at once. It may be called on any thread.</summary>
    public void Write(string text)
    {
        if (waiting.IsAddingCompleted || !waiting.TryAdd(text.Length > LongestMessage ? text[..LongestMessage] : text))
            Interlocked.Increment(ref missing);
    }

    private void WriteAll()
    {
        foreach (var text in waiting.GetConsumingEnumerable())
        {
            var lost = Interlocked.Exchange(ref missing, 0);
            try
            {
                write(text);
                if (lost > 0)
                    write($"{lost} messages were left out.");
            }
            catch (IOException)
            {
                // The console was closed.
            }
            if (!waiting.IsAddingCompleted)
                Thread.Sleep(pause);
        }
    }
}
