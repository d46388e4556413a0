using System.Collections;

namespace Hexbanner;

/// <summary>Changes something for a while and then fires an event. No event is fired when it is stopped early.</summary>
public abstract class TimedAnimation : RoutineAnimation
{
    public string finishEvent = "apply";

    /// <summary>The first step applies the first value immediately, the last step the final one.</summary>
    protected abstract IEnumerator Animate();

    /// <summary>Restores the original state when the animation is stopped early.</summary>
    protected virtual void Restore() { }

    public override void Play()
    {
        Stop();
        Run(AnimateAndFinish());
    }

    public override void Stop()
    {
        if (!_isPlaying)
            return;
        Halt();
        Restore();
    }

    public override void ReleaseAnimationSequence(AnimationSequence sequence) => Stop();

    private IEnumerator AnimateAndFinish()
    {
        yield return Animate();
        Finish(finishEvent);
    }

    /// <summary>Rises from 0 to 1 in the first half of the time and falls in the second.</summary>
    protected static IEnumerator Pulse(float time, Action<float> show)
    {
        for (var left = time / 2; left > 0; left -= Time.delta)
        {
            show(1 - 2 * left / time);
            yield return null;
        }
        for (var left = time / 2; left > 0; left -= Time.delta)
        {
            show(2 * left / time);
            yield return null;
        }
    }
}
