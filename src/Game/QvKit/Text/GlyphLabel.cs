/*
 * Draws text as quads in one mesh. A subclass lays out the letters in Arrange and names a material
 * for each page in MaterialOf; Rebuild turns the quads into vertices, with one submesh and one
 * material per page. The renderer is set up in OnStart, so text set earlier is only stored until
 * then.
 */
namespace Hexbanner;

/// <summary>
/// A line of text as one mesh with a quad for each letter. Changes of colour, scale or offset take effect with the next text.
/// </summary>
public abstract class GlyphLabel : ControllableVisualObject
{
    /// <param name="Page">The texture page of the font that contains it.</param>
    protected readonly record struct GlyphQuad(Rect Area, Rect Uv, int Page);

    public TextAlignment alignment = TextAlignment.Center;
    public string startText = "";
    public Color startColor = Color.white;
    public Vector2 startScale = Vector2.One;
    public Vector2 startOffset;

    private readonly List<GlyphQuad> quads = [];
    private MeshRenderer _renderer;
    private Mesh? _mesh;
    /// <summary>
    /// Null in this field and the next three means not set, so the start value applies.
    /// </summary>
    private string? _text;
    private Color? _color;
    private Vector2? _scale;
    private Vector2? _offset;

    protected virtual string shownStartText => startText;

    public string text
    {
        get => _text ?? shownStartText;
        set
        {
            // Compares with the shown text, so setting the start text again does nothing. Null is
            // stored as empty text.
            if (value == text)
                return;
            _text = value ?? "";
            if (_started)
                Rebuild();
        }
    }

    /// <summary>Its alpha is ignored; use <see cref="VisualObject.opacity"/>.</summary>
    public Color color
    {
        get => _color ?? startColor;
        set => _color = value;
    }

    public Vector2 scale
    {
        get => _scale ?? startScale;
        set => _scale = value;
    }

    public Vector2 offset
    {
        get => _offset ?? startOffset;
        set => _offset = value;
    }

    /// <summary>Adds a quad for every visible letter.</summary>
    protected abstract void Arrange(List<GlyphQuad> quads);

    protected abstract Material? MaterialOf(int page);

    protected override void OnStart()
    {
        _renderer = GetComponent<MeshRenderer>() ?? gameObject.AddComponent<MeshRenderer>();
        Rebuild();
    }

    protected override void WhenDestroyed()
    {
        base.WhenDestroyed();
        DestroyImmediate(_mesh);
    }

    protected override void SetOpacity(float value)
    {
        // At 0 the renderer is switched off and the colours stay untouched; the next other value
        // writes them.
        _renderer.enabled = value != 0;
        if (value == 0 || _mesh is null)
            return;
        var alpha = QvMath.AlphaOf(value);
        for (var i = 0; i < _mesh.colors.Length; i++)
            _mesh.colors[i] = _mesh.colors[i] with { a = alpha };
        _mesh.Apply();
    }

    protected void Rebuild()
    {
        quads.Clear();
        Arrange(quads);
        // Must be emptied first, because AddPage takes the number of materials as the index of its
        // submesh.
        _renderer.sharedMaterials.Clear();
        _renderer.mesh = null;
        // Without visible letters the renderer keeps no mesh, but _mesh stays for the next text.
        if (quads.Count == 0)
            return;
        _mesh ??= new Mesh();
        _mesh.Clear();
        _mesh.vertices = new Vector3[quads.Count * 4];
        _mesh.uv = new Vector2[quads.Count * 4];
        _mesh.colors = new Color32[quads.Count * 4];
        // The full alpha is provisional; SetOpacity at the end writes the real one.
        Array.Fill(_mesh.colors, (Color32)(color with { a = 1 }));
        // Four vertices for each quad: vertex 6 is corner 2, the upper right, of quad 1.
        for (var i = 0; i < _mesh.vertices.Length; i++)
        {
            _mesh.vertices[i] = new Vector3(CornerOf(quads[i / 4].Area, i % 4), 0);
            _mesh.uv[i] = CornerOf(quads[i / 4].Uv, i % 4);
        }
        // Quads on pages 2, 0, 2 give page 0 as submesh 0 and page 2 as submesh 1.
        foreach (var page in quads.Select(quad => quad.Page).Distinct().Order())
            AddPage(page);
        _renderer.mesh = _mesh;
        SetOpacity(_effectiveOpacity);
    }

    /// <summary>Counter-clockwise from the lower left.</summary>
    private static Vector2 CornerOf(Rect area, int corner) =>
        new(corner is 1 or 2 ? area.xMax : area.xMin, corner >= 2 ? area.yMax : area.yMin);

    private void AddPage(int page)
    {
        var triangles = new List<int>();
        // Two triangles for each quad, both clockwise although the corners are numbered
        // counter-clockwise: quad 1 gives 4, 6, 5 and 6, 4, 7.
        for (var i = 0; i < quads.Count; i++)
            if (quads[i].Page == page)
                triangles.AddRange([i * 4, i * 4 + 2, i * 4 + 1, i * 4 + 2, i * 4, i * 4 + 3]);
        // Comes before the material is added, while the count still equals the index of the new
        // submesh.
        _mesh!.SetTriangles([.. triangles], _renderer.sharedMaterials.Count);
        _renderer.sharedMaterials.Add(MaterialOf(page));
    }
}
