using static System.MathF;

namespace Hexbanner.Studio;

/// <summary>
/// One layer of an effect at one moment. Light is soft and has no edge; solid shapes have a contour in their own dark colour, so that
/// they belong to the figures. Everything swells fast, holds, and is gone in the last part.
/// </summary>
sealed class Layer(SKCanvas canvas, SKColor colour, int amount, string thing, float t, int seed)
{
    static readonly string[] Kinds =
    [
        "flash", "burst", "star", "sparks", "smoke", "cloud", "flames", "jet", "shards", "stones", "drops", "meteor", "wave", "ring", "dome", "circle", "beam", "rays",
        "bolt", "arcs", "spiral", "snow", "leaves", "roots", "prison", "slash", "claw", "jaws", "rise", "orbit", "target", "fly",
    ];

    readonly Random random = new(seed);
    readonly float grown = 1 - (1 - t) * (1 - t);
    readonly float alpha = t < .6f ? 1 : (1 - t) / .4f;

    public void Paint(string kind)
    {
        switch (kind)
        {
            case "flash": Light(0, 0, 50 + 50 * grown, alpha); break;
            case "burst": Burst(); break;
            case "star": Star(); break;
            case "sparks": Sparks(); break;
            case "smoke" or "cloud": Puffs(kind == "cloud"); break;
            case "flames": Flames(); break;
            case "jet": Jet(); break;
            case "shards": Shards(); break;
            case "stones" or "drops": Thrown(kind == "drops"); break;
            case "meteor": Meteors(); break;
            case "wave": Wave(); break;
            case "ring": Rings(); break;
            case "dome": Dome(); break;
            case "circle": MagicCircle(); break;
            case "beam": Beam(); break;
            case "rays": Rays(); break;
            case "bolt": Bolts(); break;
            case "arcs": Arcs(); break;
            case "spiral": Spiral(); break;
            case "snow" or "leaves": Falling(kind == "leaves"); break;
            case "roots": Roots(); break;
            case "prison": Prison(); break;
            case "slash": Slash(0, 1); break;
            case "claw": for (var i = 0; i < amount; i++) Slash(-22 + i * 22, .62f); break;
            case "jaws": Jaws(); break;
            case "rise": Rise(); break;
            case "orbit": Orbit(); break;
            case "target": Target(); break;
            case "fly": Fly(); break;
            default: throw RecipeMistake.Unknown("layer", kind, Kinds);
        }
    }

    void Light(float x, float y, float radius, float strength)
    {
        using var paint = Brush.Radial(new(x, y), radius, colour.Lit(.7f).Fade(strength * .9f), colour.Fade(strength * .5f), colour.Fade(0));
        canvas.DrawCircle(x, y, radius, paint);
    }

    void Solid(SKPath path, float strength, float contour = 4.5f)
    {
        using var layer = new SKPaint { Color = SKColors.White.Fade(Math.Clamp(strength, 0, 1)) };
        canvas.SaveLayer(layer);
        Shading.Contour(canvas, path, Colours.Mix(colour.Dim(.55f), Colours.Ink, .5f), contour);
        var b = path.TightBounds;
        using (var fill = Brush.Radial(new(b.MidX, b.MidY), Math.Max(b.Width, b.Height) * .6f, colour.Lit(.8f), colour, colour.Dim(.18f))) canvas.DrawPath(path, fill);
        canvas.Restore();
        path.Dispose();
    }

    void Show(float x, float y, float size, float strength, float turn = 0)
    {
        if (strength <= .02f || size < 5) return;
        using var layer = new SKPaint { Color = SKColors.White.Fade(strength) };
        canvas.SaveLayer(layer);
        canvas.Translate(x, y);
        canvas.RotateDegrees(turn);
        Things.Draw(canvas, thing, 0, 0, size);
        canvas.Restore();
    }

    static Knot At(float x, float y, bool corner = false) => new(new SKPoint(x, y), corner);
    static Knot Round(float angle, float distance, bool corner = false) => At(Cos(angle) * distance, Sin(angle) * distance, corner);

