/*
 * Turns frame labels of a running clip into events that an AnimationSequence can scan. Acquire
 * subscribes to the controller and its clip and registers the animation with the manager; frame
 * changes then queue labels, and the manager's Update publishes one of them each time. A stop or a
 * new asset ends the listening, but labels already queued are still delivered before the manager
 * lets go of its reference.
 */
namespace Hexbanner;

/// <summary>One named clip of a creature.</summary>
public sealed record ClipAssetInfo(string name, ClipAsset asset, ClipLoopMode loopMode);

/// <summary>
/// Tracks a clip that was started elsewhere: the labels of its frames become events, one per frame. Finished when the clip stops
/// or is replaced.
/// </summary>
public sealed class ClipAnimation : PooledObject<ClipAnimation, ClipController>, IAnimation
{
    private readonly List<string> _events = new(1);
    /// <summary>
    /// Kept in fields because unsubscribing needs the same delegates that were subscribed, and so
    /// that a reused instance doesn't create them again.
    /// </summary>
    private readonly Action<ClipController> whenStopped;
    private readonly Action<ClipRenderer> whenFrameChanged;
    private readonly Action<ClipRenderer> whenAssetChanged;

    private ClipController? _controller;
    private ClipRenderer? clip;
    private string? _currentEvent;
    /// <summary>
    /// Set when the controller stops, too, not only when the asset is replaced.
    /// </summary>
    private bool _changeClip;
    private ClipAsset? _lastAsset;

    public ClipAnimation()
    {
        whenStopped = _ => End();
        whenFrameChanged = OnFrameChanged;
        whenAssetChanged = changed =>
        {
            if (changed.asset != _lastAsset)
                End();
        };
    }

    public static ClipAnimation Acquire(ClipController _controller)
    {
        var animation = AcquireInternal(_controller);
        ClipAnimationManager.current.Register(animation);
        return animation;
    }

    /// <summary>
    /// Becomes true while the last label is still in currentEvent, so a sequence has to scan events
    /// before it checks for the end, or that label is lost.
    /// </summary>
    public bool isFinished => (_changeClip || _controller == null || _controller.isStopped) && _events.Count == 0;
    public string? currentEvent => _currentEvent;

    public void SetAnimationSequence(AnimationSequence sequence) { }
    public void ReleaseAnimationSequence(AnimationSequence sequence) { }
    public void SetOwner(CreatureStack? owner) { }
    public void SetTarget(FieldTile? target) { }
    public void Play() { }
    /// <summary>
    /// Stopping the sequence's animations leaves the clip itself running.
    /// </summary>
    public void Stop() { }

    protected override void Initialize(ClipController data)
    {
        _controller = data;
        clip = data.clip;
        data.stopped += whenStopped;
        if (clip == null)
            return;
        _lastAsset = clip.asset;
        clip.frameChanged += whenFrameChanged;
        clip.assetChanged += whenAssetChanged;
    }

    protected override void Cleanup()
    {
        // Must come first, since it needs the controller and the clip that are cleared below.
        StopListening();
        _controller = null;
        clip = null;
        _lastAsset = null;
        _currentEvent = null;
        _changeClip = false;
        _events.Clear();
    }

    /// <summary>Reads the next label. False when there is none left.</summary>
    internal bool Update()
    {
        // A label lasts until the next call. If the clip ends with "a" and "b" queued, three calls
        // give "a", "b" and null; only the third returns false, so "b" stays readable for a full
        // round.
        _currentEvent = null;
        if (_events.Count == 0)
            return _controller != null && !_changeClip;
        _currentEvent = _events[0];
        _events.RemoveAt(0);
        return true;
    }

    private void OnFrameChanged(ClipRenderer changed)
    {
        if (changed.currentFrameLabel is { Length: > 0 } label)
            _events.Add(label);
    }

    private void End()
    {
        _changeClip = true;
        StopListening();
        // With a label still queued or published, removal is left to the manager's Update, which
        // would otherwise never deliver it.
        if (_currentEvent is null && _events.Count == 0)
            ClipAnimationManager.current.Unregister(this);
    }

    private void StopListening()
    {
        if (_controller is not null)
            _controller.stopped -= whenStopped;
        if (clip is null)
            return;
        clip.frameChanged -= whenFrameChanged;
        clip.assetChanged -= whenAssetChanged;
    }
}

/// <summary>Reads the labels of all tracked clips, right after the clips were updated.</summary>
public sealed class ClipAnimationManager : Singleton<ClipAnimationManager>
{
    private readonly List<ClipAnimation> _animations = [];

    protected override void DoAwake() => World.afterLate += Update;

    public void Register(ClipAnimation? animation)
    {
        // This reference keeps the animation out of the pool while labels are pending, even if its
        // sequence has released it. Update or Unregister gives it back, whichever removes the
        // entry.
        if (animation is not null)
            _animations.Add(animation.Retain());
    }

    public void Unregister(ClipAnimation? animation)
    {
        if (animation is not null && _animations.Remove(animation))
            animation.Release();
    }

    private void Update()
    {
        for (var i = 0; i < _animations.Count;)
        {
            var animation = _animations[i];
            if (animation.Update())
            {
                i++;
                continue;
            }
            // The next entry moves to this index, so i stays.
            _animations.RemoveAt(i);
            animation.Release();
        }
    }
}
