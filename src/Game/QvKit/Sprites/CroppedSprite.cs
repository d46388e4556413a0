/*
 * Draws a sprite as nine cells so that its margins can have another opacity than its middle.
 * Configure looks up the start frame, acquires the atlas material and builds the mesh; WriteGrid
 * then places the vertices from the crop factors and the scale, and SetOpacity writes the alpha.
 * Both change the arrays that were given to the mesh and then call Apply. Mesh and material are
 * held from Configure until ReleaseMesh, which runs on disabling and before each rebuild; values
 * set in between wait in their fields.
 */
namespace Hexbanner;

/// <summary>
/// A sprite divided into three by three cells: the middle one is fully visible, the others have the opacity <see
/// cref="cropOpacity"/>.
/// </summary>
public class CroppedSprite : ControllableVisualObject
{
    /// <summary>
    /// Vertices 0 to 3 belong to the middle cell and take the full opacity. Vertices 4 to 7 lie on
    /// the same points but belong to the ring, so that the opacity changes sharply at the border
    /// instead of blending across a cell.
    /// </summary>
    private const int InnerVertices = 4;

    // The middle cell, then the ring around it, beginning at the lower left.
    private static readonly int[] triangles =
    [
        0, 3, 2, 0, 2, 1,
        8, 19, 4, 8, 4, 9,
        9, 4, 5, 9, 5, 10,
        10, 5, 12, 10, 12, 11,
        5, 6, 13, 5, 13, 12,
        6, 15, 14, 6, 14, 13,
        7, 16, 15, 7, 15, 6,
        18, 17, 16, 18, 16, 7,
        19, 18, 7, 19, 7, 4,
    ];

    public QvSpriteBundle? spriteBundle;
    public string startSprite = "";
    public int startFrame;
    public Vector2 startScale = Vector2.One;
    public float startCropOpacity;

    private readonly Vector3[] _vertices = new Vector3[20];
    private readonly Vector2[] _uvs = new Vector2[20];
    private readonly Color32[] _colors = new Color32[20];
    /// <summary>
    /// Null until set, so that the start value applies and can still be changed.
    /// </summary>
    private Vector2? _scale;
    private float? _cropOpacity;
    private QvMaterial? _material;
    private QvSpriteInfo? _spriteInfo;
    private MeshRenderer? _meshRenderer;
    private Mesh? _mesh;

    /// <summary>The cropped share of the height or width on each side, from 0 to 1.</summary>
    public Padding cropFactors { get; private set; }

    public Vector2 scale
    {
        get => _scale ?? startScale;
        set
        {
            if (QvMath.AreSame(value, scale))
                return;
            _scale = value;
            WriteGrid();
        }
    }

    public float cropOpacity
    {
        get => _cropOpacity ?? startCropOpacity;
        set
        {
            _cropOpacity = Math.Clamp(value, 0, 1);
            // Before the start only the value is kept, and Configure applies it.
            if (_started)
                RecalculateOpacity();
        }
    }

    public void SetCropFactors(Padding factors)
    {
        if (factors == cropFactors)
            return;
        cropFactors = factors;
        WriteGrid();
    }

    /// <summary>The area of the whole sprite, neither cropped nor scaled.</summary>
    public Rect GetSpriteArea()
    {
        if (_spriteInfo is not null)
            return _spriteInfo.spriteArea;
        // Before the start _spriteInfo isn't filled yet, so the frame is looked up. After a
        // release, or with an unknown name, the area is empty.
        return !_started && FindStart() is { } animation ? animation.FrameAt(startFrame).spriteArea : default;
    }

    public void Preload()
    {
        if (spriteBundle != null && startSprite != "")
            spriteBundle.PreloadAnimation(startSprite);
    }

    /// <summary>Call this after the bundle or the name has changed.</summary>
    public void Configure()
    {
        // The old mesh and material are given up even when the new name isn't found, so the object
        // then shows nothing.
        ReleaseMesh();
        if (FindStart() is not { } animation)
            return;
        _spriteInfo = animation.FrameAt(startFrame);
        _material = animation.atlas.AcquireMaterial();
        // This also resets the alpha, which RecalculateOpacity has to restore at the end.
        Array.Fill(_colors, Color.white);
        _mesh = new Mesh { vertices = _vertices, uv = _uvs, colors = _colors };
        _mesh.SetTriangles(triangles);
        WriteGrid();
        if (_meshRenderer == null)
            _meshRenderer = GetComponent<MeshRenderer>() ?? gameObject.AddComponent<MeshRenderer>();
        _meshRenderer.mesh = _mesh;
        _meshRenderer.sharedMaterial = _material.material;
        RecalculateOpacity();
    }

