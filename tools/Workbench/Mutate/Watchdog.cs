namespace Hexbanner.Workbench;

/// <summary>Ends the program with a message if a step takes too long, such as an endless loop within a frame.</summary>
internal sealed class Watchdog(TimeSpan patience) : IDisposable
{
    private Timer? timer;

    /// <summary>Restarts the time-out for the next step.</summary>
    public void Begin(string what)
    {
        timer?.Dispose();
        timer = new Timer(_ =>
        {
            Console.WriteLine($"Hangs: {what}");
            Environment.Exit(1);
        }, null, patience, Timeout.InfiniteTimeSpan);
    }

    public void Dispose() => timer?.Dispose();
}
