using System.Collections;

namespace Hexbanner;

/// <summary>Starts an animation when an event with this name occurs.</summary>
public sealed record AnimationChainEvent(string name, AnimationBase? animation);

/// <summary>Fires an event some seconds after the start.</summary>
public sealed record AnimationChainTimeEvent(string name, float time);

/// <summary>Forwards an event to the outside, optionally under another name.</summary>
public sealed record AnimationChainEventOutput(string name, string output = "");

/// <summary>
/// Combines animations: some start with the chain, others when an event occurs. Events come from the animations or from timers.
/// The caller of the chain only receives those listed in <see cref="output"/>, one per frame.
/// </summary>
public sealed class AnimationChain : RoutineAnimation
{
    public AnimationBase?[] startAnimations = [];
    public AnimationChainEvent[] events = [];
    public AnimationChainTimeEvent[] timeEvents = [];
    public AnimationChainEventOutput[] output = [];

    /// <summary>Destroys the object one frame after the chain has finished.</summary>
    public bool destroyOnFinish;

    /// <summary>
    /// Seconds after which a chain is stopped and an error is logged, because the battle waits for it. All others are far shorter.
    /// </summary>
    private const float LongestSeconds = 60;

    private readonly List<AnimationBase> _animations = new(2);
    private AnimationSequence? _animationSequence;

    /// <summary>
    /// Events of animations that had already finished when they started. The sequence drops such an animation before the next scan,
    /// so the next step handles its event from here.
    /// </summary>
    private readonly Queue<string> _earlyEvents = new();

    /// <summary>Animations in the chain can read the extra parameters of the outer sequence.</summary>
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
            Cancel();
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

    /// <summary>Aborts the current run before a new one starts in the same outer sequence.</summary>
    private void Cancel()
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
        _earlyEvents.Clear();
        for (var elapsed = 0f; ; elapsed += Time.delta)
        {
            _currentEvent = null;
            var early = _earlyEvents.Count;
            if (_animationSequence!.ScanEvents())
                for (var i = 0; i < _animationSequence.currentEvents.Count; i++)
                    HandleEvent(_animationSequence.currentEvents[i]);
            for (; early > 0; early--)
                HandleEvent(_earlyEvents.Dequeue());
            while (next < dueEvents.Length && dueEvents[next].time <= elapsed)
                HandleEvent(dueEvents[next++].name);
            if (_animationSequence.CheckFinished() && next == dueEvents.Length && _earlyEvents.Count == 0)
                break;
            if (elapsed > LongestSeconds)
            {
                ReportEndless();
                break;
            }
            yield return null;
        }
        // An event of the last step is still forwarded.
        Finish(_currentEvent);
        if (!destroyOnFinish)
            yield break;
        yield return null;
        Destroy(gameObject);
    }

    private void ReportEndless()
    {
        var endless = _animations.Where(animation => !AnimationSequence.IsDone(animation))
            .Select(animation => $"{animation.GetType().Name} \"{animation.name}\"");
        Log.Error($"\"{gameObject.path}\" of {owner?.creature.name} doesn't end: {string.Join(", ", endless)}");
        foreach (var animation in _animations)
            if (animation != null)
                animation.Stop();
    }

    private void HandleEvent(string name)
    {
        if (name == "")
            return;
        foreach (var entry in events)
            if (entry.name == name && Start(entry.animation)
                && _animations[^1] is { currentEvent: { } early } started && AnimationSequence.IsDone(started))
                _earlyEvents.Enqueue(early);
        if (_currentEvent is null && Array.Find(output, entry => entry.name == name) is { } passed)
            _currentEvent = passed.output.IfEmpty(passed.name);
    }
}
