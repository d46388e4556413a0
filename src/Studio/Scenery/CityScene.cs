namespace Hexbanner.Studio;

/// <summary>The land of the city without its buildings: two hills, a sandy road to every door, water along the bottom.</summary>
public static class CityScene
{
    private static readonly string[] Roads =
    [
        "640,330 638,400 560,450 420,470 250,472 120,552", "638,400 760,450 920,470 1060,490 1130,590",
        "568,446 590,520 520,580 404,584", "740,444 800,520 884,580", "590,520 700,540 800,520",
    ];

    private const float Zoom = Scenes.Width / 1280f;

    /// <summary>The ground before the door of each building, for 1280 x 720.</summary>
    private static readonly (string Name, float X, float Y, float Scale)[] Doors =
    [
        ("castle", 640, 340, 1), ("library", 476, 424, .98f), ("arena", 818, 424, .92f), ("tavern", 296, 448, 1.02f),
        ("clan", 1034, 452, .98f),
        ("forge", 150, 544, 1.06f), ("shop", 404, 574, 1.06f), ("tasks", 716, 520, .86f), ("camp", 884, 576, 1),
        ("gate", 1130, 590, 1.08f),
    ];

    public static float SizeOf(string building) =>
        Doors.FirstOrDefault(d => d.Name == building) is { Scale: > 0 } door ? door.Scale * Zoom : Zoom;

    /// <summary>Where the game puts the buildings: units from the middle of the picture, y upwards.</summary>
    public static Dictionary<string, float[]> Places =>
        Doors.ToDictionary(
            d => d.Name,
            d => new[] { MathF.Round(d.X * Zoom - Scenes.Width / 2f), MathF.Round(Scenes.Height / 2f - d.Y * Zoom) });

    public static void Paint(SKCanvas canvas)
    {
        canvas.Save();
        canvas.Scale(Scenes.Width / 1280f, Scenes.Height / 720f);
        var ground = new Backdrop("valley", 1280, 720, 250, 9);
        ground.Paint(canvas, framed: false);
        Hill(canvas, "380,330 470,258 640,236 820,254 920,330 1000,420 640,440 300,420", 0);
        Hill(canvas, "-60,420 60,350 260,336 420,380 640,402 860,378 1040,330 1220,346 1340,420 1340,760 -60,760", .06f);
        ground.Strew(canvas, 350);
        Water(canvas);
        Road(canvas);
        foreach (var (prop, x, y, scale) in Plants)
            ground.Prop(canvas, prop, x, y, scale);
        ground.Vignette(canvas, .32f);
        canvas.Restore();
    }

    private static readonly (string, float, float, float)[] Plants =
    [
        ("tree", 392, 330, .72f), ("tree", 900, 326, .74f), ("bush", 446, 352, .8f), ("bush", 850, 350, .8f),
        ("tree", 24, 420, 1), ("tree", 1250, 420, 1),
        ("bush", 560, 556, .8f), ("tree", 1000, 410, .6f), ("bush", 480, 540, .8f), ("rock", 980, 636, .7f),
        ("bush", 330, 400, .8f), ("tree", 30, 640, .9f),
    ];

    private static void Hill(SKCanvas canvas, string points, float lit)
    {
        using var hill = Curves.Blob(points);
        var b = hill.TightBounds;
        using (var paint = Brush.Vertical(new SKRect(0, b.Top, 1, b.Top + 200), Colours.Hex("#B5CB72").Lit(lit), Colours.Hex("#7FA352")))
            canvas.DrawPath(hill, paint);
        canvas.Save();
        canvas.ClipPath(hill, SKClipOperation.Intersect, true);
        using var edge = Brush.Plain(Colours.Hex("#E9F0A8").Fade(.5f));
        Shading.Uncovered(canvas, hill, 0, 5, edge);
        canvas.Restore();
    }

    private static void Water(SKCanvas canvas)
    {
        using var water = Curves.Blob(
            "-40,690 160,676 380,694 560,660 700,600 820,606 960,660 1140,650 1340,664 1340,780 -40,780");
        Shading.Contour(canvas, water, Colours.Hex("#EBD9A4"), 14);
        using (var paint = Brush.Vertical(new SKRect(0, 560, 1, 720), Colours.Hex("#79C7DC"), Colours.Hex("#2F7FAE")))
            canvas.DrawPath(water, paint);
        using var foam = Shading.Stroke(SKColors.White.Fade(.7f), 2.6f);
        canvas.DrawPath(water, foam);
        var random = new Random(2);
        for (var i = 0; i < 26; i++)
        {
            float x = random.Next(1280), y = 676 + random.Next(44);
            if (water.Contains(x, y) && water.Contains(x + 30, y))
                canvas.DrawLine(x, y, x + 14 + random.Next(20), y, foam);
        }
    }

    /// <summary>All edges, then all fillings, then all lights: so junctions close. Roads are wider near the viewer.</summary>
    private static void Road(SKCanvas canvas)
    {
        var sand = Colours.Hex("#D9BE8A");
        foreach (var (more, colour, blur) in new[] { (5f, Colours.Hex("#7C8C4C").Fade(.8f), 1.5f), (0f, sand, .6f), (-9f, sand.Lit(.35f), 2.5f) })
            foreach (var points in Roads)
            {
                var knots = Curves.Knots(points);
                using var road = Curves.Tube(
                    knots, Width(knots[0]) + more, Width(knots[knots.Count / 2]) + more, Width(knots[^1]) + more);
                using var paint = Brush.Blurred(colour, blur);
                canvas.DrawPath(road, paint);
            }
        Pebbles(canvas);
    }

    private static float Width(Knot at) => 12 + (at.At.Y - 330) * .055f;

    private static void Pebbles(SKCanvas canvas)
    {
        var random = new Random(6);
        using var stone = Brush.Plain(Colours.Hex("#A88A5C").Fade(.6f));
        foreach (var knot in Roads.SelectMany(Curves.Knots))
            for (var i = 0; i < 7; i++)
                canvas.DrawOval(
                    knot.At.X + random.Next(-40, 41), knot.At.Y + random.Next(-5, 6), 1.5f + random.NextSingle() * 2,
                    1.2f, stone);
    }
}
