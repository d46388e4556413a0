namespace Hexbanner;

/// <summary>The keys of values that the animations of one sequence share.</summary>
public enum ActionExtraParameter { None, Extra1, Extra2 }

/// <summary>
/// Tracks the animations that an action, an effect or a script has started: their events, and when all of them have finished. It
/// doesn't update them. The owner calls <see cref="ScanEvents"/> and then <see cref="CheckFinished"/> once per frame, and returns
/// the sequence to the pool at the end.
/// </summary>
public sealed class AnimationSequence : PooledObject<AnimationSequence, object?>
{
    public const int MaxExtraParams = 2;

    private object?[]? _extra;
    private AnimationSequence? _parent;
    private List<IAnimation>? _pendingAnimations;
    private List<IAnimation>? _activeAnimations;
    private List<string>? _currentEvents;
    private List<(IAnimation Animation, Action<AnimationSequence, IAnimation> Handler)>? _finishEvents;
    private Action<AnimationSequence>? _finished;

    public static AnimationSequence Acquire() => AcquireInternal(null);

    /// <summary>Fired once, when the sequence is found empty.</summary>
    public event Action<AnimationSequence>? finished
    {
        add => _finished += value;
        remove => _finished -= value;
    }

    /// <summary>
    /// The events found by the last scan, those of the latest animation first. The list is reused by the next scan.
    /// </summary>
    public IReadOnlyList<string> currentEvents => _currentEvents ??= new List<string>(1);

    /// <summary>The sequence in which missing extra parameters are looked up.</summary>
    public AnimationSequence? parent
    {
        get => _parent;
        set
        {
            value?.Retain();
            _parent?.Release();
            _parent = value;
        }
    }

    public void Play(IAnimation? animation, CreatureStack? owner, FieldTile? target)
    {
        if (animation is null)
            return;
        animation.SetOwner(owner);
        animation.SetTarget(target);
        Monitor(animation);
        animation.Play();
    }

    /// <summary>Adds an animation that is started elsewhere.</summary>
    public void Monitor(IAnimation? animation)
    {
        if (animation is null)
            return;
        Extensions.Retain(animation);
        animation.SetAnimationSequence(this);
        (_pendingAnimations ??= new List<IAnimation>(1)).Add(animation);
    }

    /// <summary>Calls the handler when this animation has finished; ignored when the sequence doesn't contain it.</summary>
    public void Finished(IAnimation? animation, Action<AnimationSequence, IAnimation>? handler)
    {
        if (animation is null || handler is null || !Contains(animation))
            return;
        (_finishEvents ??= new(2)).Add((animation, handler));
    }

    /// <summary>Calls the handler when all animations have finished, possibly at once.</summary>
    public void Finished(Action<AnimationSequence> handler)
    {
        if (_pendingAnimations is { Count: > 0 } || _activeAnimations is { Count: > 0 })
            _finished += handler;
        else
            handler(this);
    }

    private bool Contains(IAnimation animation) =>
        _pendingAnimations?.Contains(animation) == true || _activeAnimations?.Contains(animation) == true;

    /// <summary>Whether only animations of this class are left, and this one is the oldest.</summary>
    public bool IsNext(IAnimation animation) =>
        _pendingAnimations is not { Count: > 0 } && _activeAnimations is { Count: > 0 } active
        && ReferenceEquals(active[0], animation)
        && active.TrueForAll(other => other.GetType() == animation.GetType());

    private int activeCount => _activeAnimations?.Count ?? 0;

    /// <summary>Collects the events of this frame; true when there are any.</summary>
    public bool ScanEvents()
    {
        _currentEvents?.Clear();
        MovePending();
        for (var walked = 0; walked < activeCount; MovePending())
        {
            var newest = activeCount - 1;
            for (var i = newest; i >= walked; i--)
                if (_activeAnimations![i].currentEvent is { } name)
                    (_currentEvents ??= new List<string>(1)).Add(name);
            walked = newest + 1;
        }
        return _currentEvents is { Count: > 0 };
    }

    /// <summary>Removes finished animations; true when none is left.</summary>
    public bool CheckFinished()
    {
        MovePending();
        // Handlers may add further animations, which are checked too.
        for (var walked = 0; walked < activeCount; MovePending())
        {
            for (var i = activeCount - 1; i >= walked; i--)
                if (IsDone(_activeAnimations![i]))
                    ReleaseAt(_activeAnimations, i);
            walked = activeCount;
        }
        if (activeCount > 0)
            return false;
        _finishEvents?.Clear();
        RunFinished();
        return true;
    }

    private void MovePending()
    {
        if (_pendingAnimations is not { Count: > 0 } pending)
            return;
        (_activeAnimations ??= new List<IAnimation>(pending.Count)).AddRange(pending);
        pending.Clear();
    }

    internal static bool IsDone(IAnimation animation) =>
        (animation is EngineObject engineObject && !EngineObject.IsAlive(engineObject)) || animation.isFinished;

    private void ReleaseAt(List<IAnimation> active, int index)
    {
        var animation = active[index];
        for (var i = 0; i < _finishEvents?.Count;)
        {
            if (!ReferenceEquals(_finishEvents[i].Animation, animation))
            {
                i++;
                continue;
            }
            var handler = _finishEvents[i].Handler;
            _finishEvents.RemoveAt(i);
            handler(this, animation);
        }
        animation.ReleaseAnimationSequence(this);
        active.RemoveAt(index);
        Extensions.Release(animation);
    }

    private void RunFinished()
    {
        var handlers = _finished;
        _finished = null;
        handlers?.Invoke(this);
    }

    public void SetExtra(ActionExtraParameter index, object? value)
    {
        if (index != ActionExtraParameter.None)
            (_extra ??= new object?[MaxExtraParams])[(int)index - 1] = value;
    }

    /// <summary>The value of this sequence, or of the nearest outer one that has it.</summary>
    public object? GetExtra(ActionExtraParameter index)
    {
        if (index == ActionExtraParameter.None)
            return null;
        for (var at = this; at is not null; at = at._parent)
            if (at._extra?[(int)index - 1] is { } value)
                return value;
        return null;
    }

    /// <summary>The animations continue, but are no longer tracked.</summary>
    protected override void Cleanup()
    {
        RunFinished();
        ReleaseAll(_pendingAnimations);
        ReleaseAll(_activeAnimations);
        _finishEvents?.Clear();
        _currentEvents?.Clear();
        if (_extra is not null)
            Array.Clear(_extra);
        parent = null;
    }

    private static void ReleaseAll(List<IAnimation>? animations)
    {
        if (animations is null)
            return;
        for (var i = animations.Count - 1; i >= 0; i--)
        {
            var animation = animations[i];
            animations.RemoveAt(i);
            Extensions.Release(animation);
        }
    }
}
