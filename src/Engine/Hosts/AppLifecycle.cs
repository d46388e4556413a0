namespace Hexbanner.Engine;

/// <summary>
/// Pausing and quitting, the same for all hosts: code that saves on a pause also does so when the window is closed, and gets the
/// frames that it needs.
/// </summary>
public static class AppLifecycle
{
    /// <summary>The maximum delay when the player closes the window.</summary>
    private const int MaxFrames = 10 * Time.StepsPerSecond;

    public static void Pause(bool isPaused)
    {
        if (App.isPaused == isPaused)
            return;
        App.isPaused = isPaused;
        InputFeed.CancelTouches();
        AudioDevice.Mute(isPaused);
        World.Pause(isPaused);
    }

    /// <summary>Pauses, quits, and runs on until the routines that this has started are done.</summary>
    /// <param name="wait">Lets the time of a frame pass, for work that others do meanwhile.</param>
    public static void Shutdown(Action? wait = null)
    {
        App.Quit();
        var others = Routines.all.ToHashSet();
        Pause(true);
        World.Quit();
        var last = Routines.all.Where(routine => !others.Contains(routine)).ToList();
        for (var i = 0; i < MaxFrames && last.Exists(routine => !routine.isDone); i++)
        {
            wait?.Invoke();
            World.StepFrame(Time.Step);
        }
        // The last coroutines may have changed them again.
        Preferences.Save();
        ProtectedStore.Save();
    }
}
