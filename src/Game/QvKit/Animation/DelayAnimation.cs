using System.Collections;

namespace Hexbanner;

/// <summary>Waits and then fires an event. No event is fired when it is stopped early.</summary>
public sealed class DelayAnimation : RoutineAnimation
{
    /// <summary>Provides the time instead, so that several delays follow each other.</summary>
    public DelayAccumulatorAnimation? clock;

    /// <summary>Seconds.</summary>
    public float time;

    /// <summary>The total range in seconds by which the time varies randomly.</summary>
    public float randomDelta;

    public string finishEvent = "";

    public override bool isFinished => !_isPlaying || isCutOff;

    public override void Play() => Run(Wait());

    public override void Stop()
    {
        if (!_isPlaying)
            return;
        Halt();
        _currentEvent = null;
    }

    public override void ReleaseAnimationSequence(AnimationSequence sequence) => Stop();

    private IEnumerator Wait()
    {
        for (var left = ChooseTime(); left > 0; left -= Time.delta)
            yield return null;
        Finish(finishEvent);
    }

    private float ChooseTime()
    {
        if (clock != null)
            return clock.GetDelay();
        return randomDelta > 0 ? time + (0.5f - GlobalRandom.value) * randomDelta : time;
    }
}

/// <summary>Provides increasing delays. Playing it resets the counter.</summary>
public sealed class DelayAccumulatorAnimation : AnimationBase
{
    public string signalEvent = "";
    public float minDelay;
    public float maxDelay;

    /// <summary>The first delay is 0.</summary>
    public bool noInitialDelay;

    private float _accumulatedDelay;

    public override string? currentEvent => signalEvent != "" ? signalEvent : null;

    public override void Play() => _accumulatedDelay = 0;

    public float GetDelay()
    {
        var before = _accumulatedDelay;
        _accumulatedDelay += minDelay == maxDelay ? minDelay : GlobalRandom.Range(minDelay, maxDelay);
        return noInitialDelay ? before : _accumulatedDelay;
    }
}
