using System.Collections;

namespace Hexbanner;

/// <summary>Fades the whole screen to black and, on <see cref="Hide"/>, back. It persists when the scene changes.</summary>
public class QvBlackScreen : Component
{
    private const float FadeInSeconds = 0.3f;
    private const float FadeOutSeconds = 0.4f;

    /// <summary>On its own layer, so that no other camera renders it.</summary>
    private const int Layer = 31;

    private const float FarAway = 100_000;

    public QvBackground _background;
    public Camera _camera;
    public bool _showInstant;

    [Template("QvKit/BlackScreen")]
    private static QvBlackScreen Template()
    {
        var screen = new GameObject("BlackScreen");
        var curtain = new GameObject("Curtain", screen.transform) { layer = Layer };
        curtain.transform.localPosition = new Vector3(0, FarAway, 0);
        return screen.AddComponent<QvBlackScreen>(it =>
        {
            it._camera = curtain.AddComponent<Camera>(camera => (camera.depth, camera.cullingMask) = (1000, 1 << Layer));
            it._background = curtain.AddComponent<QvBackground>(black =>
            {
                black.material = new Material(Shader.flat) { color = Color.black };
                black.startOpacity = 0;
            });
        });
    }

    public static QvBlackScreen Create(bool showInstant)
    {
        var screen = Instantiate(Templates.Load<QvBlackScreen>("QvKit/BlackScreen")!);
        screen._showInstant = showInstant;
        return screen;
    }

    /// <summary>Yield the result to wait until the screen is visible again.</summary>
    public Routine Hide()
    {
        StopCoroutine(nameof(DoShow));
        return StartCoroutine(nameof(DoHide));
    }

    protected override void WhenCreated()
    {
        var half = Screen.height * (QvGraphicsCore.current.configuration.isRetina ? 0.25f : 0.5f);
        _camera.orthographicSize = half;
        // One unit more on each side, so that rounding leaves no gap at the edges.
        _background.size = new Vector2(half * 2 * _camera.aspect + 2, half * 2 + 2);
    }

    protected override void WhenStarted()
    {
        DontDestroyOnLoad(gameObject);
        StartCoroutine(nameof(DoShow));
    }

    private IEnumerator DoShow()
    {
        for (var t = 0f; t < FadeInSeconds && !_showInstant; t += Time.delta)
        {
            _background.opacity = t / FadeInSeconds;
            yield return null;
        }
        _background.opacity = 1;
    }

    private IEnumerator DoHide()
    {
        for (var t = FadeOutSeconds; t > 0; t -= Time.delta)
        {
            _background.opacity = t / FadeOutSeconds;
            yield return null;
        }
        _background.opacity = 0;
        Destroy(gameObject);
    }
}
