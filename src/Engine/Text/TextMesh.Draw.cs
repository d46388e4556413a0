using System.Runtime.InteropServices;

namespace Hexbanner.Engine;

/// <summary>
/// Renders the letters at their actual size on the screen, so that they are sharp at any window size. While a text is animated,
/// its existing glyphs are scaled; they are rendered again when it stops.
/// </summary>
public sealed partial class TextMesh
{
    /// <summary>A letter in pixels relative to the object, at the size for which it was rendered.</summary>
    private readonly record struct GlyphQuad(Rect Area, Rect Uv, Color32? Color);

    private const float LargestSharpSize = 128;
    private const float Thickening = 0.02f;

    private readonly List<GlyphQuad> quads = [];
    private readonly List<GlyphQuad> contour = [];
    private bool quadsAreStale;
    private int quadsMadeAt;
    private float drawnEm;
    private float drawnFor;
    private float lastEm;
    private Vector2 lastOrigin = new(float.NaN);

    protected internal override void Draw(DrawList list)
    {
        if (text.Length == 0 || !list.IsVisible(bounds))
            return;
        ChooseSize(list);
        if (quadsAreStale || quadsMadeAt != GlyphAtlas.shared.moves)
            MakeQuads();
        list.Use(sharedMaterial);
        var place = Place(list);
        Color32 ink = color;
        Color32 contourInk = outlineColor.WithAlpha(outlineColor.a * color.a);
        foreach (ref readonly var quad in CollectionsMarshal.AsSpan(contour))
            list.Quad(place, quad.Area, quad.Uv, contourInk);
        foreach (ref readonly var quad in CollectionsMarshal.AsSpan(quads))
            list.Quad(place, quad.Area, quad.Uv, quad.Color ?? ink);
    }

    private void ChooseSize(DrawList list)
    {
        var matrix = transform.matrix;
        var scale = new Vector2(matrix.M21, matrix.M22).Length();
        var natural = Math.Min(em * list.pixelsPerUnit, LargestSharpSize);
        var wanted = Math.Min(em * list.pixelsPerUnit * scale, LargestSharpSize);
        var isSteady = Math.Abs(wanted - lastEm) < 0.01f;
        lastEm = wanted;
        // Appearing texts usually grow to their natural size, so that is rendered first.
        var next = isSteady ? wanted : drawnFor == em ? drawnEm : natural;
        if (Math.Abs(next - drawnEm) < 0.01f)
            return;
        drawnEm = next;
        drawnFor = em;
        quadsAreStale = true;
    }

    private void MakeQuads()
    {
        var lines = Arranged();
        quads.Clear();
        contour.Clear();
        quadsAreStale = false;
        quadsMadeAt = GlyphAtlas.shared.moves;
        var size = (int)MathF.Round(drawnEm * GlyphPainter.Fineness);
        var contourSpread = (int)MathF.Round(outline * size);
        // The outline is shifted down slightly, as if lit from above.
        var sinking = MathF.Round(outline * drawnEm / 3);
        foreach (ref readonly var glyph in lines.glyphs)
        {
            var spread = glyph.IsThickened ? Math.Max(1, (int)MathF.Round(Thickening * size)) : 0;
            var x = (int)MathF.Round((left + glyph.X) * drawnEm * GlyphPainter.Fineness);
            var y = MathF.Round((firstBase - glyph.Line * lineStep) * drawnEm);
            var key = new GlyphKey(glyph.Glyph, size, x & 3, spread);
            Add(quads, key, x >> 2, y, glyph.Color);
            if (contourSpread > 0)
                Add(contour, key with { Spread = spread + contourSpread }, x >> 2, y - sinking, null);
        }
    }

    private static void Add(List<GlyphQuad> to, in GlyphKey key, int x, float y, Color32? color)
    {
        var picture = GlyphAtlas.shared.Get(key);
        if (picture.Width == 0)
            return;
        var area = new Rect(x + picture.Left, y + picture.Top - picture.Height, picture.Width, picture.Height);
        to.Add(new GlyphQuad(area, GlyphAtlas.shared.PlaceOf(picture), color));
    }

    /// <summary>
    /// The transformation from glyph pixels to the world; static texts without rotation are aligned to whole pixels.
    /// </summary>
    private Matrix3x2 Place(DrawList list)
    {
        var place = Matrix3x2.CreateScale(em / drawnEm) * transform.matrix;
        var origin = (place.Translation - list.view.min) * list.pixelsPerUnit;
        var stands = float.IsNaN(lastOrigin.X) || Vector2.DistanceSquared(origin, lastOrigin) < 1e-4f;
        lastOrigin = origin;
        var isUpright = place.M12 == 0 && place.M21 == 0;
        var isSharp = Math.Abs(place.M22 * list.pixelsPerUnit - 1) < 1e-3f;
        if (stands && isUpright && isSharp)
            place.Translation = list.view.min + Round(origin) / list.pixelsPerUnit;
        return place;
    }

    private static Vector2 Round(Vector2 point) => new(MathF.Round(point.X), MathF.Round(point.Y));
}
