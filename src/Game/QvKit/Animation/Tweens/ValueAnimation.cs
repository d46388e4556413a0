namespace Hexbanner;

/// <summary>Interpolates a number over time, reports each step, and then destroys itself.</summary>
public sealed class ValueAnimation : Component
{
    public float StartValue;
    public float StopValue;
    public float Duration = 1;

    /// <summary>By default the time controller that the object names, or the global one.</summary>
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
