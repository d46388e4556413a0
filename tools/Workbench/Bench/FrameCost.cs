namespace Hexbanner.Workbench;

/// <summary>Measures a frame: updating all components, and collecting what the cameras see into a draw list.</summary>
internal static class FrameCost
{
    private static readonly DrawList list = new();

    /// <summary>Runs the same number of frames as a warm-up first.</summary>
    /// <returns>Processor time in milliseconds and allocated bytes, both per frame.</returns>
    /// <param name="before">Called before each frame.</param>
    public static (double Milliseconds, double Bytes) Measure(int frames, Action? before = null)
    {
        Run(frames, before);
        var (time, bytes) = (Environment.CpuUsage.TotalTime, GC.GetAllocatedBytesForCurrentThread());
        Run(frames, before);
        bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
        return ((Environment.CpuUsage.TotalTime - time).TotalMilliseconds / frames, bytes / (double)frames);
    }

    private static void Run(int frames, Action? before)
    {
        for (var i = 0; i < frames; i++)
        {
            before?.Invoke();
            HeadlessHost.Run();
            Drawing.Gather(list);
        }
    }
}
