namespace Hexbanner;

/// <summary>Moves a number from one value to another on a clock and tells each step; then it is gone.</summary>
public sealed class ValueAnimation : Component
{
    public float StartValue;
    public float StopValue;
    public float Duration = 1;

    /// <summary>Without one: the clock that the object names, or the usual one.</summary>
    public TimeController? Time;

    public Action<ValueAnimation>? ValueCallback;
    public Action<ValueAnimation>? FinalCallback;

    private float vector;
    private float timeElapsed;

    public float CurrentValue { get; set; }

    protected override void WhenStarted()
    {
        vector = (StopValue - StartValue) / Duration;
        CurrentValue = StartValue;
        ValueCallback?.Invoke(this);
        Time ??= GetComponent<TimeControlledBehaviour>()?.time ?? TimeManager.current.DefaultController;
    }

    protected override void EachFrame()
    {
        if (Time!.IsPaused)
            return;
        timeElapsed += Time.dt;
        if (timeElapsed < Duration)
        {
            CurrentValue = StartValue + timeElapsed * vector;
            ValueCallback?.Invoke(this);
            return;
        }
        CurrentValue = StopValue;
        ValueCallback?.Invoke(this);
        FinalCallback?.Invoke(this);
        ValueCallback = FinalCallback = null;
        Destroy(this);
    }
}
