using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>
/// Runs the game in a window. The game is updated 60 times per second, independent of the monitor; a frame is rendered after the
/// last update.
/// </summary>
public sealed class WindowHost : IDisposable
{
    private const int DefaultWidth = 1280, DefaultHeight = 720;

    private readonly StepClock clock = new();
    private readonly WindowInput input = new();
    private int frameShare;
    private bool isRemembered;

    private bool isEnding => input.isClosing || App.isQuitting;

    /// <summary>Only Linux systems may have no display.</summary>
    public static bool hasScreen =>
        !OperatingSystem.IsLinux() || HasVariable("DISPLAY") || HasVariable("WAYLAND_DISPLAY");

    internal static bool HasVariable(string name) => Environment.GetEnvironmentVariable(name) is { Length: > 0 };

    public WindowHost(string title = App.Name, int width = DefaultWidth, int height = DefaultHeight)
    {
        if (!hasScreen)
            throw new InvalidOperationException("There is no screen to open a window on.");
        NativeHeap.ReturnLargeBlocks();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        NativeWindow.Open(title, new Resolution(width, height), WindowFrame.smallest, Screen.verticalSync);
        App.isHeadless = false;
        Input.readClipboard = NativeWindow.ReadClipboard;
        Input.writeClipboard = NativeWindow.WriteClipboard;
        WindowFrame.Open();
        Drawing.Start();
    }

    /// <summary>Opens the window with its size and state from the last time.</summary>
    public static WindowHost Reopen()
    {
        var size = WindowPlacement.keptSize ?? new Resolution(DefaultWidth, DefaultHeight);
        var host = new WindowHost(App.Name, size.width, size.height) { isRemembered = true };
        WindowPlacement.Restore();
        return host;
    }

    /// <summary>Runs until the player closes the window or the game quits.</summary>
    public void Run()
    {
        AudioDevice.Open();
        while (!isEnding)
        {
            if (NativeWindow.isMinimized)
            {
                WaitWhileMinimized();
                continue;
            }
            var steps = clock.StepsDue(Clock.uptime());
            if (steps == 0)
            {
                NativeWindow.Wait(clock.secondsToNext);
                continue;
            }
            for (var i = 0; i < steps; i++)
            {
                Time.skipped = i == 0 ? clock.skipped : 0;
                Step();
            }
            // The previous frame stays visible until a new scene can be rendered.
            if (IsFrameDue(steps) && !Scenes.isNew)
                Present();
            input.Read();
            if (isRemembered && input.isWindowChanged && !NativeWindow.isMinimized)
                WindowPlacement.Store();
        }
        AppLifecycle.Shutdown(() => NativeWindow.Wait(Time.Step));
    }

    private void WaitWhileMinimized()
    {
        AppLifecycle.Pause(true);
        while (NativeWindow.isMinimized && !isEnding)
        {
            NativeWindow.Wait(0.05);
            input.Read();
            App.whileMinimized?.Invoke();
        }
        AppLifecycle.Pause(isEnding);
        clock.Restart();
    }

    /// <summary>Distributes a lower frame rate evenly over the updates.</summary>
    private bool IsFrameDue(int steps)
    {
        frameShare += steps * Math.Clamp(Time.targetFrameRate, 1, Time.StepsPerSecond);
        if (frameShare < Time.StepsPerSecond)
            return false;
        frameShare %= Time.StepsPerSecond;
        return true;
    }

    /// <summary>One update without rendering: for tools that don't run in real time.</summary>
    public static void Step() => World.StepFrame(Time.Step);

    private static void Present()
    {
        WindowFrame.Follow();
        Drawing.DrawFrame();
        NativeWindow.Present();
    }

    /// <summary>Renders a frame, also for tools that don't run in real time; input is ignored.</summary>
    public static void Draw()
    {
        Present();
        WindowInput.Ignore();
    }

    /// <summary>Renders the current state and saves it as a PNG file.</summary>
    public static void SaveScreenshot(string file)
    {
        // The first frame of a new window may still have another size.
        Draw();
        File.WriteAllBytes(file, Drawing.Screenshot());
    }

    public void Dispose()
    {
        AudioDevice.Close();
        Drawing.Stop();
        NativeWindow.Close();
        App.isHeadless = true;
        Input.ResetClipboard();
    }
}
