using static System.MathF;

namespace Hexbanner.Studio;

/// <summary>Layers that hit, grow, fall or fly.</summary>
internal sealed partial class Layer
{
    private void Falling(bool leaves)
    {
        for (var i = 0; i < amount; i++)
        {
            float phase = (t + i * .382f) % 1, x = -64 + i * 53 % 128 + Sin(phase * 7 + i) * 10, y = -80 + 136 * phase,
                size = 4 + i % 3 * 1.6f, show = Sin(phase * PI) * alpha;
            if (leaves)
                Solid(Curves.Blob(
                [
                    At(x - size * 1.8f, y, true), At(x, y - size), At(x + size * 1.8f, y + size * .6f, true),
                    At(x, y + size),
                ]), show, 3.4f);
            else
                Solid(Curves.Oval(x, y, size, size), show, 3);
        }
    }

    private void Roots()
    {
        // Lasting effects leave the face visible.
        var grow = lasts ? .62f + .02f * Sin(t * Tau) : Math.Min(1, grown * 1.3f);
        for (var i = 0; i < amount; i++)
        {
            float x = (i - (amount - 1) / 2f) * 20, lean = -x * .5f;
            Solid(Curves.Tube(
            [
                At(x * 1.5f, 62), At(x * 1.6f, 62 - 34 * grow), At(x + lean * grow, 62 - 76 * grow),
                At(x + lean * 2 * grow, 62 - (88 + i % 2 * 22) * grow),
            ], 13, 8, 2), alpha);
        }
    }

    private void Prison()
    {
        var (grow, alpha) = lasts ? (.72f, .85f) : (Math.Min(1, grown * 1.6f), this.alpha);
        using var block = Curves.Blob(
        [
            At(-44, 62, true), At(-48, 62 - 96 * grow, true), At(-10, 62 - 124 * grow, true),
            At(46, 62 - 100 * grow, true), At(44, 62, true), At(0, 72, true),
        ]);
        using (var fill = Brush.Vertical(block.TightBounds, SKColors.White.Fade(.75f * alpha), colour.Fade(.5f * alpha), colour.Fade(.72f * alpha)))
            canvas.DrawPath(block, fill);
        Shading.Contour(canvas, block, Colours.Mix(colour.Dim(.5f), Colours.Ink, .4f).Fade(alpha), 4.5f);
        using var edge = Curves.Blob(
            [At(-48, 62 - 96 * grow, true), At(-4, 62 - 84 * grow, true), At(46, 62 - 100 * grow, true)], closed: false);
        Shading.Contour(canvas, edge, SKColors.White.Fade(.9f * alpha), 4);
    }

    /// <summary>A crescent that is drawn from top to bottom and then disappears from its start.</summary>
    private void Slash(float x, float size)
    {
        float from = -2.1f + Math.Max(0, t - .3f) * 3.8f, to = -2.1f + Math.Min(1, t * 2.8f) * 3.3f;
        if (to - from < .12f)
            return;
        var points = new List<Knot>();
        for (var i = 0; i <= 7; i++)
            points.Add(Edge(from + (to - from) * i / 7, 72, x, size, i is 0 or 7));
        for (var i = 6; i >= 1; i--)
            points.Add(Edge(from + (to - from) * i / 7, 72 - 24 * Sin(PI * i / 7), x, size, false));
        Solid(Curves.Blob(points), t < .75f ? 1 : alpha);
    }

    private static Knot Edge(float angle, float distance, float x, float size, bool corner) =>
        At(x - 12 + Cos(angle) * distance * size, Sin(angle) * distance, corner);

    private void Jaws()
    {
        var gap = 52 * Math.Max(0, 1 - t * 2.4f);
        for (var side = -1; side <= 1; side += 2)
            for (var i = 0; i < 5; i++)
            {
                float x = (i - 2) * 20, root = side * (gap + 34 - Abs(i - 2) * 4);
                Solid(Curves.Blob([At(x - 9, root, true), At(x, root - side * 34, true), At(x + 9, root, true)]), alpha);
            }
    }

    private void Rise()
    {
        for (var i = 0; i < amount; i++)
        {
            float phase = amount == 1 ? t : (t * (lasts ? 1 : .8f) + i * .382f) % 1, x = amount == 1 ? 0 : i * .7549f % 1 * 108 - 54;
            // Multiple lasting items are smaller, so that they don't cover the face.
            Show(x, 50 - phase * 118, amount == 1 ? 58 : (32 + i % 3 * 7) * (lasts && amount > 3 ? .68f : 1), Sin(phase * PI) * alpha);
        }
    }

    /// <summary>A single symbol that pops up above the head and stays for a while.</summary>
    private void Sign() =>
        Show(0, -34 - 22 * grown, 76 * Math.Min(1, t * 6) + 12 * Sin(Math.Min(1, t * 3) * PI), alpha, 8 * Sin(t * 14) * (1 - t));

    /// <summary>Soft clouds that circle around the head.</summary>
    private void Haze()
    {
        for (var i = 0; i < amount; i++)
        {
            var angle = (i + t) / amount * Tau;
            var middle = new SKPoint(Cos(angle) * 46, Sin(angle) * 14);
            using var soft = Brush.Radial(middle, 34, colour.Lit(.2f).Fade(.85f * alpha), colour.Fade(.6f * alpha), colour.Fade(0));
            canvas.DrawCircle(middle, 34, soft);
        }
    }

    private void Orbit()
    {
        for (var i = 0; i < amount; i++)
        {
            var angle = (i / (float)amount + t) * 2 * PI;
            Show(Cos(angle) * 58, Sin(angle) * 17, 38 + 10 * Sin(angle), .75f + .25f * Sin(angle), t * 90);
        }
    }

    /// <summary>An object that points to the right, with a tapering trail; with amount 1 it rotates.</summary>
    private void Fly()
    {
        for (var i = 3; i >= 0; i--)
        {
            using var trail = Curves.Tube([At(-92 + i * 6, Sin(t * 12 + i) * 4), At(-30, 0)], 1, 6, 14 - i * 2);
            using var paint = Brush.Plain(colour.Lit(i * .12f).Fade(.26f + .08f * i));
            canvas.DrawPath(trail, paint);
        }
        var picture = Things.Picture(thing).Bounds(0);
        var upright = picture.Height > picture.Width * 1.3f && amount == 0;
        Show(20, 0, 108, 1, amount > 0 ? t * 360 : upright ? picture.Height > picture.Width * 2.2f ? 45 : 90 : 0);
    }
}
