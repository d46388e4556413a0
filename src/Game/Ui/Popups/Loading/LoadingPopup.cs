using System.Collections;

namespace Hexbanner;

/// <summary>
/// Shown while the player has to wait. It appears after a delay, so that short waits cause no flicker, and then stays long enough
/// to be read. At the end it can show a result.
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

    /// <summary>The popup was closed before its minimum display time was over.</summary>
    private bool _close;

    public Action<LoadingPopup>? onClose;

    /// <summary>The delay in seconds before it appears, including its own loading.</summary>
    public float waitTime { get; set; }

    /// <summary>The minimum display time in seconds.</summary>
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

    /// <summary>For work in the background: touches reach what is behind the popup until it becomes visible.</summary>
    public void LetTouchesThrough() => _touchLayerArea.IsEnabled = false;

    /// <summary>Ignored while a result is shown: the player closes the popup then.</summary>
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
        Run((waitTime > 0 || isBehindMessage) && !_finish ? Wait() : AppearRoutine());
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
        Run(KeepOpen());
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
        for (var t = 0f; (t < waitTime || isBehindMessage) && !_finish; t += Time.delta)
            yield return null;
        Run(AppearRoutine());
    }

    private IEnumerator KeepOpen()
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
        // The first step of the coroutine may already have started another one.
        _currentRoutine = null;
        var started = StartCoroutine(next);
        _currentRoutine ??= started;
    }
}
