namespace Hexbanner.Workbench;

/// <summary>Ends a tool whose game hangs within a frame, and says at what.</summary>
internal sealed class Watchdog(TimeSpan patience) : IDisposable
{
    private Timer? timer;

    /// <summary>To be called for each step that must end.</summary>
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
