/*
 * Fades a quad that fills the camera's view, through two coroutines, DoShow and DoHide, that step
 * the opacity property. Its setter hands each change to UpdateState, which acquires the quad when
 * the opacity rises above 0 and releases it at 0. LateInFrame refits the quad whenever the view
 * has changed. Show only records a target before the start; WhenStarted then begins the fade
 * towards it.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>
/// Darkens everything behind its z coordinate. An instance made by <see cref="Create"/> is destroyed when it has faded out.
/// </summary>
public sealed class AnimatedFader : Component, IQvOpaque
{
    /// <summary>The change of opacity per second.</summary>
    private const float Speed = 4;

    /// <summary>The z coordinate of a fader that is part of a scene.</summary>
    private const float PlacedDepth = 5;

    private static Material? s_defaultMaterial;

    public Material material = defaultMaterial;

    private MeshRenderer _renderer;
    private QvQuadMesh? _mesh;
    private float _opacity;
    private bool _isStarted;
    private Camera? _camera;
    /// <summary>
    /// The view that the quad was last fitted to; UpdateQuad does nothing while the camera still
    /// reports the same one.
    /// </summary>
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
            // There is no _renderer before the start; WhenStarted calls UpdateState to catch up
            // with the stored value.
            if (_isStarted)
                UpdateState();
        }
    }

    /// <summary>Darkens up to an opacity, unless it is fading already.</summary>
    public void Show(float opacity)
    {
        // A call during a fade in either direction is dropped, not queued, and the running fade
        // keeps its target.
        if (IsRunning(_showing) || IsRunning(_hiding))
            return;
        _targetOpacity = Math.Clamp(opacity, 0, 1);
        FadeIn();
    }

    public void Hide()
    {
        // The fade in must end first, or both coroutines would pull the opacity in opposite
        // directions.
        StopCoroutine(_showing);
        if (IsRunning(_hiding))
            return;
        // If Hide comes before the start, this target keeps the FadeIn in WhenStarted from doing
        // anything.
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
        if (_camera != null && IsRenderedBy(_camera))
            return;
        // There is no break, so the last matching camera wins; without a match the former one
        // stays.
        foreach (var camera in Camera.all)
            if (IsRenderedBy(camera))
                _camera = camera;
        UpdateQuad();
    }

    /// <summary>
    /// Each layer is one bit of the mask: layer 3 is tested with 1 &lt;&lt; 3, which is 8.
    /// </summary>
    private bool IsRenderedBy(Camera camera) => (camera.cullingMask & (1 << gameObject.layer)) != 0;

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

    /// <summary>The window may have been resized.</summary>
    protected override void LateInFrame() => UpdateQuad();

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
            // A fade from 0 to 1 takes a quarter of a second; a frame of 0.02 s adds 0.08.
            // Math.Min makes the last step land exactly on the target, which ends the loop.
            opacity = Math.Min(_targetOpacity, _opacity + Speed * Time.delta);
            if (_opacity >= _targetOpacity)
                yield break;
            yield return null;
        }
    }

    private IEnumerator DoHide()
    {
        do
        {
            // The setter clamps at 0, which ends the loop. The body runs at least once, so a
            // standalone fader that is already at 0 is destroyed as well, one frame later.
            opacity -= Speed * Time.delta;
            yield return null;
        }
        while (_opacity > 0);
        if (_standalone)
            Destroy(gameObject);
    }

    /// <summary>The mesh exists only while the fader is visible.</summary>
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
            // Forgets the last fitted view, so that UpdateQuad sizes the new mesh even if the
            // camera hasn't moved.
            covered = default;
            UpdateQuad();
        }
        _mesh.SetAlpha(QvMath.AlphaOf(_opacity));
    }

    private void UpdateQuad()
    {
        if (_mesh is null || _camera == null || _camera.view == covered)
            return;
        covered = _camera.view;
        // The object moves to the centre of the view but keeps its depth, so the rectangle is
        // centred on 0: a view of 20 by 10 gives 22 by 12, starting at (-11, -6).
        transform.position = new Vector3(covered.center, transform.position.Z);
        // One unit more on each side, so that rounding leaves no gap at the edges.
        var size = covered.size + new Vector2(2);
        _mesh.Adjust(new Rect(-size.X / 2, -size.Y / 2, size.X, size.Y), Vector2.One, Vector2.Zero, new Rect(0, 0, 1, 1));
    }

    private void ReleaseQuad()
    {
        QvQuadMeshFactory.Release(_mesh);
        _mesh = null;
        if (_renderer != null)
            _renderer.mesh = null;
    }
}
