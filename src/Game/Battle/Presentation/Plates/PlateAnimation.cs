using System.Collections;

namespace Hexbanner;

/// <summary>A short animation on a stack's plate, for which the action waits. It destroys itself at the end.</summary>
public abstract class PlateAnimation : Component, IAnimation
{
    private const float Depth = 40;

    private AnimationSequence? _animations;
    private bool _isFinished;

    public bool isFinished => _isFinished;
    public string? currentEvent => null;

    public void SetAnimationSequence(AnimationSequence sequence) => _animations = sequence;
    public void SetOwner(CreatureStack? owner) { }
    public void SetTarget(FieldTile? target) { }

    public void ReleaseAnimationSequence(AnimationSequence sequence) => Destroy(gameObject);

    public void Play() => StartCoroutine(Run());

    public void Stop()
    {
        StopAllCoroutines();
        Finish();
    }

    protected abstract IEnumerator Animate();

    private IEnumerator Run()
    {
        yield return Animate();
        Finish();
    }

    private void Finish()
    {
        _isFinished = true;
        if (_animations is null)
            Destroy(gameObject);
    }

    protected void PlaceOn(CreatureStack stack)
    {
        transform.position = stack.transform.position with { Z = Depth };
        transform.SetParent(stack.indication != null ? stack.indication.transform : stack.transform);
    }

    /// <summary>Calls the action in each frame with the elapsed share of the time, from the second frame on.</summary>
    protected static IEnumerator During(float seconds, Action<float> show)
    {
        for (var time = Time.delta; time < seconds; time += Time.delta)
        {
            show(time / seconds);
            yield return null;
        }
        show(1);
    }
}
