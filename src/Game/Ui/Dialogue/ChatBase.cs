using System.Collections;

namespace Hexbanner;

/// <summary>
/// The dialogue box. Scripts make one call at a time, yield its result before the next one, and close the box at the end.
/// </summary>
public abstract class ChatBase : Component
{
    protected const float CloseSeconds = 0.22f;

    private const float CrossFadeSeconds = 0.2f;

    public QvOpacityController opacityController;

    /// <summary>The vertical offset of the box from the centre of the screen.</summary>
    public float startOffset;

    /// <summary>Characters per second.</summary>
    public float typeSpeed = 5;

    protected QvInputLayer _layer;
    protected float _shiftY;
    protected bool _isOpened;
    protected ChatMessageBase? _currentMessage;

    /// <param name="portrait">The face of the bundle "Faces"; without one, nobody is seen.</param>
    /// <param name="wait">Seconds after which the message goes by itself; 0 waits for a tap.</param>
    public abstract Routine SpeakLeft(string? portrait, string? text, float wait);
    public abstract Routine SpeakRight(string? portrait, string? text, float wait);
    public abstract Routine SpeakEmpty(string? text, float wait);

    /// <summary>Null when the box was never opened.</summary>
    public virtual Routine? Close()
    {
        if (_isOpened)
            return StartCoroutine(Disappear());
        Destroy(gameObject);
        return null;
    }

    /// <summary>True when dialogues are skipped.</summary>
    protected virtual bool isSkipping => false;

    protected abstract IEnumerator Open();

    protected abstract IEnumerator Disappear();

    /// <summary>Keeps the box at the lower edge of the screen for all aspect ratios.</summary>
    protected override void WhenCreated()
    {
        _layer = GetComponent<TouchLayerArea>()!.Layer;
        _shiftY = startOffset;
        if (QvGraphicsCore.FindCameraFor(gameObject) is { } camera)
            _shiftY -= camera.orthographicSize - QvGraphicsCore.current.originalCameraSize;
        transform.localPosition += new Vector3(0, _shiftY, 0);
        opacityController.opacity = 0;
    }

    /// <summary>Instantiates a template in front of the current message.</summary>
    protected T Add<T>(T prototype) where T : ChatMessageBase
    {
        if (_currentMessage != null)
            _currentMessage.transform.localPosition += new Vector3(0, 0, 1);
        var message = Instantiate(prototype, transform);
        message.transform.localPosition = new Vector3(0, 0, -1);
        message.opacityController.opacityController = opacityController;
        return message;
    }

    protected IEnumerator Present(ChatMessageBase message, float wait)
    {
        yield return WaitForLoading();
        if (isSkipping)
        {
            Skip(message);
            yield break;
        }
        yield return OpenOnce();
        if (message != _currentMessage)
            yield return Replace(message, 1);
        yield return message.TypeText(_layer, typeSpeed);
        message.ShowFastForward();
        yield return WaitForTap(wait);
    }

    protected static IEnumerator WaitForLoading()
    {
        yield return null;
        while (Utilities.areAssetsLoading)
            yield return null;
    }

    protected IEnumerator OpenOnce()
    {
        if (_isOpened)
            yield break;
        _isOpened = true;
        yield return Open();
    }

    /// <param name="oldOpacity">At which the old message begins to fade.</param>
    protected IEnumerator Replace(ChatMessageBase message, float oldOpacity)
    {
        var old = _currentMessage;
        for (var t = 0f; t < CrossFadeSeconds; t += Time.delta)
        {
            var part = t / CrossFadeSeconds;
            message.opacityController.opacity = part;
            if (old != null)
                old.opacityController.opacity = oldOpacity * (1 - part);
            yield return null;
        }
        message.opacityController.opacity = 1;
        if (old != null)
            Destroy(old.gameObject);
        _currentMessage = message;
    }

    private void Skip(ChatMessageBase message)
    {
        if (_currentMessage != null && _currentMessage != message)
            Destroy(_currentMessage.gameObject);
        message.opacityController.opacity = 0;
        _currentMessage = message;
    }

    private IEnumerator WaitForTap(float wait)
    {
        while (!_layer.HasNewTouch() && !_layer.Canceled)
        {
            yield return null;
            if (wait > 0 && (wait -= Time.delta) <= 0)
                yield break;
        }
        yield return null;
    }
}