    void Burst()
    {
        var points = new List<Knot>();
        for (var i = 0; i < amount * 2; i++)
        {
            var tip = i % 2 == 0;
            points.Add(Round(i * PI / amount + grown * .4f, (tip ? 28 + 40 * grown : 17 + 20 * grown) * (.8f + random.NextSingle() * .4f), tip));
        }
        if (t < .8f) Solid(Curves.Blob(points), alpha);
    }

    void Star()
    {
        var points = new List<Knot>();
        for (var i = 0; i < 8; i++) points.Add(Round(i * PI / 4 + t * .5f, i % 2 == 0 ? 24 + 46 * grown : 9 + 6 * grown, true));
        if (t < .85f) Solid(Curves.Blob(points), alpha);
    }

    void Sparks()
    {
        for (var i = 0; i < amount; i++)
        {
            float angle = i * 2 * PI / amount + random.NextSingle(), reach = (26 + 60 * grown) * (.7f + random.NextSingle() * .5f), size = 7 * (1 - t);
            if (size > 1) Solid(Curves.Oval(Cos(angle) * reach, Sin(angle) * reach + 20 * t * t, size, size), alpha, 3);
        }
    }

    void Puffs(bool solid)
    {
        for (var i = 0; i < amount; i++)
        {
            float angle = i * 2.4f, reach = (8 + 44 * grown) * (.5f + random.NextSingle() * .6f), size = (14 + 20 * grown) * (.7f + random.NextSingle() * .5f);
            float x = Cos(angle) * reach, y = Sin(angle) * reach * .5f + 16 - 34 * grown;
            using var puff = Curves.Oval(x, y, size, size * .86f);
            if (solid) { Solid(new SKPath(puff), alpha * .92f); continue; }
            using var soft = Brush.Radial(new(x - size * .2f, y - size * .3f), size, colour.Lit(.25f).Fade(.8f * alpha), colour.Fade(.55f * alpha), colour.Fade(0));
            canvas.DrawPath(puff, soft);
        }
    }

    void Flames()
    {
        for (var i = 0; i < amount; i++)
        {
            float x = (i - (amount - 1) / 2f) * 100 / amount, flicker = Sin(t * 16 + i * 2.1f), h = (38 + 26 * Abs(Sin(i * 1.9f)) + 8 * flicker) * Sin(Math.Min(1, t * 1.15f) * PI);
            if (h < 6) continue;
            Tongue(x, 54, h, 12, flicker * 6, colour);
            Tongue(x + 1, 52, h * .55f, 6, flicker * 4, Colours.Hex("#FFE27A"));
        }
    }

    void Tongue(float x, float foot, float height, float half, float bend, SKColor c)
    {
        using var path = Curves.Blob([At(x - half, foot), At(x - half * .7f, foot - height * .5f), At(x + bend, foot - height, true), At(x + half * .8f, foot - height * .4f), At(x + half, foot), At(x, foot + half * .5f)]);
        if (c == colour) { Solid(new SKPath(path), alpha, 4); return; }
        using var core = Brush.Plain(c.Fade(alpha));
        canvas.DrawPath(path, core);
    }

    void Jet()
    {
        for (var i = amount - 1; i >= 0; i--)
        {
            var way = Math.Clamp(grown * 1.4f - i * .02f, 0, 1) * (i + 1) / amount;
            var size = 8 + 26 * way;
            Solid(Curves.Oval(-84 + 160 * way, Sin(i * 2 + t * 14) * 9 * way, size, size * .8f), alpha * .95f);
        }
    }

    void Shards()
    {
        for (var i = 0; i < amount; i++)
        {
            float angle = -PI / 2 + (i - (amount - 1) / 2f) * .34f, length = (46 + random.Next(34)) * Math.Min(1, grown * 1.6f), x = Cos(angle), y = Sin(angle);
            Solid(Curves.Blob([At(-y * 9 + x * 6, x * 9 + y * 6 + 44, true), At(x * length, y * length + 44, true), At(y * 9 + x * 6, -x * 9 + y * 6 + 44, true)]), alpha);
        }
    }

