using System.Collections;

namespace Hexbanner;

/// <summary>Starts an animation when something of this name happens.</summary>
public sealed record AnimationChainEvent(string name, AnimationBase? animation);

/// <summary>Makes something happen some seconds after the start.</summary>
public sealed record AnimationChainTimeEvent(string name, float time);

/// <summary>Passes an event on, under another name unless that is empty.</summary>
public sealed record AnimationChainEventOutput(string name, string output = "");

/// <summary>
/// Puts animations together: some start with it, others when an event occurs. The events come from the animations
/// or from the clock. Whoever plays the chain hears only what <see cref="output"/> names, one event a frame.
/// </summary>
public sealed class AnimationChain : RoutineAnimation
{
    public AnimationBase?[] startAnimations = [];
    public AnimationChainEvent[] events = [];
    public AnimationChainTimeEvent[] timeEvents = [];
    public AnimationChainEventOutput[] output = [];

    /// <summary>The chain's object goes one frame after the chain has finished.</summary>
    public bool destroyOnFinish;

    private readonly List<AnimationBase> _animations = new(2);
    private AnimationSequence? _animationSequence;

    /// <summary>What the chain starts can read the extra parameters of the sequence in which it plays.</summary>
    public override void SetAnimationSequence(AnimationSequence sequence) =>
        (_animationSequence ??= AnimationSequence.Acquire()).parent = sequence;

    public override void ReleaseAnimationSequence(AnimationSequence sequence)
    {
        if (_isPlaying)
            Halt();
        ReleaseSequence();
    }

    public override void Play()
    {
        if (_isPlaying)
            Abandon();
        _animationSequence ??= AnimationSequence.Acquire();
        var hasWork = timeEvents.Length > 0;
        foreach (var reference in startAnimations)
            hasWork |= Start(reference);
        if (hasWork)
            Run(Process());
        else
            Finish(null);
    }

    public override void Stop()
    {
        if (_isPlaying)
            Halt();
        foreach (var animation in _animations)
            animation.Stop();
        _animations.Clear();
        ReleaseSequence();
    }

    protected override void WhenDestroyed() => ReleaseSequence();

    /// <summary>Ends the run in progress for the sake of a new one in the same outer sequence.</summary>
    private void Abandon()
    {
        var outer = _animationSequence?.parent?.Retain();
        Stop();
        if (outer is null)
            return;
        SetAnimationSequence(outer);
        outer.Release();
    }

    private void ReleaseSequence()
    {
        _animationSequence?.Release();
        _animationSequence = null;
    }

    private bool Start(AnimationBase? reference)
    {
        if (GetAnimation(reference) is not { } animation || animation == null)
            return false;
        _animations.Add(animation);
        _animationSequence!.Play(animation, owner, target);
        return true;
    }

    private IEnumerator Process()
    {
        var dueEvents = timeEvents.OrderBy(entry => entry.time).ToArray();
        var next = 0;
        for (var elapsed = 0f; ; elapsed += Time.delta)
        {
            _currentEvent = null;
            if (_animationSequence!.ScanEvents())
                for (var i = 0; i < _animationSequence.currentEvents.Count; i++)
                    Occur(_animationSequence.currentEvents[i]);
            while (next < dueEvents.Length && dueEvents[next].time <= elapsed)
                Occur(dueEvents[next++].name);
            if (_animationSequence.CheckFinished() && next == dueEvents.Length)
                break;
            yield return null;
        }
        // An event of the last step can still be heard.
        Finish(_currentEvent);
        if (!destroyOnFinish)
            yield break;
        yield return null;
        Destroy(gameObject);
    }

    private void Occur(string name)
    {
        if (name == "")
            return;
        foreach (var entry in events)
            if (entry.name == name)
                Start(entry.animation);
        if (_currentEvent is null && Array.Find(output, entry => entry.name == name) is { } passed)
            _currentEvent = passed.output.IfEmpty(passed.name);
    }
}
