using System.Runtime.InteropServices;

namespace Hexbanner.Engine;

/// <summary>The memory that the window library and the graphics driver take from the system.</summary>
internal static partial class NativeHeap
{
    private const int LargeBlockOption = -3;
    private const int LargeBlock = 1 << 20;

    /// <summary>
    /// Linux's usual C library keeps freed blocks for the thread that had them, the larger ones the more it has seen of
    /// them. Pictures are read on many threads: it would hoard a gigabyte in an hour, unless it is given a fixed limit.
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
            // Another library, without the habit.
        }
    }

    [LibraryImport("libc", EntryPoint = "mallopt")]
    private static partial int SetOption(int option, int value);
}
