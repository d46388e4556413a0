using System.Collections;

namespace Hexbanner;

/// <summary>
/// Darkens or tints the whole view. One that was made by <see cref="Create"/> takes itself away when it has faded out.
/// </summary>
public class AnimatedFader : Component, IQvOpaque
{
    /// <summary>Of the opacity, in a second.</summary>
    private const float FadeSpeed = 4;

    /// <summary>Where a fader that belongs to a scene lies.</summary>
    private const float PlacedDepth = 5;

    private static Material? s_defaultMaterial;

    public Material? material;

    private MeshRenderer _renderer;
    private QvQuadMesh? _mesh;
    private Camera? _camera;
    private Vector2 _covered;
    private float _opacity;
    private float _targetOpacity;
    private bool _isStarted;
    private bool _standalone;
    private bool _hiding;
    private Routine? _showing;

    public static AnimatedFader Create(float z, Material? material = null)
    {
        var place = new GameObject("AnimatedFader");
        place.transform.localPosition = new Vector3(0, 0, z);
        return place.AddComponent<AnimatedFader>(it => (it.material, it._standalone) = (material, true));
    }

    public float opacity
    {
        get => _opacity;
        set
        {
            value = Math.Clamp(value, 0, 1);
            if (value == _opacity)
                return;
            _opacity = value;
            if (_isStarted)
                UpdateState();
        }
    }

    /// <summary>Fades in. Ignored while a fade is under way.</summary>
    public void Show(float opacity)
    {
        if (_hiding || _showing is { isDone: false })
            return;
        _targetOpacity = Math.Clamp(opacity, 0, 1);
        if (_isStarted && _targetOpacity > _opacity)
            _showing = StartCoroutine(FadeIn());
    }

    public void Hide()
    {
        StopCoroutine(_showing);
        if (_hiding)
            return;
        _targetOpacity = 0;
        if (_isStarted)
            StartCoroutine(FadeOut());
        else if (_standalone)
            Destroy(gameObject);
        else
            opacity = 0;
    }

    /// <summary>Covers the view of the camera that shows the fader's layer. To be called after the layer has changed.</summary>
    public void UpdateCamera()
    {
        if (_camera == null || (_camera.cullingMask & 1 << gameObject.layer) == 0)
            _camera = Camera.all.LastOrDefault(camera => (camera.cullingMask & 1 << gameObject.layer) != 0) ?? _camera;
        if (_mesh is not null)
            Cover();
    }

    protected override void WhenStarted()
    {
        _isStarted = true;
        _renderer = GetComponent<MeshRenderer>() ?? gameObject.AddComponent<MeshRenderer>();
        _renderer.sharedMaterial = material != null ? material : DefaultMaterial();
        if (_camera == null)
            _camera = Camera.main;
        UpdateState();
        if (_targetOpacity > _opacity)
            _showing = StartCoroutine(FadeIn());
    }

    /// <summary>The window may change its shape meanwhile.</summary>
    protected override void LateInFrame()
    {
        if (_mesh is not null && _camera != null && ViewOf(_camera) != _covered)
            Cover();
    }

    protected override void WhenDestroyed() => ReleaseQuad();

    private static Material DefaultMaterial()
    {
        if (s_defaultMaterial == null)
            s_defaultMaterial = new Material(Shader.flat) { color = Color.Hex("#1A0E2C") };
        return s_defaultMaterial;
    }

    private static Vector2 ViewOf(Camera camera) =>
        new Vector2(camera.orthographicSize * camera.aspect, camera.orthographicSize);

    private void UpdateState()
    {
        _renderer.enabled = _opacity > 0;
        if (_opacity <= 0)
        {
            ReleaseQuad();
            return;
        }
        if (_mesh is null)
        {
            if (!_standalone)
                transform.position = new Vector3(0, 0, PlacedDepth);
            _mesh = QvQuadMeshFactory.Acquire(default, Vector2.One, Vector2.Zero, new Rect(0, 0, 1, 1));
            _renderer.mesh = _mesh.Mesh;
            Cover();
        }
        _mesh.SetAlpha(QvMath.AlphaOf(_opacity));
    }

    /// <summary>A unit more on each side, so that no line of the picture stays free.</summary>
    private void Cover()
    {
        if (_camera == null)
            return;
        _covered = ViewOf(_camera);
        var half = _covered + Vector2.One;
        _mesh!.Adjust(new Rect(-half.X, -half.Y, 2 * half.X, 2 * half.Y), Vector2.One, Vector2.Zero, new Rect(0, 0, 1, 1));
        transform.position = _camera.transform.position with { Z = transform.position.Z };
    }

    private void ReleaseQuad()
    {
        if (_renderer != null)
            _renderer.mesh = null;
        QvQuadMeshFactory.Release(_mesh);
        _mesh = null;
    }

    private IEnumerator FadeIn()
    {
        for (var reached = _opacity + FadeSpeed * Time.delta; reached < _targetOpacity; reached += FadeSpeed * Time.delta)
        {
            opacity = reached;
            yield return null;
        }
        opacity = _targetOpacity;
    }

    private IEnumerator FadeOut()
    {
        _hiding = true;
        while (_opacity > 0)
        {
            opacity -= FadeSpeed * Time.delta;
            yield return null;
        }
        _hiding = false;
        if (_standalone)
            Destroy(gameObject);
    }
}
