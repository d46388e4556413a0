using static System.MathF;

namespace Hexbanner.Studio;

/// <summary>Layers of heroes' spells, which cover the neighbouring tiles too.</summary>
internal sealed partial class Layer
{
    private const float Ground = 54, HalfWidth = 116, HalfDepth = 34;

    /// <summary>Positions around the target, starting with those behind it.</summary>
    private IEnumerable<(float x, float y, int index)> Around(float width = HalfWidth, float depth = HalfDepth) =>
        Enumerable.Range(0, amount)
            .Select(i => (angle: (i + .5f) * Tau / amount, i))
            .Select(p => (x: Cos(p.angle) * width, y: Ground + Sin(p.angle) * depth, p.i))
            .OrderBy(p => p.y);

    /// <summary>A ring of fire.</summary>
    private void Wall()
    {
        foreach (var (x, y, i) in Around())
        {
            float flicker = Sin(t * 4 * Tau + i * 2.1f),
                height = (62 + 30 * Abs(Sin(i * 1.9f)) + 9 * flicker) * Sin(Math.Min(1, t * 1.2f) * PI);
            if (height < 6)
                continue;
            Tongue(x, y, height, 20, flicker * 9, colour);
            Tongue(x + 1, y - 2, height * .55f, 10, flicker * 6, Colours.Hex("#FFE27A"));
        }
    }

    /// <summary>Spikes that rise from the ground one after the other and lean outwards.</summary>
    private void Spikes()
    {
        foreach (var (x, y, i) in Around(88, 26))
        {
            var height = (62 + i * 37 % 46) * Math.Clamp(t * 6 - i * .16f, 0, 1);
            if (height < 6)
                continue;
            var lean = x * .3f;
            Solid(Curves.Blob(
            [
                At(x - 15, y, true), At(x - 11 + lean * .5f, y - height * .55f, true), At(x + lean, y - height, true),
                At(x + 12 + lean * .5f, y - height * .5f, true), At(x + 15, y, true), At(x, y + 6),
            ]), alpha);
        }
    }

    /// <summary>A snow crystal on the ground.</summary>
    private void Flake()
    {
        canvas.Save();
        canvas.Translate(0, Ground);
        canvas.Scale(1, .4f);
        canvas.RotateDegrees(30 * grown);
        var reach = 118 * Math.Min(1, grown * 1.5f);
        foreach (var (width, c) in new[] { (13f, Colours.Mix(colour.Dim(.5f), Colours.Ink, .4f)), (7f, colour.Lit(.6f)) })
            for (var i = 0; i < 6; i++)
            {
                canvas.RotateDegrees(60);
                foreach (var (from, to, side) in new[] { (0f, 1f, 0f), (.45f, .68f, .24f), (.45f, .68f, -.24f), (.72f, .9f, .16f), (.72f, .9f, -.16f) })
                    using (var branch = Curves.Blob([At(reach * from, 0), At(reach * to, reach * side)], closed: false))
                        Shading.Contour(canvas, branch, c.Fade(alpha), width);
            }
        canvas.Restore();
    }

    /// <summary>A swaying tornado.</summary>
    private void Twister()
    {
        const int Rings = 9;
        for (var i = Rings - 1; i >= 0; i--)
        {
            float way = i / (Rings - 1f), width = (12 + 74 * way * way + 10 * way) * Math.Min(1, grown * 1.6f),
                x = Sin(t * 9 + way * 4) * 15 * way, start = t * 16 + i * 1.3f;
            using var band = Curves.Blob(
                [.. Enumerable.Range(0, 9).Select(k => start + k * .55f)
                    .Select(a => At(x + Cos(a) * width, Ground - way * 150 * Math.Min(1, grown * 1.4f) + Sin(a) * width * .26f))], closed: false);
            Shading.Contour(canvas, band, Colours.Mix(colour.Dim(.5f), Colours.Ink, .4f).Fade(alpha * .8f), 11);
            Shading.Contour(canvas, band, colour.Lit(.3f + .4f * way).Fade(alpha), 6.5f);
        }
    }

    /// <summary>Rain on the whole area.</summary>
    private void Rain()
    {
        for (var i = 0; i < amount; i++)
        {
            float phase = (t * 2.2f + i * .382f) % 1, x = i * .7549f % 1 * 236 - 118, foot = Ground + i % 5 * 11 - 24,
                y = foot - 190 * (1 - phase);
            Solid(Curves.Tube([At(x + 9, y - 34), At(x, y)], 1, 3, 5), phase > .92f ? 0 : alpha, 3);
            if (phase > .8f)
                using (var splash = Curves.Oval(x, foot, 70 * (phase - .8f), 24 * (phase - .8f)))
                    Shading.Contour(canvas, splash, colour.Lit(.5f).Fade(alpha), 3);
        }
    }

    /// <summary>Two wings of light that open and beat once.</summary>
    private void Wings()
    {
        const int Feathers = 7;
        var spread = Math.Min(1, grown * 1.4f) * (1 - .12f * Sin(t * Tau));
        for (var side = -1; side <= 1; side += 2)
            for (var i = 0; i < Feathers; i++)
            {
                float angle = -.95f + i * .2f, length = (136 - i * 13) * spread, x = Cos(angle), y = Sin(angle);
                Solid(Curves.Blob(
                [
                    At(side * 10, -6 + i * 3, true), At(side * (10 + x * length * .6f - y * 12), -6 + y * length * .6f - x * 12),
                    At(side * (10 + x * length), -6 + y * length, true), At(side * (10 + x * length * .6f + y * 10), -6 + y * length * .6f + x * 12),
                ]), alpha, 4);
            }
    }

    /// <summary>Objects that rise in a ring around the target and stay.</summary>
    private void Guard()
    {
        foreach (var (x, y, i) in Around(98, 28))
        {
            var up = Math.Clamp(t * 5 - i * .25f, 0, 1);
            Show(x, y - 26 * up - 6 * Sin(up * PI), 56 * up, alpha);
        }
    }
}