    protected override void OnStart() => Configure();

    protected override void WhenEnabled()
    {
        // Before the start this is left to OnStart. Later, disabling has released the mesh, so it
        // has to be rebuilt.
        if (_started)
            Configure();
    }

    protected override void WhenDisabled() => ReleaseMesh();

    protected override void SetOpacity(float value)
    {
        if (_meshRenderer != null)
            _meshRenderer.enabled = value != 0;
        // A hidden sprite keeps its old alpha, and the next value other than zero overwrites it.
        if (value == 0 || _mesh == null)
            return;
        var (inner, outer) = (QvMath.AlphaOf(value), QvMath.AlphaOf(QvUtilities.Mul01(value, cropOpacity)));
        for (var i = 0; i < _colors.Length; i++)
            _colors[i] = _colors[i] with { a = i < InnerVertices ? inner : outer };
        _mesh.Apply();
    }

    private QvSpriteAnimation? FindStart() =>
        spriteBundle != null && spriteBundle.FindAnimation(startSprite, out var animation) ? animation : null;

    private void ReleaseMesh()
    {
        // The renderer lets go of the mesh and the material before they are destroyed and
        // released.
        if (_meshRenderer != null)
        {
            _meshRenderer.mesh = null;
            _meshRenderer.sharedMaterial = null;
        }
        DestroyImmediate(_mesh);
        _material?.Release();
        _mesh = null;
        _material = null;
        _spriteInfo = null;
    }

    private void WriteGrid()
    {
        // Scale and crop can be set while there is no mesh; Configure calls this again once there
        // is one.
        if (_mesh == null || _spriteInfo is null)
            return;
        var area = _spriteInfo.spriteArea;
        QvGraphicsCore.current.CorrectSpriteArea(ref area);
        for (var i = 0; i < _vertices.Length; i++)
        {
            // Positions are scaled about the local origin. The texture area is cut by the same
            // factors as the sprite area, so that moving a cut doesn't distort the image.
            _vertices[i] = new Vector3(GridPoint(area, i) * scale, 0);
            _uvs[i] = GridPoint(_spriteInfo.uvArea, i);
        }
        _mesh.Apply();
    }

    /// <summary>Vertices 0 to 3 and 4 to 7 are the corners of the middle cell; 8 to 19 are on the outline.</summary>
    private Vector2 GridPoint(Rect area, int index)
    {
        var left = Cut(area.xMin, area.xMax, cropFactors.left);
        var right = Cut(area.xMax, area.xMin, cropFactors.right);
        var bottom = Cut(area.yMin, area.yMax, cropFactors.bottom);
        var top = Cut(area.yMax, area.yMin, cropFactors.top);
        return index switch
        {
            0 or 4 => new(left, bottom),
            1 or 5 => new(right, bottom),
            2 or 6 => new(right, top),
            3 or 7 => new(left, top),
            8 => new(area.xMin, area.yMin),
            9 => new(left, area.yMin),
            10 => new(right, area.yMin),
            11 => new(area.xMax, area.yMin),
            12 => new(area.xMax, bottom),
            13 => new(area.xMax, top),
            14 => new(area.xMax, area.yMax),
            15 => new(right, area.yMax),
            16 => new(left, area.yMax),
            17 => new(area.xMin, area.yMax),
            18 => new(area.xMin, top),
            _ => new(area.xMin, bottom),
        };
    }

    /// <summary>
    /// Goes from one edge towards the opposite one. In an area from -10 to 30, a left factor of
    /// 0.25 cuts at 0, and a right factor of 0.5 cuts at 30 - 40 * 0.5 = 10. The clamping keeps
    /// each cut within the area.
    /// </summary>
    private static float Cut(float from, float to, float factor) => from + (to - from) * Math.Clamp(factor, 0, 1);
}
