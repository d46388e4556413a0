namespace Hexbanner.Engine;

/// <summary>Computes how many fixed steps the game is behind real time.</summary>
internal sealed class StepClock
{
    /// <summary>Limits the catch-up after a longer interruption.</summary>
    private const int MostStepsAtOnce = 5;

    private double owed;
    private double last = double.NaN;

    public int StepsDue(double now)
    {
        owed += double.IsNaN(last) ? Time.Step : Math.Max(0, now - last);
        last = now;
        var steps = (int)(owed / Time.Step);
        owed -= steps * (double)Time.Step;
        return Math.Min(steps, MostStepsAtOnce);
    }

    public double secondsToNext => Time.Step - owed;

    /// <summary>Ignores the time in which the game didn't run.</summary>
    public void Restart() => (owed, last) = (0, double.NaN);
}
