using System.Diagnostics;
using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>
/// Shows the game in a window. The game makes 60 steps a second whatever the screen does; a picture
/// follows the last of them.
/// </summary>
public sealed class WindowHost : IDisposable
{
    private const int UsualWidth = 1280, UsualHeight = 720;

    private readonly StepClock clock = new();
    private readonly WindowInput input = new();
    private int pictureShare;
    private bool isRemembered;

    private static bool isEnding => Raylib.WindowShouldClose() || App.isQuitting;

    /// <summary>On Linux the window library speaks X11, also on desktops of a newer kind.</summary>
    public static bool hasScreen =>
        !OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("DISPLAY") is { Length: > 0 };

    public WindowHost(string title = App.Name, int width = UsualWidth, int height = UsualHeight)
    {
        // The window library would end the process with a fault.
        if (!hasScreen)
            throw new InvalidOperationException("There is no screen to open a window on.");
        NativeHeap.ReturnLargeBlocks();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        // Unless it always runs, a minimised window never comes back from the library, not even to pause or to be closed.
        Raylib.SetConfigFlags(
            ConfigFlags.ResizableWindow | ConfigFlags.AlwaysRunWindow | (Screen.verticalSync ? ConfigFlags.VSyncHint : 0));
        Raylib.InitWindow(width, height, title);
        if (!Raylib.IsWindowReady())
            throw new InvalidOperationException("No window could be opened: is there OpenGL 3.3 or newer?");
        // Escape is the game's back key, not the end of the program.
        Raylib.SetExitKey(KeyboardKey.Null);
        App.isHeadless = false;
        Input.readClipboard = Raylib.GetClipboardText_;
        Input.writeClipboard = Raylib.SetClipboardText;
        WindowFrame.Open();
        Drawing.Start();
    }

    /// <summary>The player's own window: as he left it the last time.</summary>
    public static WindowHost Reopen()
    {
        var size = WindowMemory.SizeOr(new Resolution(UsualWidth, UsualHeight));
        var host = new WindowHost(App.Name, size.width, size.height) { isRemembered = true };
        WindowMemory.Restore();
        return host;
    }

    /// <summary>Runs until the player closes the window or the game quits.</summary>
    public void Run()
    {
        AudioDevice.Open();
        while (!isEnding)
        {
            if (Raylib.IsWindowMinimized())
            {
                WaitWhileMinimized();
                continue;
            }
            var steps = clock.StepsDue(Now);
            if (steps == 0)
            {
                Raylib.WaitTime(clock.secondsToNext);
                continue;
            }
            for (var i = 0; i < steps; i++)
                Step();
            if (IsPictureDue(steps))
                Draw();
            else
                Raylib.PollInputEvents();
            if (isRemembered && Raylib.IsWindowResized() && !Raylib.IsWindowMinimized())
                WindowMemory.Keep();
            input.Read();
        }
        GameEnd.Run(() => Raylib.WaitTime(Time.Step));
    }

    private void WaitWhileMinimized()
    {
        GameEnd.Pause(true);
        while (Raylib.IsWindowMinimized() && !isEnding)
        {
            Raylib.WaitTime(0.05);
            Raylib.PollInputEvents();
        }
        GameEnd.Pause(isEnding);
        clock.Restart();
    }

    /// <summary>Spreads a lower picture rate evenly over the steps.</summary>
    private bool IsPictureDue(int steps)
    {
        pictureShare += steps * Math.Clamp(Time.targetFrameRate, 1, Time.StepsPerSecond);
        if (pictureShare < Time.StepsPerSecond)
            return false;
        pictureShare %= Time.StepsPerSecond;
        return true;
    }

    private static double Now => Stopwatch.GetTimestamp() / (double)Stopwatch.Frequency;

    /// <summary>One step of the game, without a picture: for tools that don't follow the wall clock.</summary>
    public static void Step() => World.StepFrame(Time.Step);

    public static void Draw()
    {
        WindowFrame.Follow();
        Raylib.BeginDrawing();
        Drawing.DrawFrame();
        Raylib.EndDrawing();
    }

    /// <summary>Draws what there is to see now and saves it as a PNG file.</summary>
    public static void SavePicture(string file)
    {
        // The first picture of a new window may still have another size.
        Draw();
        File.WriteAllBytes(file, Drawing.Screenshot());
    }

    public void Dispose()
    {
        AudioDevice.Close();
        Drawing.Stop();
        Raylib.CloseWindow();
        App.isHeadless = true;
        Input.ForgetClipboard();
    }
}
