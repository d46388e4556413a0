using System.Runtime.InteropServices;

namespace Hexbanner.Engine;

/// <summary>The native heap used by the window library and the graphics driver.</summary>
internal static partial class NativeHeap
{
    private const int LargeBlockOption = -3;
    private const int LargeBlock = 1 << 20;

    /// <summary>
    /// The GNU C library keeps freed blocks for each thread and raises the threshold for large ones dynamically. Because images
    /// are read on many threads, the process would grow by a gigabyte in an hour without a fixed threshold.
    /// </summary>
    public static void ReturnLargeBlocks()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = SetOption(LargeBlockOption, LargeBlock);
        }
        catch (Exception error) when (error is EntryPointNotFoundException or DllNotFoundException)
        {
            // Another C library without this behaviour.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
