namespace Hexbanner;

/// <summary>A self-updating countdown with a clock icon. It stops with its object.</summary>
public sealed class Countdown : TimerGroup
{
    /// <summary>The text key of a tooltip that tells what happens at the end.</summary>
    public string? explanation;

    private Func<double>? secondsLeft;
    private Action? ended;

    /// <summary>Reads the remaining time in each frame, and calls back once when it is over.</summary>
    public void Follow(Func<double> secondsLeft, Action? ended = null)
    {
        this.secondsLeft = secondsLeft;
        this.ended = ended;
        Show();
    }

    public void Until(DateTime utcTime, Action? ended = null) =>
        Follow(() => (utcTime - Clock.utcNow).TotalSeconds, ended);

    protected override void WhenStarted()
    {
        // The row itself arranges its children, so the area belongs to the text.
        if (explanation is { } key)
            Kit.HintArea(label.transform, 24, 0, 130, 36).Explain(
                () => new Hint(Localization.GetMessage("Countdown.Title"), Localization.GetMessage(key)));
    }

    protected override void EachFrame()
    {
        if (secondsLeft is not null)
            Show();
    }

    private void Show()
    {
        // Rounded up, so that the end comes right after "1 s".
        var left = (int)Math.Ceiling(secondsLeft!());
        Set(Math.Max(0, left));
        if (left > 0)
            return;
        var report = ended;
        secondsLeft = null;
        ended = null;
        report?.Invoke();
    }
}
