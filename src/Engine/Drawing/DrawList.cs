using System.Runtime.InteropServices;

namespace Hexbanner.Engine;

/// <summary>
/// The triangles of one camera's view, in drawing order. Consecutive calls with the same texture, blending and clip rectangle are
/// merged into one draw call.
/// </summary>
public sealed class DrawList
{
    private static readonly Rect wholeTexture = new(0, 0, 1, 1);

    private readonly List<Batch> batches = [];
    private readonly List<Pass> passes = [];
    private Vertex[] vertices = new Vertex[6 * 1024];
    private Vertex[] scratch = [];
    private int count;

    private Surface surface;
    private int lastFadeGroup;
    private int fadeGroupStart;
    private Material? material;
    private Color32 tint;
    private bool isAdditive;
    private bool isHidden;
    private Vector2 textureScale;
    private Vector2 textureOffset;

    /// <summary>The rendering camera.</summary>
    public Camera camera { get; private set; } = null!;

    /// <summary>Screen pixels per world unit.</summary>
    public float pixelsPerUnit { get; private set; } = 1;

    /// <summary>The visible area of the camera in world units.</summary>
    public Rect view { get; private set; }

    internal ReadOnlySpan<Vertex> allVertices => vertices.AsSpan(0, count);
    internal ReadOnlySpan<Batch> allBatches => CollectionsMarshal.AsSpan(batches);
    internal ReadOnlySpan<Pass> allPasses => CollectionsMarshal.AsSpan(passes);

    /// <summary>Allows renderers to skip expensive work when they aren't visible.</summary>
    public bool IsVisible(in Bounds bounds)
    {
        var (min, max) = (bounds.min, bounds.max);
        return max.X >= view.xMin && min.X <= view.xMax && max.Y >= view.yMin && min.Y <= view.yMax;
    }

    /// <summary>The material of the following triangles; null is the standard sprite shader without a texture.</summary>
    public void Use(Material? newMaterial)
    {
        if (newMaterial is null)
        {
            Use((Texture?)null);
            return;
        }
        if (ReferenceEquals(newMaterial, material))
            return;
        var shader = newMaterial.shader;
        Use(shader.hasTexture ? newMaterial.mainTexture : null, newMaterial.blend);
        if (shader.hasAlphaTexture)
            surface = surface with { Alpha = newMaterial.alphaTexture };
        if (shader.blursView)
            surface = surface with { IsBlurredView = true };
        material = newMaterial;
        tint = newMaterial.color;
        // Texture coordinates point up, the rows of an image down.
        var scale = newMaterial.textureScale;
        var offset = newMaterial.textureOffset;
        if (shader.scrolls)
            offset.X += newMaterial.shift;
        textureScale = new Vector2(scale.X, -scale.Y);
        textureOffset = new Vector2(offset.X, 1 - offset.Y);
    }

    public void Use(Texture? texture, Blend blend = Blend.Alpha)
    {
        material = null;
        surface = surface with
        {
            Texture = texture,
            Alpha = null,
            IsMultiplied = blend == Blend.Multiply,
            IsBlurredView = false,
        };
        isAdditive = blend == Blend.Additive;
        isHidden = texture is { isDestroyed: true };
        tint = Color.white;
        textureScale = new Vector2(1, -1);
        textureOffset = new Vector2(0, 1);
    }

    internal bool isPlain => surface.Texture is null;

    /// <summary>If it isn't null, it receives each renderer with its first vertex.</summary>
    internal List<(Renderer Renderer, int First)>? owners { get; init; }

    /// <summary>A rectangle in local coordinates, with a part of the texture (from 0 to 1, upwards).</summary>
    public void Quad(in Matrix3x2 place, Rect area, Rect uv, Color32 color) => Quad(
        Vector2.Transform(new Vector2(area.xMin, area.yMin), place),
        Vector2.Transform(new Vector2(area.xMin, area.yMax), place),
        Vector2.Transform(new Vector2(area.xMax, area.yMax), place),
        Vector2.Transform(new Vector2(area.xMax, area.yMin), place), uv, color);

    /// <summary>A rectangle with the whole texture.</summary>
    public void Quad(in Matrix3x2 place, Rect area, Color32 color) => Quad(place, area, wholeTexture, color);

    /// <summary>The corners in world units: lower left, upper left, upper right, lower right.</summary>
    public void Quad(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Rect uv, Color32 color)
    {
        var ink = Premultiply(color);
        AddQuad(a, b, c, d, uv, ink, ink, ink, ink);
    }

    /// <summary>A quad with a colour for each corner.</summary>
    public void Quad(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Rect uv,
        Color32 colorA, Color32 colorB, Color32 colorC, Color32 colorD) =>
        AddQuad(a, b, c, d, uv, Premultiply(colorA), Premultiply(colorB), Premultiply(colorC), Premultiply(colorD));

