using static System.MathF;

namespace Hexbanner.Studio;

/// <summary>Layers of light around the target: rings, rays and arcs.</summary>
internal sealed partial class Layer
{
    private void Wave()
    {
        var reach = 20 + 70 * grown;
        for (var side = -1; side <= 1; side += 2)
            Solid(Curves.Blob(
            [
                At(side * reach * .5f, 60), At(side * reach, 52 - 46 * (1 - t), true), At(side * reach * .96f, 60),
                At(side * reach * .7f, 66),
            ]), alpha);
    }

    private void Rings()
    {
        float rx = 24 + 58 * grown, ry = rx * .36f;
        using var ring = Curves.Oval(0, 54, rx, ry);
        Shading.Contour(canvas, ring, Colours.Mix(colour.Dim(.5f), Colours.Ink, .5f).Fade(alpha), 11 * (1 - t * .5f));
        Shading.Contour(canvas, ring, colour.Fade(alpha), 7 * (1 - t * .5f));
        Shading.Contour(canvas, ring, colour.Lit(.8f).Fade(alpha), 2.4f);
    }

    private void Dome()
    {
        var alpha = lasts ? .62f + .16f * Sin(t * Tau) : this.alpha;
        using var dome = Curves.Oval(0, 4, 40 + 18 * grown, 52 + 16 * grown);
        using (var fill = Brush.Radial(new(0, 0), 74, colour.Fade(0), colour.Fade(.1f * alpha), colour.Fade(.6f * alpha)))
            canvas.DrawPath(dome, fill);
        Shading.Contour(canvas, dome, Colours.Mix(colour.Dim(.5f), Colours.Ink, .4f).Fade(alpha), 9);
        Shading.Contour(canvas, dome, colour.Fade(alpha), 5.5f);
        using var shine = Curves.Blob([At(-30, -26), At(-16, -44), At(4, -50)], closed: false);
        Shading.Contour(canvas, shine, SKColors.White.Fade(.9f * alpha), 5);
    }

    private void MagicCircle()
    {
        canvas.Save();
        canvas.Translate(0, 54);
        canvas.Scale(1, .38f);
        canvas.RotateDegrees(t * 90);
        using (var glow = Brush.Radial(default, 82, colour.Fade(.5f * alpha), colour.Fade(.25f * alpha), colour.Fade(0)))
            canvas.DrawCircle(0, 0, 82, glow);
        var radius = 66 * Math.Min(1, grown * 1.5f);
        foreach (var (r, width) in new[] { (radius, 5f), (radius * .72f, 3.4f) })
            using (var ring = Curves.Oval(0, 0, r, r))
                Shading.Contour(canvas, ring, colour.Lit(.35f).Fade(alpha), width);
        for (var k = 0; k < 2; k++)
        {
            using var triangle = Curves.Blob(
                [Round(k * PI, radius, true), Round(k * PI + 2.094f, radius, true), Round(k * PI + 4.189f, radius, true)]);
            Shading.Contour(canvas, triangle, colour.Lit(.35f).Fade(alpha), 3.4f);
        }
        canvas.Restore();
    }

    private void Beam()
    {
        var half = 34 * Sin(Math.Min(1, t * 1.1f) * PI);
        if (half < 1)
            return;
        foreach (var (width, strength) in new[] { (1f, .45f), (.6f, .6f), (.25f, .9f) })
        {
            using var paint = Brush.Vertical(
                new SKRect(0, -100, 0, 62), colour.Lit(.5f).Fade(0), colour.Lit(.5f).Fade(strength * .6f),
                colour.Lit(.6f).Fade(strength));
            using var beam = Curves.Blob(
            [
                At(-half * width, -100, true), At(half * width, -100, true), At(half * width, 54), At(0, 62),
                At(-half * width, 54),
            ]);
            canvas.DrawPath(beam, paint);
        }
    }

    private void Rays()
    {
        using var paint = Brush.Radial(
            default, 100 * grown, colour.Lit(.6f).Fade(.9f * alpha), colour.Fade(.5f * alpha), colour.Fade(0));
        for (var i = 0; i < 12; i++)
        {
            var angle = i * PI / 6 + t * .6f;
            using var ray = Curves.Blob(
                [At(0, 0, true), Round(angle, 100 * grown, true), Round(angle + .22f, 100 * grown, true)]);
            canvas.DrawPath(ray, paint);
        }
    }

    private void Bolts()
    {
        if (t > .75f)
            return;
        for (var k = 0; k < amount; k++)
        {
            float x = (k - (amount - 1) / 2f) * 38, jitter = (int)(t * 12 + k) % 2 * 10 - 5;
            Solid(Curves.Blob(
            [
                At(x + 10 + jitter, -98, true), At(x + 26 + jitter, -98, true), At(x + 12, -44, true),
                At(x + 28, -48, true), At(x - 2, 54, true), At(x + 4, -16, true), At(x - 12, -12, true),
            ]), k == 0 ? alpha : alpha * .8f);
        }
    }

    private void Arcs()
    {
        for (var i = 0; i < amount; i++)
        {
            float start = i * 2 * PI / amount + t * 5, r = 34 + i * 12 + 20 * grown;
            using var arc = Curves.Blob(
            [
                Round(start, r), Round(start + .35f, r + (int)(t * 20) % 3 * 4 - 4), Round(start + .7f, r),
                Round(start + 1.05f, r + 4),
            ], closed: false);
            Shading.Contour(canvas, arc, Colours.Mix(colour.Dim(.5f), Colours.Ink, .5f).Fade(alpha), 8);
            Shading.Contour(canvas, arc, colour.Lit(.5f).Fade(alpha), 4);
        }
    }

    private void Spiral()
    {
        for (var i = 0; i < amount; i++)
        {
            float way = (i + .5f) / amount, angle = way * 9 + t * 9, r = 16 + 46 * way, y = 50 - way * 110 * grown,
                size = (3 + 4.5f * way) * alpha;
            if (size > 1)
                Solid(Curves.Oval(Cos(angle) * r, y + Sin(angle) * r * .3f, size * 1.4f, size), alpha, 3);
        }
    }

    private void Target()
    {
        canvas.Save();
        canvas.RotateDegrees(t * 90);
        var r = 56 + 8 * Sin(t * 2 * PI);
        foreach (var (width, c) in new[] { (11f, Colours.Mix(colour.Dim(.5f), Colours.Ink, .5f)), (6f, colour) })
        {
            using (var ring = Curves.Oval(0, 0, r, r))
                Shading.Contour(canvas, ring, c, width);
            for (var i = 0; i < 4; i++)
                using (var hair = Curves.Blob([Round(i * PI / 2, r - 18), Round(i * PI / 2, r + 20)], closed: false))
                    Shading.Contour(canvas, hair, c, width);
        }
        canvas.Restore();
    }
}
