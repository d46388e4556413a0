namespace Hexbanner.Studio;

/// <summary>The looping animations of the city.</summary>
public static class CityLife
{
    private const int Frames = 12;

    public static readonly Animation[] All =
    [
        Loop("smoke", 14, new(-60, -98, 22, 8), Smoke),
        Loop("flag_red", 12, new(-36, -6, 3, 22), (canvas, t) => Flag(canvas, t, "#D9493A")),
        Loop("flag_blue", 12, new(-36, -6, 3, 22), (canvas, t) => Flag(canvas, t, "#3F7FD0")),
        Loop("flag_gold", 12, new(-36, -6, 3, 22), (canvas, t) => Flag(canvas, t, "#F4BC3E")),
        Loop("sails", 10, new(-54, -54, 54, 54), Sails),
        Loop("bird", 16, new(-14, -10, 14, 10), Bird),
        Loop("ripple", 8, new(-30, -10, 30, 10), Ripple),
        Loop("glints", 7, new(-60, -14, 60, 14), Glints),
        Loop("fountain", 14, new(-46, -14, 46, 42), Fountain),
        Loop("wake", 6, new(-92, -10, 92, 34), Wake),
        Loop("sparks", 12, new(-22, -44, 22, 6), (canvas, t) => Sparks(canvas, t, "#FFC24A")),
        Loop("magic", 7, new(-22, -44, 22, 6), (canvas, t) => Sparks(canvas, t, "#9FF4FF")),
    ];

    public static string Checked(string name) =>
        All.Any(a => a.Name == name) ? name : throw RecipeError.Unknown("sprite", name, All.Select(a => a.Name));

    private static Animation Loop(string name, float fps, SKRectI area, Action<SKCanvas, float> paint) => new(
        name,
        [
            .. Enumerable.Range(0, Frames).Select(i => new Sprite(
                name, area.Width, area.Height, canvas => Kit.At(canvas, -area.Left, -area.Top, 1, () => paint(canvas, i / (float)Frames)))
            {
                Pivot = new(-area.Left, -area.Top),
            }),
        ],
        fps, Loop: true);

    private static void Smoke(SKCanvas canvas, float time)
    {
        const int puffs = 9;
        for (var i = puffs - 1; i >= 0; i--)
        {
            var age = (i + time) / puffs;
            float x = -34 * age * age + MathF.Sin(age * 9) * 5, y = -74 * age, r = 5 + 13 * age;
            var alpha = Math.Min(age * 12, 1) * (1 - age);
            using SKPath puff = Curves.Oval(x, y, r * 1.15f, r), lit = Curves.Oval(x + r * .25f, y - r * .25f, r * .8f, r * .7f);
            canvas.FillPath(puff, Colours.Hex("#CFC6D8").Fade(alpha * .9f), .8f);
            canvas.FillPath(lit, Colours.Cream.Fade(alpha * .9f), .8f);
        }
    }

    private static void Flag(SKCanvas canvas, float time, string colour)
    {
        SKPoint At(float along, float down) =>
            new(-along * 31, 7 + (down - .5f) * 14 * (1 - along * .85f) + MathF.Sin(along * 7 - time * MathF.Tau) * 3.4f * along + along * 3);
        var steps = Enumerable.Range(0, 13).Select(i => i / 12f).ToList();
        using var cloth = Curves.Build(path => path.AddPoly([.. steps.Select(t => At(t, 0)), .. steps.Select(t => At(1 - t, 1))]));
        using var folds = Brush.Horizontal(
            cloth.Bounds, [.. steps.Select(t => Colours.Hex(colour).In(MathF.Cos((1 - t) * 7 - time * MathF.Tau) * .6f + .2f))]);
        Shading.Contour(canvas, cloth, Colours.Hex(colour).Line(), 2.4f);
        canvas.DrawPath(cloth, folds);
    }

    private static void Sails(SKCanvas canvas, float time)
    {
        canvas.RotateDegrees(20 + time * 90);
        Model.PaintScenery(canvas, Model.Detail("sails", new Recipe("sails detail")), 1);
    }

