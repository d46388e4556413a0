namespace Hexbanner.Engine;

/// <summary>Tells how many fixed steps the game is behind the wall clock.</summary>
internal sealed class StepClock
{
    /// <summary>After a longer stop the game goes on from where it was, instead of racing.</summary>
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

    /// <summary>Forgets the time that passed while nothing ran.</summary>
    public void Restart() => (owed, last) = (0, double.NaN);
}
