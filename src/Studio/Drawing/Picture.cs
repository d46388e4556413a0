namespace Hexbanner.Studio;

/// <summary>A painted surface, or with a stroke width a simple line.</summary>
public sealed record Shape(SKPath Path, SKColor Colour, string Surface = "", float Stroke = 0)
{
    /// <summary>The reusable piece to which the shape belongs, if any.</summary>
    public Piece? Piece { get; init; }

    public bool HasOutline => Stroke == 0 && Surface is not ("glow" or "soft");

    public void Paint(SKCanvas canvas)
    {
        if (Stroke > 0)
            Shading.Contour(canvas, Path, Colour, Stroke);
        else
            Shading.Paint(canvas, Path, Colour, Surface);
    }

    public Shape Changed(SKMatrix by) => this with
    {
        Path = Path.Changed(by),
        Stroke = Stroke * by.Size(),
        Piece = Piece is null ? null : Piece with { Place = by.PreConcat(Piece.Place) },
    };
}

/// <summary>A part shared by several images, such as a flag, and its position in the image.</summary>
public sealed record Piece(string Name, SKMatrix Place);

/// <summary>Shapes with a common outline.</summary>
public class Picture
{
    public const float Outline = 3.1f;

    public List<Shape> Shapes { get; } = [];

    public bool IsEmpty => Shapes.Count == 0;

    public void Change(SKMatrix by)
    {
        for (var i = 0; i < Shapes.Count; i++)
            Shapes[i] = Shapes[i].Changed(by);
    }

    /// <summary>Combines all shapes that don't belong to a piece yet into one.</summary>
    public void Join(string piece)
    {
        for (var i = 0; i < Shapes.Count; i++)
            Shapes[i] = Shapes[i] with { Piece = Shapes[i].Piece ?? new Piece(piece, SKMatrix.Identity) };
    }

    public void Scale(float x, float y) => Change(SKMatrix.CreateScale(x, y));

    public void Darken(float amount)
    {
        for (var i = 0; i < Shapes.Count; i++)
            Shapes[i] = Shapes[i] with { Colour = Shapes[i].Colour.Dim(amount) };
    }

    public void Paint(SKCanvas canvas, float outline = Outline)
    {
        if (outline > 0)
            PaintOutline(canvas, outline);
        foreach (var shape in Shapes)
            shape.Paint(canvas);
    }

    /// <summary>Paints scenery: the same surfaces without outline and with weaker shadows.</summary>
    public void PaintSoftly(SKCanvas canvas)
    {
        foreach (var shape in Shapes)
            if (shape.Stroke > 0)
                shape.Paint(canvas);
            else
                Shading.Paint(canvas, shape.Path, shape.Colour, shape.Surface, line: 0, shadow: .55f);
    }

    private void PaintOutline(SKCanvas canvas, float width)
    {
        using var line = Shading.Stroke(Colours.Ink, width * 2); // two steps: stroke-and-fill at once closes the holes of rings
        using var fill = Brush.Plain(Colours.Ink);
        foreach (var shape in Shapes.Where(s => s.HasOutline))
        {
            canvas.DrawPath(shape.Path, line);
            canvas.DrawPath(shape.Path, fill);
        }
    }

    /// <summary>The bounding box including the outline and the halo of glowing parts.</summary>
    public SKRect Bounds(float outline = Outline)
    {
        var all = SKRect.Empty;
        foreach (var shape in Shapes)
        {
            var b = shape.Path.TightBounds;
            var margin = shape.Surface == "glow" ? 14 : shape.HasOutline ? outline : shape.Stroke;
            b.Inflate(margin + 1, margin + 1);
            all = all.IsEmpty ? b : SKRect.Union(all, b);
        }
        return all;
    }
}
