namespace Hexbanner.Studio;

/// <summary>The island of the campaign without its nodes: sea, beach, soft regions, a river, mountains and trees.</summary>
public static class MapScene
{
    private const string Coast = "70,420 60,300 130,190 250,140 380,96 540,116 660,84 820,70 980,96 1120,80 1330,60 1330,560 " +
        "1200,600 1100,570 1010,632 880,676 760,640 640,660 520,610 420,640 300,600 180,600 100,530";

    private static readonly (string Colour, string Points)[] Regions =
    [
        ("#7FA650", "60,420 80,240 260,150 420,210 430,360 280,450 120,470"),
        ("#E6EEF4", "700,40 790,150 770,196 850,206 900,246 980,226 1050,262 1120,226 1200,252 1300,226 1340,20"),
        ("#E8CD8C", "540,500 620,450 700,466 790,420 880,440 960,430 1030,500 1010,580 1050,660 760,700 600,660 590,570"),
        ("#8C7F92", "1040,300 1110,262 1200,286 1340,250 1340,660 1160,640 1090,560 1108,490 1050,430 1076,370"),
    ];

    /// <summary>Kind, area (x, y, width, height), number, arena whose colours it has.</summary>
    private static readonly (string Prop, SKRect Area, int Count, string Arena, float Size)[] Woods =
    [
        ("tree", SKRect.Create(100, 200, 320, 240), 38, "meadow", .32f),
        ("pine", SKRect.Create(780, 200, 420, 60), 14, "snow", .32f),
        ("cactus", SKRect.Create(620, 490, 360, 130), 8, "desert", .42f),
        ("rock", SKRect.Create(600, 480, 380, 140), 7, "desert", .4f),
        ("dead", SKRect.Create(1100, 340, 160, 200), 12, "grave", .4f),
    ];

    public static void Paint(SKCanvas canvas)
    {
        canvas.Save();
        canvas.Scale(Scenes.Width / 1280f, Scenes.Height / 720f);
        Sea(canvas);
        using var land = Curves.Blob(Coast);
        Shore(canvas, land);
        canvas.Save();
        canvas.ClipPath(land, SKClipOperation.Intersect, true);
        foreach (var (colour, points) in Regions)
        {
            using var region = Curves.Blob(points);
            using var paint = Brush.Blurred(Colours.Hex(colour), 16);
            canvas.DrawPath(region, paint);
        }
        Mounds(canvas);
        Marks(canvas);
        River(canvas);
        canvas.Restore();
        foreach (var (x, y, size, snow) in Peaks)
            Peak(canvas, x, y, size, snow);
        Plants(canvas, land);
        canvas.Restore();
    }

    private static void Sea(SKCanvas canvas)
    {
        using (var water = Brush.Radial(new(640, 340), 900, Colours.Hex("#6FC4D8"), Colours.Hex("#3C8FBA"), Colours.Hex("#235F92")))
            canvas.DrawRect(0, 0, 1280, 720, water);
        var random = new Random(5);
        for (var i = 0; i < 70; i++)
        {
            float x = random.Next(1280), y = random.Next(720);
            using var wave = Curves.Blob($"{x},{y} {x + 7},{y - 4} {x + 14},{y} {x + 21},{y - 4} {x + 28},{y}", closed: false);
            Shading.Contour(canvas, wave, SKColors.White.Fade(.4f), 2.4f);
        }
    }

    private static void Shore(SKCanvas canvas, SKPath land)
    {
        Shading.Contour(canvas, land, Colours.Hex("#C9F2F0").Fade(.12f), 64);
        Shading.Contour(canvas, land, Colours.Hex("#C9F2F0").Fade(.2f), 40);
        using (var drop = land.Moved(0, 9))
            Shading.Contour(canvas, drop, Colours.Hex("#A97E52"), 12);
        Shading.Contour(canvas, land, Colours.Hex("#F0DDA6"), 14);
        using var grass = Brush.Plain(Colours.Hex("#9FC062"));
        canvas.DrawPath(land, grass);
    }