    void Thrown(bool drops)
    {
        for (var i = 0; i < amount; i++)
        {
            float angle = -PI * (.1f + .8f * random.NextSingle()), speed = 70 + random.Next(60), size = (4 + random.Next(7)) * (1 - t * .5f);
            float x = Cos(angle) * speed * t, y = Sin(angle) * speed * t * 1.3f + 110 * t * t + 10;
            Solid(drops ? Drop(x, y, size) : Curves.Blob([At(x - size, y, true), At(x - size * .3f, y - size, true), At(x + size, y - size * .4f, true), At(x + size * .6f, y + size * .8f, true)]), alpha, 3.4f);
        }
    }

    static SKPath Drop(float x, float y, float size) => Curves.Blob([At(x, y - size * 1.7f, true), At(x + size * .8f, y), At(x, y + size * .9f), At(x - size * .8f, y)]);

    void Meteors()
    {
        for (var i = 0; i < amount; i++)
        {
            var fall = Math.Clamp(t * 2.2f - i * .22f, 0, 1);
            if (fall is <= 0 or >= 1) continue;
            float x = -50 + i * 34 - 60 * (1 - fall), y = -110 + 160 * fall;
            Solid(Curves.Tube([At(x - 26, y - 54), At(x, y)], 1, 9, 17), 1);
        }
    }

    void Wave()
    {
        var reach = 20 + 70 * grown;
        for (var side = -1; side <= 1; side += 2)
            Solid(Curves.Blob([At(side * reach * .5f, 60), At(side * reach, 52 - 46 * (1 - t), true), At(side * reach * .96f, 60), At(side * reach * .7f, 66)]), alpha);
    }

    void Rings()
    {
        float rx = 24 + 58 * grown, ry = rx * .36f;
        using var ring = Curves.Oval(0, 54, rx, ry);
        Shading.Contour(canvas, ring, Colours.Mix(colour.Dim(.5f), Colours.Ink, .5f).Fade(alpha), 11 * (1 - t * .5f));
        Shading.Contour(canvas, ring, colour.Fade(alpha), 7 * (1 - t * .5f));
        Shading.Contour(canvas, ring, colour.Lit(.8f).Fade(alpha), 2.4f);
    }

    void Dome()
    {
        using var dome = Curves.Oval(0, 4, 40 + 18 * grown, 52 + 16 * grown);
        using (var fill = Brush.Radial(new(0, 0), 74, colour.Fade(0), colour.Fade(.1f * alpha), colour.Fade(.6f * alpha))) canvas.DrawPath(dome, fill);
        Shading.Contour(canvas, dome, Colours.Mix(colour.Dim(.5f), Colours.Ink, .4f).Fade(alpha), 9);
        Shading.Contour(canvas, dome, colour.Fade(alpha), 5.5f);
        using var shine = Curves.Blob([At(-30, -26), At(-16, -44), At(4, -50)], closed: false);
        Shading.Contour(canvas, shine, SKColors.White.Fade(.9f * alpha), 5);
    }

    void MagicCircle()
    {
        canvas.Save();
        canvas.Translate(0, 54);
        canvas.Scale(1, .38f);
        canvas.RotateDegrees(t * 90);
        using (var glow = Brush.Radial(default, 82, colour.Fade(.5f * alpha), colour.Fade(.25f * alpha), colour.Fade(0))) canvas.DrawCircle(0, 0, 82, glow);
        var radius = 66 * Math.Min(1, grown * 1.5f);
        foreach (var (r, width) in new[] { (radius, 5f), (radius * .72f, 3.4f) }) using (var ring = Curves.Oval(0, 0, r, r)) Shading.Contour(canvas, ring, colour.Lit(.35f).Fade(alpha), width);
        for (var k = 0; k < 2; k++)
        {
            using var triangle = Curves.Blob([Round(k * PI, radius, true), Round(k * PI + 2.094f, radius, true), Round(k * PI + 4.189f, radius, true)]);
            Shading.Contour(canvas, triangle, colour.Lit(.35f).Fade(alpha), 3.4f);
        }
        canvas.Restore();
    }

