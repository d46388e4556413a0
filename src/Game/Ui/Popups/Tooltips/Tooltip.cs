using System.Collections;

namespace Hexbanner;

/// <summary>
/// A short text beside the element that was tapped. The caller positions it, and closes it with the next touch. It extends to the
/// upper right; near an edge of the screen it is flipped.
/// </summary>
public partial class Tooltip : Component
{
    private enum State { New, Appearing, Shown, Closing }

    /// <summary>The duration of a complete fade in seconds.</summary>
    private const float AppearTime = 0.3f;

    private const int TextWrap = 30;
    private const float EdgeMargin = 10;

    /// <summary>The distance between the edge of the bubble and its text.</summary>
    private const float Padding = 20;

    private const float Distance = 12;

    public string text = "";
    public QvOpacityController opacityController;
    public QvTextMesh textMesh;

    private State _state;
    private Routine? appearing;

    public bool isVisible { get; private set; }

    private QvSprite bubble => GetComponent<QvSprite>()!;

    public void Close()
    {
        switch (_state)
        {
            case State.New:
                _state = State.Closing;
                Destroy(gameObject);
                break;
            case State.Appearing or State.Shown:
                StopCoroutine(appearing);
                Cleanup();
                _state = State.Closing;
                StartCoroutine(Disappear());
                break;
        }
    }

    protected virtual void Configure()
    {
        textMesh.text = QvText.WrapEvenly(text, TextWrap);
        var size = textMesh.requiredTextMesh.size + new Vector2(2 * Padding);
        Kit.Stretch(bubble, size.X, size.Y);
        bubble.offset = size / 2 + new Vector2(Distance);
        textMesh.transform.localPosition = new Vector3(bubble.offset, 0);
    }

    protected virtual void Cleanup() { }

    protected virtual void ConfigureLayout(Camera camera)
    {
        // Ignores the shadow, which may be outside the screen.
        var (middle, half) = (transform.position + new Vector3(bubble.offset, 0), Kit.SizeOf(bubble) / 2);
        var height = camera.orthographicSize - EdgeMargin - half.Y;
        var width = camera.orthographicSize * camera.aspect - EdgeMargin - half.X;
        var (invertX, invertY) = (MathF.Abs(middle.X) >= width, MathF.Abs(middle.Y) >= height);
        if (invertX || invertY)
            Invert(invertX, invertY);
    }

    /// <summary>Both sides of the bubble look the same, so flipping it only changes its position.</summary>
    protected virtual void Invert(bool invertX, bool invertY)
    {
        bubble.offset *= Signs(invertX, invertY);
        InvertContent(invertX, invertY);
    }

    protected virtual void InvertContent(bool invertX, bool invertY) =>
        textMesh.transform.localPosition *= new Vector3(Signs(invertX, invertY), 1);

    protected override void WhenStarted()
    {
        if (_state == State.Closing)
            return;
        Configure();
        opacityController.opacity = 0;
        appearing = StartCoroutine(Appear());
    }

    private static Vector2 Signs(bool invertX, bool invertY) => new(invertX ? -1 : 1, invertY ? -1 : 1);

    private IEnumerator Appear()
    {
        _state = State.Appearing;
        yield return null;
        while (QvTextureManager.current.isLoading)
            yield return null;
        if (Camera.all.LastOrDefault(camera => (camera.cullingMask & 1 << gameObject.layer) != 0) is { } shown)
            ConfigureLayout(shown);
        while (opacityController.opacity < 1)
        {
            yield return null;
            opacityController.opacity += Time.delta / AppearTime;
        }
        isVisible = true;
        _state = State.Shown;
    }

    private IEnumerator Disappear()
    {
        isVisible = false;
        while (opacityController.opacity > 0)
        {
            yield return null;
            opacityController.opacity -= Time.delta / AppearTime;
        }
        Destroy(gameObject);
    }
}
