/*
 * Blends an object's opacity from its current value to a target in a coroutine. The last step
 * publishes the event and marks the animation finished, which a waiting sequence reads through the
 * two properties. Stop and removal from the sequence end a running fade.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Fades something to an opacity, and then signals an event.</summary>
public sealed class OpacityAnimation : AnimationBase
{
    /// <summary>A component that has an opacity.</summary>
    public Component? opaque;

    public float targetOpacity = 1;

    /// <summary>Seconds.</summary>
    public float time;

    public string finishEvent = "apply";

    private bool _isFinished;
    private string? _currentEvent;
    private Routine? _routine;

    public override bool isFinished => _isFinished;
    public override string? currentEvent => _currentEvent;

    public override void Play()
    {
        Stop();
        _isFinished = false;
        _currentEvent = null;
        _routine = StartCoroutine(Fade());
        // A fade with time 0 ends inside StartCoroutine, and the assignment above then puts back a
        // routine that Fade had already cleared.
        if (_isFinished)
            _routine = null;
    }

    /// <summary>The opacity stays where it is.</summary>
    public override void Stop()
    {
        StopCoroutine(_routine);
        _routine = null;
    }

    public override void ReleaseAnimationSequence(AnimationSequence sequence) => Stop();

    private IEnumerator Fade()
    {
        if (opaque != null && opaque is IQvOpaque visual)
        {
            var start = visual.opacity;
            for (var left = time; left > 0; left -= Time.delta)
            {
                // Starting at 1 with target 0 and time 2, left 0.5 gives 0.25.
                visual.opacity = float.Lerp(targetOpacity, start, Math.Clamp(left / time, 0, 1));
                yield return null;
            }
            visual.opacity = targetOpacity;
        }
        _currentEvent = finishEvent != "" ? finishEvent : null;
        _isFinished = true;
        _routine = null;
    }
}