    void Beam()
    {
        var half = 34 * Sin(Math.Min(1, t * 1.1f) * PI);
        if (half < 1) return;
        foreach (var (width, strength) in new[] { (1f, .45f), (.6f, .6f), (.25f, .9f) })
        {
            using var paint = Brush.Vertical(new SKRect(0, -100, 0, 62), colour.Lit(.5f).Fade(0), colour.Lit(.5f).Fade(strength * .6f), colour.Lit(.6f).Fade(strength));
            using var beam = Curves.Blob([At(-half * width, -100, true), At(half * width, -100, true), At(half * width, 54), At(0, 62), At(-half * width, 54)]);
            canvas.DrawPath(beam, paint);
        }
    }

    void Rays()
    {
        using var paint = Brush.Radial(default, 100 * grown, colour.Lit(.6f).Fade(.9f * alpha), colour.Fade(.5f * alpha), colour.Fade(0));
        for (var i = 0; i < 12; i++)
        {
            var angle = i * PI / 6 + t * .6f;
            using var ray = Curves.Blob([At(0, 0, true), Round(angle, 100 * grown, true), Round(angle + .22f, 100 * grown, true)]);
            canvas.DrawPath(ray, paint);
        }
    }

    void Bolts()
    {
        if (t > .75f) return;
        for (var k = 0; k < amount; k++)
        {
            float x = (k - (amount - 1) / 2f) * 38, jitter = (int)(t * 12 + k) % 2 * 10 - 5;
            Solid(Curves.Blob([At(x + 10 + jitter, -98, true), At(x + 26 + jitter, -98, true), At(x + 12, -44, true), At(x + 28, -48, true), At(x - 2, 54, true), At(x + 4, -16, true), At(x - 12, -12, true)]), k == 0 ? alpha : alpha * .8f);
        }
    }

    void Arcs()
    {
        for (var i = 0; i < amount; i++)
        {
            float start = i * 2 * PI / amount + t * 5, r = 34 + i * 12 + 20 * grown;
            using var arc = Curves.Blob([Round(start, r), Round(start + .35f, r + (int)(t * 20) % 3 * 4 - 4), Round(start + .7f, r), Round(start + 1.05f, r + 4)], closed: false);
            Shading.Contour(canvas, arc, Colours.Mix(colour.Dim(.5f), Colours.Ink, .5f).Fade(alpha), 8);
            Shading.Contour(canvas, arc, colour.Lit(.5f).Fade(alpha), 4);
        }
    }

    void Spiral()
    {
        for (var i = 0; i < amount; i++)
        {
            float way = (i + .5f) / amount, angle = way * 9 + t * 9, r = 16 + 46 * way, y = 50 - way * 110 * grown, size = (3 + 4.5f * way) * alpha;
            if (size > 1) Solid(Curves.Oval(Cos(angle) * r, y + Sin(angle) * r * .3f, size * 1.4f, size), alpha, 3);
        }
    }

    void Falling(bool leaves)
    {
        for (var i = 0; i < amount; i++)
        {
            float phase = (t + i * .382f) % 1, x = -64 + i * 53 % 128 + Sin(phase * 7 + i) * 10, y = -80 + 136 * phase, size = 4 + i % 3 * 1.6f, show = Sin(phase * PI) * alpha;
            if (leaves) Solid(Curves.Blob([At(x - size * 1.8f, y, true), At(x, y - size), At(x + size * 1.8f, y + size * .6f, true), At(x, y + size)]), show, 3.4f);
            else Solid(Curves.Oval(x, y, size, size), show, 3);
        }
    }

    void Roots()
    {
        var grow = Math.Min(1, grown * 1.3f);
        for (var i = 0; i < amount; i++)
        {
            float x = (i - (amount - 1) / 2f) * 20, lean = -x * .5f;
            Solid(Curves.Tube([At(x * 1.5f, 62), At(x * 1.6f, 62 - 34 * grow), At(x + lean * grow, 62 - 76 * grow), At(x + lean * 2 * grow, 62 - (88 + i % 2 * 22) * grow)], 13, 8, 2), alpha);
        }
    }

