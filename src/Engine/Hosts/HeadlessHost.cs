namespace Hexbanner.Engine;

/// <summary>
/// Runs the game without window, sound and real time: as fast as possible, with the same events in the same order as <see
/// cref="WindowHost"/>. For tests, simulations and tools.
/// </summary>
public static class HeadlessHost
{
    /// <summary>The size of the imagined window, in pixels.</summary>
    public static void Resize(int width, int height) => Screen.FitInto(width, height);

    public static void Run(int frames = 1)
    {
        for (var i = 0; i < frames; i++)
            World.StepFrame(Time.Step);
    }

    public static void RunSeconds(float seconds) => Run((int)MathF.Ceiling(seconds * Time.StepsPerSecond));

    /// <summary>Runs frames until the condition is true; false when the limit is reached first.</summary>
    public static bool RunUntil(Func<bool> condition, int limit = 60 * Time.StepsPerSecond)
    {
        for (var i = 0; i < limit; i++)
        {
            if (condition())
                return true;
            World.StepFrame(Time.Step);
        }
        return condition();
    }
}
