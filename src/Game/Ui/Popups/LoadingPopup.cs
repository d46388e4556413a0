using System.Collections;

namespace Hexbanner;

/// <summary>
/// Shown while the player has to wait. It comes only after a while, so that short waits don't flicker, and then stays
/// long enough to be read. In the end it may tell how things went.
/// </summary>
public partial class LoadingPopup : Popup
{
    private enum State { None, Waiting, Appearing, Showing, Idle, Finishing, Disappearing }

    private const float FadeSeconds = 0.2f;

    public Transform _roller;
    public QvTextMesh _messageLabel;
    public QvOpacityController _messageOpacity;

    private State _state;
    private float _createdTime;

    /// <summary>Closed by its creator before it had been shown long enough.</summary>
    private bool _close;

    public Action<LoadingPopup>? onClose;

    /// <summary>Seconds until it appears; loading counts too.</summary>
    public float waitTime { get; set; }

    /// <summary>Seconds that it stays once it has appeared.</summary>
    public float minimumShowTime { get; set; }

    public string? message
    {
        get => _messageLabel.text ?? "";
        set => _messageLabel.text = value ?? "";
    }

    public static LoadingPopup Create(string? message, float waitTime, float minimumShowTime)
    {
        var popup = Spawn(Prototype<LoadingPopup>());
        popup.message = message;
        popup.waitTime = waitTime;
        popup.minimumShowTime = minimumShowTime;
        return popup;
    }

    /// <summary>For work in the background: what lies behind the popup gets all touches until the popup is visible.</summary>
    public void LetTouchesThrough() => _touchLayerArea.IsEnabled = false;

    /// <summary>Ignored when the popup tells how things went: then the player closes it.</summary>
    public override void Close()
    {
        if (!_finish)
            base.Close();
    }

    protected override void OnConfigure() => _createdTime = Time.now;

    protected override void Activate()
    {
        if (_state != State.None)
            return;
        waitTime -= Time.now - _createdTime;
        Run(waitTime > 0 && !_finish ? Wait() : AppearRoutine());
    }

    protected override void OnClose() => onClose?.Invoke(this);

    protected override void DoClose()
    {
        if (this == null)
            return;
        OnClose();
        switch (_state)
        {
            case State.Idle or State.Finishing:
                StopCoroutine(_currentRoutine);
                Run(DisappearRoutine());
                break;
            case State.None or State.Waiting:
                StopCoroutine(_currentRoutine);
                _state = State.Disappearing;
                RemoveFade(transform);
                BeginDisappear();
                EndDisappear();
                break;
            case State.Appearing or State.Showing:
                _close = true;
                break;
        }
    }

    protected override IEnumerator AppearRoutine()
    {
        _state = State.Appearing;
        yield return null;
        _touchLayerArea.IsEnabled = true;
        BeginAppear();
        SetOpacity(Faint);
        yield return null;
        var slowFrames = 0;
        while (Utilities.WaitFps(ref slowFrames))
            yield return null;
        SetZ(transform);
        AddFade(transform);
        for (var t = Time.delta; t < FadeSeconds; t += Time.delta)
        {
            SetOpacity(t / FadeSeconds);
            yield return null;
        }
        EndAppear();
        Run(Stay());
    }

    protected override IEnumerator DisappearRoutine()
    {
        _state = State.Disappearing;
        RemoveFade(transform);
        BeginDisappear();
        var start = opacityController!.opacity;
        for (var t = 0f; t < start * FadeSeconds; t += Time.delta)
        {
            SetOpacity(start - t / FadeSeconds);
            yield return null;
        }
        EndDisappear();
    }

    private IEnumerator Wait()
    {
        _state = State.Waiting;
        for (var t = 0f; t < waitTime && !_finish; t += Time.delta)
            yield return null;
        Run(AppearRoutine());
    }

    private IEnumerator Stay()
    {
        _state = State.Showing;
        for (var t = 0f; t < minimumShowTime; t += Time.delta)
            yield return null;
        if (_finish)
        {
            Run(Finish());
            yield break;
        }
        _state = State.Idle;
        _currentRoutine = null;
        if (_close)
            Run(DisappearRoutine());
    }

    private void Run(IEnumerator next)
    {
        // What the routine does in its first step may already have put another one in its place.
        _currentRoutine = null;
        var started = StartCoroutine(next);
        _currentRoutine ??= started;
    }
}
