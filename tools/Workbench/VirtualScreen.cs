using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Hexbanner.Workbench;

/// <summary>A screen in memory for machines that have none. Only X11 systems lack a screen, and know how to make one.</summary>
internal sealed partial class VirtualScreen : IDisposable
{
    private readonly Process server;

    private VirtualScreen(Process server) => this.server = server;

    /// <summary>Null when there is a screen already.</summary>
    public static VirtualScreen? OpenIfNeeded()
    {
        if (WindowHost.hasScreen)
            return null;
        try
        {
            // The server picks a free number and writes it to its first output.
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
            throw new UsageException("There is no screen, and Xvfb, which makes one in memory, is not installed.");
        }
    }

    /// <summary>The window library reads the process's own variables, which the class library doesn't change.</summary>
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
