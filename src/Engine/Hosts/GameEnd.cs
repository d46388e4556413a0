namespace Hexbanner.Engine;

/// <summary>
/// How a game pauses and ends, the same for all hosts: whoever saves on a pause also does so when the
/// window closes, and gets the frames that it needs.
/// </summary>
public static class GameEnd
{
    /// <summary>A player who closes the window doesn't wait longer than this.</summary>
    private const int MostFrames = 10 * Time.StepsPerSecond;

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
    public static void Run(Action? wait = null)
    {
        App.Quit();
        var others = Routines.all.ToHashSet();
        Pause(true);
        World.Quit();
        var last = Routines.all.Where(routine => !others.Contains(routine)).ToList();
        for (var i = 0; i < MostFrames && last.Exists(routine => !routine.isDone); i++)
        {
            wait?.Invoke();
            World.StepFrame(Time.Step);
        }
        // The last routines may have changed them once more.
        Preferences.Save();
        ProtectedStore.Save();
    }
}