    private void AddQuad(Vector2 a, Vector2 b, Vector2 c, Vector2 d, Rect uv,
        Color32 inkA, Color32 inkB, Color32 inkC, Color32 inkD)
    {
        var low = new Vector2(uv.xMin, uv.yMin) * textureScale + textureOffset;
        var high = new Vector2(uv.xMax, uv.yMax) * textureScale + textureOffset;
        var to = Add(6);
        if (to.Length < 6)
            return;
        to[0] = new Vertex(a, low, inkA);
        to[1] = new Vertex(b, new Vector2(low.X, high.Y), inkB);
        to[2] = new Vertex(c, high, inkC);
        to[3] = to[0];
        to[4] = to[2];
        to[5] = new Vertex(d, new Vector2(high.X, low.Y), inkD);
    }

    /// <summary>One submesh, with its colours multiplied by a tint.</summary>
    public void Mesh(Mesh mesh, in Matrix3x2 place, int subMesh = 0, Color32? tintedBy = null)
    {
        var triangles = mesh.GetTriangles(subMesh);
        var to = Add(triangles.Length);
        if (to.Length < triangles.Length)
            return;
        var corners = CornersOf(mesh, place, tintedBy ?? Color32.white);
        for (var i = 0; i < triangles.Length; i++)
            to[i] = corners[triangles[i]];
    }

    private Span<Vertex> CornersOf(Mesh mesh, in Matrix3x2 place, Color32 extra)
    {
        var (points, uv, colors) = (mesh.vertices, mesh.uv, mesh.colors);
        if (scratch.Length < points.Length)
            scratch = new Vertex[points.Length * 2];
        var lastColor = Color32.white;
        var ink = Premultiply(extra);
        for (var i = 0; i < points.Length; i++)
        {
            if (colors.Length > 0 && colors[i] != lastColor)
            {
                lastColor = colors[i];
                ink = Premultiply(lastColor.Times(extra));
            }
            var texturePlace = uv.Length > 0 ? uv[i] * textureScale + textureOffset : textureOffset;
            scratch[i] = new Vertex(Vector2.Transform(new Vector2(points[i].X, points[i].Y), place), texturePlace, ink);
        }
        return scratch.AsSpan(0, points.Length);
    }

    /// <summary>
    /// Between this and <see cref="EndFadeGroup"/>, overlapping quads of one texture are blended as if they were one: otherwise the
    /// limbs of a fading figure would be visible where they overlap.
    /// </summary>
    public void BeginFadeGroup()
    {
        surface = surface with { FadeGroup = ++lastFadeGroup };
        fadeGroupStart = count;
    }

    public void EndFadeGroup()
    {
        surface = surface with { FadeGroup = 0 };
        // The frontmost quad is drawn first and masks the others.
        const int corners = 6;
        for (var (low, high) = (fadeGroupStart, count - corners); low < high; low += corners, high -= corners)
            for (var i = 0; i < corners; i++)
                (vertices[low + i], vertices[high + i]) = (vertices[high + i], vertices[low + i]);
    }

    internal void Clear()
    {
        count = 0;
        owners?.Clear();
        batches.Clear();
        passes.Clear();
        surface = default;
        lastFadeGroup = 0;
        material = null;
    }

    internal void Begin(Camera newCamera)
    {
        camera = newCamera;
        view = newCamera.view;
        pixelsPerUnit = newCamera.pixelsPerUnit;
        passes.Add(new Pass(newCamera, batches.Count));
    }

    internal void Clip(Rect? area)
    {
        if (surface.Clip != area)
            surface = surface with { Clip = area };
    }

    /// <summary>Discards the triangles of a renderer that has thrown an exception.</summary>
    internal void TruncateTo(int vertexCount)
    {
        count = vertexCount;
        surface = surface with { FadeGroup = 0 };
        while (batches.Count > passes[^1].FirstBatch && batches[^1].First >= count)
            batches.RemoveAt(batches.Count - 1);
        if (batches.Count > passes[^1].FirstBatch)
            batches[^1] = batches[^1] with { Count = count - batches[^1].First };
    }

    internal int vertexCount => count;

    /// <summary>Reserves vertices, in the last batch if possible; empty while the texture is unloaded.</summary>
    private Span<Vertex> Add(int corners)
    {
        if (isHidden || corners == 0)
            return default;
        if (count + corners > vertices.Length)
            Array.Resize(ref vertices, Math.Max(vertices.Length * 2, count + corners));
        var open = CollectionsMarshal.AsSpan(batches);
        if (open.Length > passes[^1].FirstBatch && open[^1].Surface.IsSameAs(surface))
            open[^1].Count += corners;
        else
            batches.Add(new Batch(surface, count, corners));
        count += corners;
        return vertices.AsSpan(count - corners, corners);
    }

    private Color32 Premultiply(Color32 color)
    {
        if (tint != Color32.white)
            color = color.Times(tint);
        var ink = color.a == 255 ? color : color.TimesAlpha();
        return isAdditive ? ink with { a = 0 } : ink;
    }
}
