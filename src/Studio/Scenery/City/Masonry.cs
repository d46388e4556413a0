namespace Hexbanner.Studio;

/// <summary>Paints a facet in its material, stone by stone and tile by tile. Grain scales the size of these pieces.</summary>
public sealed class Masonry(SKCanvas canvas, Facet facet, SKColor colour, float grain, Random random)
{
    public static readonly string[] Materials =
        ["plain", "stone", "brick", "plaster", "timber", "plank", "tile", "slate", "thatch", "stripe"];

    private static readonly SKColor Beam = Colours.Hex("#74462F"), Moss = Colours.Hex("#7C9A48");

    [ThreadStatic]
    private static SKPathBuilder? builder;

    public void Paint(string material)
    {
        Ground(material is "stone" or "brick" or "plank" ? colour.Dim(.26f) : colour);
        switch (material)
        {
            case "stone": Courses(15 * grain, 8.5f * grain, 1); break;
            case "brick": Courses(9 * grain, 4.6f * grain, 1); break;
            case "plaster": Plaster(); break;
            case "timber": Plaster(); Timber(); break;
            case "plank": Planks(); break;
            case "tile": Tiles(8.5f * grain, 7 * grain, 1); break;
            case "slate": Tiles(10 * grain, 7 * grain, 5); break;
            case "thatch": Tiles(3.2f * grain, 10 * grain, 1); break;
            case "stripe": Stripes(); break;
        }
    }

    /// <summary>Round facets are shaded in overlapping strips, so that no gap is visible.</summary>
    private void Ground(SKColor ground)
    {
        var middle = facet.Height / 2;
        var strips = Math.Abs(facet.Light(-facet.Widest, middle) - facet.Light(facet.Widest, middle)) > .5f ? 14 : 1;
        for (var i = 0; i < strips; i++)
        {
            using var strip = facet.Outline(2f * i / strips - 1);
            var light = facet.Light(((2f * i + 1) / strips - 1) * facet.Half(middle), middle);
            using var paint = Brush.Vertical(strip.Bounds, ground.In(light), ground.In(light), ground.In(light).Dim(.14f));
            canvas.DrawPath(strip, paint);
        }
    }

    private SKColor Tone(float u, float v, float spread)
    {
        var drift = MathF.Sin(u * .09f + v * .05f) * MathF.Sin(v * .11f - u * .03f) * .07f;
        var shift = random.Between(-spread, spread) + drift + (Math.Min(v / facet.Height, 1) - .55f) * .2f;
        var own = random.Next(11) == 0 ? Colours.Mix(colour, v < facet.Height * .3f ? Moss : Beam, .24f) : colour;
        return (shift < 0 ? own.Dim(-shift) : own.Lit(shift)).In(facet.Light(u, v));
    }

    /// <summary>An irregular piece with round corners; a larger "corner" makes them sharper.</summary>
    private void Piece(float left, float bottom, float right, float top, float corner, SKColor tone)
    {
        SKPoint Near(float u, float v) => facet.Point(u + random.Between(-.5f, .5f), v + random.Between(-.5f, .5f));
        SKPoint[] corners = [Near(left, bottom), Near(right, bottom), Near(right, top), Near(left, top)];
        SKPoint Middle(int i) => new((corners[i].X + corners[(i + 1) % 4].X) / 2, (corners[i].Y + corners[(i + 1) % 4].Y) / 2);
        var path = builder ??= new();
        path.MoveTo(Middle(3));
        for (var i = 0; i < 4; i++)
            path.ConicTo(corners[i], Middle(i), corner);
        using var piece = path.Detach();
        canvas.FillPath(piece, tone);
    }

    private void Courses(float length, float height, float share)
    {
        height = facet.Height / Math.Max(1, MathF.Round(facet.Height / height));
        for (var v = 0f; v < facet.Height - 1; v += height)
            for (float u = -facet.Half(v) - random.Between(0, length / 2), next; u < facet.Half(v); u = next)
            {
                next = u + length * random.Between(.65f, 1.35f);
                if (random.NextSingle() > share)
                    continue;
                var tone = Tone((u + next) / 2, v, .11f).Dim(share < 1 ? .12f : 0);
                Piece(u + .4f, v + .5f, next - .4f, v + height - .4f, 4, tone.Lit(share < 1 ? 0 : .26f));
                Piece(u + .4f, v + .5f, next - 1, v + height - 1.6f, 4, tone);
            }
    }