    /// <summary>Light on the hills and shade behind them, in whatever colour the land has.</summary>
    private static void Mounds(SKCanvas canvas)
    {
        var random = new Random(11);
        using SKPaint light = Brush.Blurred(SKColors.White.Fade(.5f), 5), shade = Brush.Blurred(SKColors.Black.Fade(.34f), 6);
        light.BlendMode = shade.BlendMode = SKBlendMode.SoftLight;
        for (var i = 0; i < 90; i++)
        {
            float x = random.Next(60, 1340), y = random.Next(80, 690), half = 16 + random.Next(34);
            canvas.DrawOval(x + half * .3f, y + half * .34f, half, half * .36f, shade);
            canvas.DrawOval(x, y, half * .9f, half * .3f, light);
        }
    }

    private static void Marks(SKCanvas canvas)
    {
        var random = new Random(12);
        using SKPaint dark = Shading.Stroke(Colours.Hex("#2B1440").Fade(.2f), 1.7f), light = Shading.Stroke(Colours.Hex("#FFFBE0").Fade(.45f), 1.7f);
        for (var i = 0; i < 900; i++)
        {
            float x = random.Next(50, 1340), y = random.Next(70, 700);
            var pen = i % 3 == 0 ? light : dark;
            canvas.DrawLine(x, y, x - 2, y - 4, pen);
            canvas.DrawLine(x, y, x + 2.4f, y - 3.6f, pen);
        }
    }

    private static void River(SKCanvas canvas)
    {
        using var river = Curves.Blob("830,150 780,230 700,260 660,330 560,350 520,430 440,480 430,560 400,660", closed: false);
        foreach (var (width, colour) in new[] { (18f, Colours.Hex("#E9DBA6")), (12f, Colours.Hex("#4FA6CC")), (3f, SKColors.White.Fade(.45f)) })
            Shading.Contour(canvas, river, colour, width);
    }

    private static readonly (float, float, float, bool)[] Peaks =
    [
        (900, 150, 1, true), (820, 170, .8f, true), (970, 140, .7f, true), (1110, 156, 1, true), (1180, 176, .8f, true),
        (540, 160, .6f, false), (480, 170, .8f, false), (660, 170, .7f, false), (1100, 320, .8f, false), (1240, 330, 1, false),
    ];

    private static void Peak(SKCanvas canvas, float x, float y, float size, bool snow)
    {
        canvas.Save();
        canvas.Translate(x, y);
        canvas.Scale(size);
        var stone = Colours.Hex(snow ? "#A9BCD4" : x > 1000 ? "#7A6A86" : "#A99C86");
        using (var mountain = Curves.Blob("-52,6* -30,-24* -18,-30* 0,-66* 14,-44* 26,-34* 54,6* 0,14"))
            Shading.Paint(canvas, mountain, stone, line: 0);
        using (var shade = Curves.Blob("0,-66* 14,-44* 26,-34* 54,6* 8,12* 12,-18* 2,-30*"))
        using (var dark = Brush.Plain(Colours.Hex("#2B1440").Fade(.24f)))
            canvas.DrawPath(shade, dark);
        if (snow)
            using (var cap = Curves.Blob("0,-66* 14,-44* 18,-40* 9,-36* 2,-44* -5,-33* -11,-42*"))
            using (var white = Brush.Plain(SKColors.White))
                canvas.DrawPath(cap, white);
        canvas.Restore();
    }

    private static void Plants(SKCanvas canvas, SKPath land)
    {
        var random = new Random(5);
        var all = Woods.SelectMany(wood => Enumerable.Range(0, wood.Count), (wood, _) => (Wood: wood, At: Somewhere(random, wood.Area))).ToList();
        foreach (var (wood, at) in all.Where(p => land.Contains(p.At.X, p.At.Y)).OrderBy(p => p.At.Y))
            new Backdrop(wood.Arena, 1280, 720, 206).Prop(canvas, wood.Prop, at.X, at.Y, wood.Size);
    }

    private static SKPoint Somewhere(Random random, SKRect area)
    {
        var x = area.Left + random.NextSingle() * area.Width;
        return new SKPoint(x, area.Top + random.NextSingle() * area.Height);
    }
}
