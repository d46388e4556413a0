/*
 * Darkens the view with a camera-sized quad whose alpha a coroutine moves toward a target. Show
 * and Hide set that target and start DoShow or DoHide; both go through the opacity setter, which
 * calls UpdateState to acquire, adjust or release the quad. Before WhenStarted there is no
 * renderer, so opacity and target are only stored, and are applied there. Cover refits the quad
 * when the camera's view differs from the last one fitted.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Darkens everything behind its depth. One that was made by <see cref="Create"/> is gone when it has faded.</summary>
public sealed class AnimatedFader : Component, IQvOpaque
{
    /// <summary>Opacity a second.</summary>
    private const float Speed = 4;

    /// <summary>Where one lies that belongs to a scene.</summary>
    private const float PlacedDepth = 5;

    private static Material? s_defaultMaterial;

    /// <summary>
    /// Given to the renderer once, in WhenStarted, so a later assignment doesn't change what is
    /// drawn. The default is one shared instance: recolouring it affects the other faders that use
    /// it.
    /// </summary>
    public Material material = defaultMaterial;

    private MeshRenderer _renderer;
    private QvQuadMesh? _mesh;
    private float _opacity;
    private bool _isStarted;
    private Camera? _camera;
    private Rect covered;
    private bool _standalone;
    private Routine? _hiding;
    private Routine? _showing;
    private float _targetOpacity;

    private static Material defaultMaterial => s_defaultMaterial ??= new Material(Shader.flat) { color = Color.black };

    public static AnimatedFader Create(float z, Material? material = null)
    {
        var made = new GameObject("AnimatedFader");
        made.transform.position = new Vector3(0, 0, z);
        return made.AddComponent<AnimatedFader>(
            fader => (fader._standalone, fader.material) = (true, material != null ? material : defaultMaterial));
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

    /// <summary>Darkens up to an opacity, unless it is fading already.</summary>
    public void Show(float opacity)
    {
        // A running fade wins: the new target is dropped, not queued. Otherwise a target at or
        // below the current opacity is stored but starts nothing, because FadeIn only goes up.
        if (IsRunning(_showing) || IsRunning(_hiding))
            return;
        _targetOpacity = Math.Clamp(opacity, 0, 1);
        FadeIn();
    }

    public void Hide()
    {
        StopCoroutine(_showing);
        if (IsRunning(_hiding))
            return;
        // Also keeps WhenStarted from fading in a fader that was hidden before its start.
        _targetOpacity = 0;
        if (_isStarted)
            _hiding = StartCoroutine(DoHide());
        else if (_standalone)
            DestroyImmediate(gameObject);
        else
            opacity = 0;
    }

    /// <summary>Covers the view of the camera that shows its layer.</summary>
    public void UpdateCamera()
    {
        if (_camera != null && Shows(_camera))
            return;
        // The last match wins; without a match the former camera stays.
        foreach (var camera in Camera.all)
            if (Shows(camera))
                _camera = camera;
        Cover();
    }

    private bool Shows(Camera camera) => (camera.cullingMask & (1 << gameObject.layer)) != 0;

    protected override void WhenStarted()
    {
        _isStarted = true;
        _renderer = GetComponent<MeshRenderer>() ?? gameObject.AddComponent<MeshRenderer>();
        _renderer.sharedMaterial = material;
        if (_camera == null)
            _camera = Camera.main;
        UpdateState();
        FadeIn();
    }

    /// <summary>The window may have changed its shape.</summary>
    protected override void LateInFrame() => Cover();

    protected override void WhenDestroyed() => ReleaseQuad();

    private static bool IsRunning(Routine? fade) => fade is { isDone: false };

    private void FadeIn()
    {
        if (_isStarted && _opacity < _targetOpacity)
            _showing = StartCoroutine(DoShow());
    }

    private IEnumerator DoShow()
    {
        while (true)
        {
            // The cap lands the last step exactly on the target, which ends the loop: toward 0.6
            // with frames of 0.1 s, opacity goes 0, 0.4, 0.6.
            opacity = Math.Min(_targetOpacity, _opacity + Speed * Time.delta);
            if (_opacity >= _targetOpacity)
                yield break;
            yield return null;
        }
    }

    private IEnumerator DoHide()
    {
        // The setter clamps at 0, so the loop can end: from 0.5 with frames of 0.1 s it goes 0.1,
        // 0. The body runs once even at 0, and the yield comes before the destruction below.
        do
        {
            opacity -= Speed * Time.delta;
            yield return null;
        }
        while (_opacity > 0);
        if (_standalone)
            Destroy(gameObject);
    }

    /// <summary>It has a mesh only while there is something to be seen.</summary>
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
            // Forgets the last view, so that Cover fits the new 1 by 1 quad even if the camera
            // hasn't moved.
            covered = default;
            Cover();
        }
        _mesh.SetAlpha(QvMath.AlphaOf(_opacity));
    }

    private void Cover()
    {
        if (_mesh is null || _camera == null || _camera.view == covered)
            return;
        covered = _camera.view;
        transform.position = new Vector3(covered.center, transform.position.Z);
        // A unit more on each side, so that no line of the picture stays free.
        var size = covered.size + new Vector2(2);
        // Relative to the centre set above: a view of 16 by 9 gives 18 by 11, starting at -9,
        // -5.5.
        _mesh.Adjust(new Rect(-size.X / 2, -size.Y / 2, size.X, size.Y), Vector2.One, Vector2.Zero, new Rect(0, 0, 1, 1));
    }

    private void ReleaseQuad()
    {
        QvQuadMeshFactory.Release(_mesh);
        _mesh = null;
        // There is no renderer yet when the fader is destroyed before its start.
        if (_renderer != null)
            _renderer.mesh = null;
    }
}
