using System.Collections;

namespace Hexbanner;

/// <summary>A bubble with a hint. The object is placed at its subject, and the text beside it.</summary>
public partial class BattleTutorialMessage : Component
{
    public const float AppearTime = 0.3f;

    /// <summary>In front of the HUD and behind popups.</summary>
    public const float HudDepth = 25;

    private const int LineLength = 28;

    private enum State { Created, Appearing, Shown, Closed }

    public QvOpacityController opacityController;
    public QvTextMesh textMesh;

    /// <summary>
    /// Tells that a click closes the bubble, and catches that click. Both are active while the battle waits for it.
    /// </summary>
    public QvTextMesh prompt;
    public TouchLayerArea catcher;

    private State _state;
    private Routine? _appearing;

    public static List<BattleTutorialMessage> all => FindObjectsOfType<BattleTutorialMessage>();

    /// <summary>Must be set before the first frame.</summary>
    public string text { get; set; } = "";

    public bool isVisible => _state == State.Shown;

    private bool isLeaving => _state == State.Closed && opacityController.opacity > 0.4f;

    /// <summary>True while the battle waits until the player has read the text.</summary>
    public bool isAwaited { get; private set; }

    /// <summary>Pauses the battle until the player clicks, or the bubble has been visible for this number of seconds.</summary>
    public BattleTutorialState WaitTutorial(float time)
    {
        isAwaited = true;
        // A click anywhere closes the bubble, except on popups in front of it.
        catcher.transform.position = transform.position with { Z = Math.Min(transform.position.Z, HudDepth) };
        catcher.gameObject.SetActive(true);
        return new WaitState(this, time);
    }

    public void Close()
    {
        if (_state == State.Closed)
            return;
        if (_state == State.Created)
            Destroy(gameObject);
        else
            StartCoroutine(Disappear());
        _state = State.Closed;
        Destroy(catcher.gameObject);
    }

    protected override void WhenStarted()
    {
        if (_state == State.Closed)
            return;
        textMesh.text = QvText.WrapEvenly(text, LineLength)!;
        Fit();
        _state = State.Appearing;
        _appearing = StartCoroutine(Appear());
    }

    private IEnumerator Appear()
    {
        // Wait until the previous bubble has faded out: two overlapping texts can't be read.
        while (QvTextureManager.current.isLoading || all.Exists(other => other.isLeaving))
            yield return null;
        while (Fade(1) < 1)
            yield return null;
        _state = State.Shown;
    }

    private IEnumerator Disappear()
    {
        StopCoroutine(_appearing);
        while (Fade(-1) > 0)
            yield return null;
        Destroy(gameObject);
    }

    private float Fade(int direction) =>
        opacityController.opacity = Math.Clamp(opacityController.opacity + direction * Time.delta / AppearTime, 0, 1);

    private sealed class WaitState(BattleTutorialMessage _msg, float _timeLeft) : BattleTutorialPause
    {
        protected override bool IsOver()
        {
            // The second half of a double click must not close a bubble that isn't visible yet.
            if (!_msg.isVisible)
                return false;
            if (_timeLeft <= 0)
            {
                _msg.Close();
                return true;
            }
            var layer = _msg.catcher.Layer;
            _timeLeft = layer.HasNewTouch() || layer.Canceled ? 0 : _timeLeft - Time.delta;
            return false;
        }
    }
}
