namespace Hexbanner.Engine;

/// <summary>Computes how many fixed steps the game is behind real time.</summary>
internal sealed class StepClock
{
    /// <summary>Limits the catch-up after a longer interruption.</summary>
    private const int MaxStepsPerUpdate = 5;

    private double pendingSeconds;
    private double last = double.NaN;

    /// <summary>Seconds that weren't caught up with at the last update.</summary>
    public double skipped { get; private set; }

    public int StepsDue(double now)
    {
        pendingSeconds += double.IsNaN(last) ? Time.Step : Math.Max(0, now - last);
        last = now;
        var steps = (int)(pendingSeconds / Time.Step);
        pendingSeconds -= steps * (double)Time.Step;
        var due = Math.Min(steps, MaxStepsPerUpdate);
        skipped = (steps - due) * (double)Time.Step;
        return due;
    }

    public double secondsToNext => Time.Step - pendingSeconds;

    /// <summary>Ignores the time in which the game didn't run.</summary>
    public void Restart() => (pendingSeconds, last) = (0, double.NaN);
}