    void Prison()
    {
        var grow = Math.Min(1, grown * 1.6f);
        using var block = Curves.Blob([At(-44, 62, true), At(-48, 62 - 96 * grow, true), At(-10, 62 - 124 * grow, true), At(46, 62 - 100 * grow, true), At(44, 62, true), At(0, 72, true)]);
        using (var fill = Brush.Vertical(block.TightBounds, SKColors.White.Fade(.75f * alpha), colour.Fade(.5f * alpha), colour.Fade(.72f * alpha))) canvas.DrawPath(block, fill);
        Shading.Contour(canvas, block, Colours.Mix(colour.Dim(.5f), Colours.Ink, .4f).Fade(alpha), 4.5f);
        using var edge = Curves.Blob([At(-48, 62 - 96 * grow, true), At(-4, 62 - 84 * grow, true), At(46, 62 - 100 * grow, true)], closed: false);
        Shading.Contour(canvas, edge, SKColors.White.Fade(.9f * alpha), 4);
    }

    /// <summary>A crescent that is drawn from above to below and then eaten from its start.</summary>
    void Slash(float x, float size)
    {
        float from = -2.1f + Math.Max(0, t - .3f) * 3.8f, to = -2.1f + Math.Min(1, t * 2.8f) * 3.3f;
        if (to - from < .12f) return;
        var points = new List<Knot>();
        for (var i = 0; i <= 7; i++) points.Add(Edge(from + (to - from) * i / 7, 72, x, size, i is 0 or 7));
        for (var i = 6; i >= 1; i--) points.Add(Edge(from + (to - from) * i / 7, 72 - 24 * Sin(PI * i / 7), x, size, false));
        Solid(Curves.Blob(points), t < .75f ? 1 : alpha);
    }

    static Knot Edge(float angle, float distance, float x, float size, bool corner) => At(x - 12 + Cos(angle) * distance * size, Sin(angle) * distance, corner);

    void Jaws()
    {
        var gap = 52 * Math.Max(0, 1 - t * 2.4f);
        for (var side = -1; side <= 1; side += 2)
            for (var i = 0; i < 5; i++)
            {
                float x = (i - 2) * 20, root = side * (gap + 34 - Abs(i - 2) * 4);
                Solid(Curves.Blob([At(x - 9, root, true), At(x, root - side * 34, true), At(x + 9, root, true)]), alpha);
            }
    }

    void Rise()
    {
        for (var i = 0; i < amount; i++)
        {
            float phase = amount == 1 ? t : (t * .8f + i * .382f) % 1, x = amount == 1 ? 0 : i * .7549f % 1 * 108 - 54;
            Show(x, 50 - phase * 118, amount == 1 ? 58 : 32 + i % 3 * 7, Sin(phase * PI) * alpha);
        }
    }

    void Orbit()
    {
        for (var i = 0; i < amount; i++)
        {
            var angle = (i / (float)amount + t) * 2 * PI;
            Show(Cos(angle) * 58, Sin(angle) * 17, 38 + 10 * Sin(angle), .75f + .25f * Sin(angle), t * 90);
        }
    }

    void Target()
    {
        canvas.Save();
        canvas.RotateDegrees(t * 90);
        var r = 56 + 8 * Sin(t * 2 * PI);
        foreach (var (width, c) in new[] { (11f, Colours.Mix(colour.Dim(.5f), Colours.Ink, .5f)), (6f, colour) })
        {
            using (var ring = Curves.Oval(0, 0, r, r)) Shading.Contour(canvas, ring, c, width);
            for (var i = 0; i < 4; i++) using (var hair = Curves.Blob([Round(i * PI / 2, r - 18), Round(i * PI / 2, r + 20)], closed: false)) Shading.Contour(canvas, hair, c, width);
        }
        canvas.Restore();
    }

    /// <summary>The thing points right, with a tapering trail behind it; amount 1 makes it spin.</summary>
    void Fly()
    {
        for (var i = 3; i >= 0; i--)
        {
            using var trail = Curves.Tube([At(-92 + i * 6, Sin(t * 12 + i) * 4), At(-30, 0)], 1, 6, 14 - i * 2);
            using var paint = Brush.Plain(colour.Lit(i * .12f).Fade(.16f + .06f * i));
            canvas.DrawPath(trail, paint);
        }
        var picture = Things.Picture(thing).Bounds(0);
        var upright = picture.Height > picture.Width * 1.3f && amount == 0;
        Show(20, 0, 108, 1, amount > 0 ? t * 360 : upright ? picture.Height > picture.Width * 2.2f ? 45 : 90 : 0);
    }
}
