namespace Hexbanner.Workbench;

/// <summary>What a frame costs: all its steps, and gathering what the cameras see.</summary>
internal static class FrameCost
{
    private static readonly DrawList list = new();

    /// <summary>Runs as many frames before, since code is slow at first.</summary>
    /// <returns>Milliseconds of processor time, however busy the machine is, and bytes that were allocated; both for one frame.</returns>
    /// <param name="before">Done before each frame.</param>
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
