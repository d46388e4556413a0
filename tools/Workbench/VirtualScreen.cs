using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Hexbanner.Workbench;

/// <summary>A virtual screen (Xvfb) for Linux machines without one.</summary>
internal sealed partial class VirtualScreen : IDisposable
{
    private readonly Process server;

    private VirtualScreen(Process server) => this.server = server;

    /// <summary>Null if there is a screen already.</summary>
    public static VirtualScreen? OpenIfNeeded()
    {
        if (WindowHost.hasScreen)
            return null;
        try
        {
            // Xvfb chooses a free display number and writes it to its standard output.
            var server = Process.Start(new ProcessStartInfo("Xvfb", "-displayfd 1 -screen 0 3840x2160x24 -nolisten tcp -noreset")
            {
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            })!;
            var number = server.StandardOutput.ReadLine()
                ?? throw new UsageException($"Xvfb did not start: {server.StandardError.ReadToEnd()}");
            Environment.SetEnvironmentVariable("DISPLAY", ":" + number);
            SetVariable("DISPLAY", ":" + number, 1);
            return new VirtualScreen(server);
        }
        catch (System.ComponentModel.Win32Exception)
        {
            throw new UsageException("There is no screen. Install Xvfb, which provides a virtual one.");
        }
    }

    /// <summary>
    /// Sets an environment variable through the C library. The window library reads these, and .NET only changes its own copy.
    /// </summary>
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int overwrite);

    public void Dispose()
    {
        Environment.SetEnvironmentVariable("DISPLAY", null);
        server.Kill();
        server.WaitForExit();
        server.Dispose();
    }
}
