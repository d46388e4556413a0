using static System.MathF;

namespace Hexbanner.Studio;

/// <summary>
/// One layer of an effect at one moment. Light is soft and has no edge; solid shapes have a contour in their own dark colour, so that
/// they belong to the figures. Everything swells fast, holds, and is gone in the last part.
/// </summary>
/// <param name="lasts">It neither swells nor goes, and ends as it began.</param>
internal sealed partial class Layer(SKCanvas canvas, SKColor colour, int amount, string thing, float t, int seed, bool lasts)
{
    private static readonly string[] Kinds =
    [
        "flash", "burst", "star", "sparks", "smoke", "cloud", "flames", "jet", "shards", "stones", "drops",
        "wave", "ring", "dome", "circle", "beam", "rays",
        "bolt", "arcs", "spiral", "snow", "leaves", "roots", "prison", "slash", "claw", "jaws", "rise", "orbit", "target", "fly",
        "haze", "wrap", "sign", "wall", "spikes", "flake", "twister", "rain", "wings", "guard",
    ];

    private readonly Random random = new(seed);
    private readonly float grown = lasts ? 1 : 1 - (1 - t) * (1 - t);
    private readonly float alpha = lasts || t < .6f ? 1 : (1 - t) / .4f;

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
            case "claw":
                for (var i = 0; i < amount; i++)
                    Slash(-22 + i * 22, .62f); break;
            case "jaws": Jaws(); break;
            case "rise": Rise(); break;
            case "haze": Haze(); break;
            case "wrap": Show(0, 4, 150 + 4 * Sin(t * Tau), alpha); break;
            case "sign": Sign(); break;
            case "wall": Wall(); break;
            case "spikes": Spikes(); break;
            case "flake": Flake(); break;
            case "twister": Twister(); break;
            case "rain": Rain(); break;
            case "wings": Wings(); break;
            case "guard": Guard(); break;
            case "orbit": Orbit(); break;
            case "target": Target(); break;
            case "fly": Fly(); break;
            default: throw RecipeError.Unknown("layer", kind, Kinds);
        }
    }

    private void Light(float x, float y, float radius, float strength)
    {
        using var paint = Brush.Radial(
            new(x, y), radius, colour.Lit(.7f).Fade(strength * .9f), colour.Fade(strength * .5f), colour.Fade(0));
        canvas.DrawCircle(x, y, radius, paint);
    }

    private void Solid(SKPath path, float strength, float contour = 4.5f)
    {
        using var layer = new SKPaint { Color = SKColors.White.Fade(Math.Clamp(strength, 0, 1)) };
        canvas.SaveLayer(layer);
        Shading.Contour(canvas, path, Colours.Mix(colour.Dim(.55f), Colours.Ink, .5f), contour);
        var b = path.TightBounds;
        using (var fill = Brush.Radial(new(b.MidX, b.MidY), Math.Max(b.Width, b.Height) * .6f, colour.Lit(.8f), colour, colour.Dim(.18f)))
            canvas.DrawPath(path, fill);
        canvas.Restore();
        path.Dispose();
    }

    private void Show(float x, float y, float size, float strength, float turn = 0)
    {
        if (strength <= .02f || size < 5)
            return;
        using var layer = new SKPaint { Color = SKColors.White.Fade(strength) };
        canvas.SaveLayer(layer);
        canvas.Translate(x, y);
        canvas.RotateDegrees(turn);
        Things.Draw(canvas, thing, 0, 0, size);
        canvas.Restore();
    }

    private static Knot At(float x, float y, bool corner = false) => new(new SKPoint(x, y), corner);
    private static Knot Round(float angle, float distance, bool corner = false) =>
        At(Cos(angle) * distance, Sin(angle) * distance, corner);

    private void Burst()
    {
        var points = new List<Knot>();
        for (var i = 0; i < amount * 2; i++)
        {
            var tip = i % 2 == 0;
            points.Add(Round(i * PI / amount + grown * .4f, (tip ? 28 + 40 * grown : 17 + 20 * grown) * (.8f + random.NextSingle() * .4f), tip));
        }
        if (t < .8f)
            Solid(Curves.Blob(points), alpha);
    }

    private void Star()
    {
        var points = new List<Knot>();
        for (var i = 0; i < 8; i++)
            points.Add(Round(i * PI / 4 + t * .5f, i % 2 == 0 ? 24 + 46 * grown : 9 + 6 * grown, true));
        if (t < .85f)
            Solid(Curves.Blob(points), alpha);
    }

    private void Sparks()
    {
        for (var i = 0; i < amount; i++)
        {
            float angle = i * 2 * PI / amount + random.NextSingle(),
                reach = (26 + 60 * grown) * (.7f + random.NextSingle() * .5f), size = 7 * (1 - t);
            if (size > 1)
                Solid(Curves.Oval(Cos(angle) * reach, Sin(angle) * reach + 20 * t * t, size, size), alpha, 3);
        }
    }

    private void Puffs(bool solid)
    {
        for (var i = 0; i < amount; i++)
        {
            float angle = i * 2.4f, reach = (8 + 44 * grown) * (.5f + random.NextSingle() * .6f),
                size = (14 + 20 * grown) * (.7f + random.NextSingle() * .5f);
            float x = Cos(angle) * reach, y = Sin(angle) * reach * .5f + 16 - 34 * grown;
            using var puff = Curves.Oval(x, y, size, size * .86f);
            if (solid)
            {
                Solid(new SKPath(puff), alpha * .92f);
                continue;
            }
            using var soft = Brush.Radial(
                new(x - size * .2f, y - size * .3f), size, colour.Lit(.25f).Fade(.8f * alpha),
                colour.Fade(.55f * alpha), colour.Fade(0));
            canvas.DrawPath(puff, soft);
        }
    }

    private void Flames()
    {
        for (var i = 0; i < amount; i++)
        {
            float x = (i - (amount - 1) / 2f) * 100 / amount, flicker = Sin(t * 3 * Tau + i * 2.1f),
                h = (38 + 26 * Abs(Sin(i * 1.9f)) + 8 * flicker) * (lasts ? .75f : Sin(Math.Min(1, t * 1.15f) * PI));
            if (h < 6)
                continue;
            Tongue(x, 54, h, 12, flicker * 6, colour);
            Tongue(x + 1, 52, h * .55f, 6, flicker * 4, Colours.Hex("#FFE27A"));
        }
    }

    private void Tongue(float x, float foot, float height, float half, float bend, SKColor c)
    {
        using var path = Curves.Blob(
        [
            At(x - half, foot), At(x - half * .7f, foot - height * .5f), At(x + bend, foot - height, true),
            At(x + half * .8f, foot - height * .4f), At(x + half, foot), At(x, foot + half * .5f),
        ]);
        if (c == colour)
        {
            Solid(new SKPath(path), alpha, 4);
            return;
        }
        using var core = Brush.Plain(c.Fade(alpha));
        canvas.DrawPath(path, core);
    }

    private void Jet()
    {
        for (var i = amount - 1; i >= 0; i--)
        {
            var way = Math.Clamp(grown * 1.4f - i * .02f, 0, 1) * (i + 1) / amount;
            var size = 8 + 26 * way;
            Solid(Curves.Oval(-84 + 160 * way, Sin(i * 2 + t * 14) * 9 * way, size, size * .8f), alpha * .95f);
        }
    }

    private void Shards()
    {
        for (var i = 0; i < amount; i++)
        {
            float angle = -PI / 2 + (i - (amount - 1) / 2f) * .34f,
                length = (46 + random.Next(34)) * Math.Min(1, grown * 1.6f), x = Cos(angle), y = Sin(angle);
            Solid(Curves.Blob(
            [
                At(-y * 9 + x * 6, x * 9 + y * 6 + 44, true), At(x * length, y * length + 44, true),
                At(y * 9 + x * 6, -x * 9 + y * 6 + 44, true),
            ]), alpha);
        }
    }

    private void Thrown(bool drops)
    {
        for (var i = 0; i < amount; i++)
        {
            float angle = -PI * (.1f + .8f * random.NextSingle()), speed = 70 + random.Next(60),
                size = (4 + random.Next(7)) * (1 - t * .5f);
            float x = Cos(angle) * speed * t, y = Sin(angle) * speed * t * 1.3f + 110 * t * t + 10;
            Solid(drops ? Drop(x, y, size) : Curves.Blob(
            [
                At(x - size, y, true), At(x - size * .3f, y - size, true), At(x + size, y - size * .4f, true),
                At(x + size * .6f, y + size * .8f, true),
            ]), alpha, 3.4f);
        }
    }

    private static SKPath Drop(float x, float y, float size) =>
        Curves.Blob([At(x, y - size * 1.7f, true), At(x + size * .8f, y), At(x, y + size * .9f), At(x - size * .8f, y)]);
}