    private void Plaster()
    {
        for (var i = 0; i < facet.Widest * facet.Height / 130; i++)
        {
            float u = random.Between(-facet.Widest, facet.Widest), v = random.Between(0, facet.Height);
            Piece(u - 9, v, u + 9, v + random.Between(5, 14), .8f, Tone(u, v, .16f).Fade(.35f));
        }
        Courses(8 * grain, 4.5f * grain, .05f);
    }

    private void Timber()
    {
        var half = facet.Half(0);
        var bays = Math.Max(2, (int)MathF.Round(half / 11));
        var rail = Math.Min(facet.Height * .3f, 22);
        for (var i = 0; i <= bays; i++)
        {
            float u = half * (2f * i / bays - 1) * .97f, top = facet.Height, next = u + 2 * half / bays;
            while (top > 0 && facet.Half(top) < Math.Abs(u))
                top--;
            Stroke(u, 0, u, top, 3.2f);
            if (i < bays)
                Stroke(i % 2 == 0 ? u : next, 0, i % 2 == 0 ? next : u, rail, 2.3f);
        }
        foreach (var v in new[] { 1.5f, rail, facet.Height - 1.5f })
            Stroke(-facet.Half(v), v, facet.Half(v), v, 3.2f);
    }

    private void Stroke(float u0, float v0, float u1, float v1, float width)
    {
        using var line = facet.Line(u0, v0, u1, v1);
        var wood = Beam.In(facet.Light((u0 + u1) / 2, v0));
        Shading.Contour(canvas, line, wood.Dim(.3f), width);
        Shading.Contour(canvas, line, wood.Lit(.06f), width * .5f);
    }

    private void Planks()
    {
        var count = Math.Max(2, (int)(facet.Widest / 3.4f / grain));
        for (var i = 0; i < count; i++)
        {
            using var board = facet.Outline((2f * i + .14f) / count - 1, (2f * i + 1.86f) / count - 1);
            canvas.FillPath(board, Tone(((2f * i + 1) / count - 1) * facet.Widest, facet.Height / 2, .13f));
        }
    }

    private void Tiles(float width, float height, float corner)
    {
        var row = 0;
        for (var v = -1.8f; v < facet.Height - 2; v += height, row++)
        {
            var half = facet.Half(Math.Max(0, v));
            for (var u = -half - row % 2 * width / 2; u < half; u += width)
            {
                var low = v + random.Between(-.09f, .09f) * height;
                var tone = Tone(u + width / 2, v, .1f);
                var shine = tone.Lit(.4f).Fade(.22f + .2f * facet.Light(u, v));
                Piece(u - .3f, low - 1.5f, u + width + .3f, low + height * 1.6f, corner, tone.Dim(.5f).Fade(.75f));
                Piece(u + .3f, low, u + width - .3f, low + height * 1.9f, corner, tone);
                Piece(u + width * .3f, low + 1, u + width - 1.2f, low + height * .45f, 1, shine);
            }
        }
    }

    /// <summary>Stripes in the colour and cream, with a scalloped hem.</summary>
    private void Stripes()
    {
        var count = (int)(facet.Widest / 10 / grain) * 2 + 1;
        for (var i = 0; i < count; i++)
        {
            float from = 2f * i / count - 1, to = from + 2f / count, half = facet.Half(0);
            var cloth = (i % 2 == 0 ? colour : Colours.Hex("#F6E7C8")).In(facet.Light((from + to) / 2 * half, facet.Height / 3));
            SKPoint left = facet.Point(from * half, 0), right = facet.Point(to * half, 0), drop = new(0, 9 * grain);
            using var hem = Curves.Build(path =>
            {
                path.MoveTo(left);
                path.CubicTo(left + drop, right + drop, right);
            });
            using var stripe = facet.Outline(from, to);
            using var paint = Brush.Vertical(stripe.Bounds, cloth.Dim(.16f), cloth, cloth.Lit(.14f));
            canvas.FillPath(hem, cloth.Dim(.14f));
            Shading.Contour(canvas, hem, cloth.Line().Fade(.6f), .8f);
            canvas.DrawPath(stripe, paint);
        }
    }
}