    private static void Bird(SKCanvas canvas, float time)
    {
        var beat = MathF.Sin(time * MathF.Tau) * 5;
        float tip = -beat, middle = -beat / 2;
        using var wings = Curves.Blob($"-12,{tip}* -5,{middle - 3} 0,0* 5,{middle - 3} 12,{tip}* 5,{middle} 0,3* -5,{middle}");
        Shading.Contour(canvas, wings, Daylight.Shadow.Fade(.35f), 1);
        canvas.FillPath(wings, SKColors.White);
    }

    private static void Ripple(SKCanvas canvas, float time)
    {
        foreach (var age in new[] { time / 2, time / 2 + .5f })
        {
            using var ring = Curves.Oval(0, 0, 6 + age * 22, 1.5f + age * 6);
            Shading.Contour(canvas, ring, Colours.Cream.Fade(MathF.Sin(age * MathF.PI) * .6f), 1.1f);
        }
    }

    private static void Fountain(SKCanvas canvas, float time)
    {
        foreach (var (start, reach, fall) in new[] { (-19, -17, 27), (19, 17, 27), (-9, -11, 33), (9, 11, 33) })
        {
            using var jet = Curves.Blob($"{start},0 {start + reach * .6f},{fall * .15f} {start + reach},{fall}", closed: false);
            using var drops = Shading.Stroke(SKColors.White, 1.3f);
            using var splash = Curves.Oval(start + reach, fall, 3 + time * 5, 1 + time * 1.8f);
            drops.PathEffect = SKPathEffect.CreateDash([4, 6], -time * 10);
            Shading.Contour(canvas, jet, Colours.Hex("#8FDCF0").Fade(.85f), 3);
            Shading.Contour(canvas, splash, SKColors.White.Fade(1 - time), 1.2f);
            canvas.DrawPath(jet, drops);
        }
    }

    private static void Glints(SKCanvas canvas, float time)
    {
        for (var i = 0; i < 9; i++)
        {
            var age = (time + i * .37f) % 1;
            using var glint = Curves.Oval(MathF.Sin(i * 2.4f) * 42 - age * 6, i * 2.6f - 10, MathF.Sin(age * MathF.PI) * 9, .9f);
            canvas.FillPath(glint, Colours.Cream.Fade(.85f));
        }
    }

    /// <summary>The reflection of a ship, and the foam at its waterline.</summary>
    private static void Wake(SKCanvas canvas, float time)
    {
        for (var i = 0; i < 7; i++)
        {
            using var band = Curves.Oval(MathF.Sin(time * MathF.Tau + i * 1.7f) * 4 - 3, 3 + i * 4, 66 - i * 6, 2.6f);
            canvas.FillPath(band, Colours.Hex("#2A3A62").Fade(.5f - i * .06f));
        }
        for (var x = -66; x <= 56; x += 7)
        {
            using var foam = Curves.Oval(x, 3 - x * x * .0011f + MathF.Sin(time * MathF.Tau + x * .2f), 7, 1.9f);
            canvas.FillPath(foam, Colours.Hex("#DDF4F0"));
        }
    }

    private static void Sparks(SKCanvas canvas, float time, string colour)
    {
        for (var i = 0; i < 8; i++)
        {
            var age = (time + i / 8f) % 1;
            float x = MathF.Sin(i * 2.4f) * (6 + age * 11), y = -age * 36, r = MathF.Sin(age * MathF.PI) * 3.6f, w = r * .28f;
            using var star = Curves.Build(path => path.AddPoly(
            [
                new(x, y - r), new(x + w, y - w), new(x + r, y), new(x + w, y + w),
                new(x, y + r), new(x - w, y + w), new(x - r, y), new(x - w, y - w),
            ]));
            canvas.FillPath(star, Colours.Hex(colour), 1.5f);
            canvas.FillPath(star, Colours.Hex(colour).Lit(.5f));
        }
    }
}
