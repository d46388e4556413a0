namespace Hexbanner.Studio.World;

/// <summary>The painting of a chart. It is recorded as a whole, so that its pieces fit together exactly.</summary>
public sealed class Land
{
    private readonly Plan plan;
    private readonly Ground ground;
    private readonly Waters waters;
    private readonly Roadway roads;
    private readonly List<Cliff> ledges;
    private readonly List<Prop> props;
    private readonly Growth growth;
    private readonly Grid offRoad;
    private readonly SKPicture painting;

    public Land(Chart chart)
    {
        plan = new Plan(chart);
        ground = new Ground(plan);
        waters = new Waters(plan);
        roads = new Roadway(plan);
        ledges = [.. plan["ledge"].Select(mark => Cliff.Ledge(plan, mark))];
        offRoad = Grid.Distances(chart, canvas =>
        {
            chart.Roads.ForEach(road => canvas.Line(Colours.Ink, 26 * chart.SpotScale, road));
            chart.Spots.ForEach(spot => canvas.Dab(spot.At, 44 * chart.SpotScale, 26 * chart.SpotScale, Colours.Ink));
        });
        props = [.. Placed()];
        Moving = new AnimatedObjects(plan, waters);
        if (chart.IsAlive)
            TakeOut();
        growth = new Growth(plan, Grid.Distances(chart, DrawOccupiedArea));
        props.AddRange(growth.Grow());
        props.AddRange(ledges.SelectMany(l => l.Rubble).Where(IsOutOfTheWay).Select(at => growth.Small("rubble", at)));
        props.AddRange(waters.Banks.Where(IsOutOfTheWay).Select(at => growth.Small("shore", at)));
        props.AddRange(plan["field"].SelectMany(Fields.Hedge).Where(IsOutOfTheWay).Select(at => growth.Small("hedge", at)));
        Shade();
        using var recorder = new SKPictureRecorder();
        Paint(recorder.BeginRecording(plan.Area, useRTree: true));
        painting = recorder.EndRecording();
    }

    public Chart Chart => plan.Chart;

    /// <summary>The moving objects that the game draws; empty for a chart that is painted completely.</summary>
    internal AnimatedObjects Moving { get; }

    /// <summary>A piece of the land in its full height; left and width are in pixels.</summary>
    public SKBitmap Draw(int left, int width, float scale)
    {
        var bitmap = new SKBitmap(width, (int)MathF.Round(Chart.Height * scale), SKColorType.Bgra8888, SKAlphaType.Premul);
        ground.Paint(bitmap, left, scale);
        using var canvas = new SKCanvas(bitmap);
        canvas.Translate(-left, 0);
        canvas.Scale(scale);
        canvas.DrawPicture(painting);
        return bitmap;
    }

    private IEnumerable<Prop> Placed()
    {
        foreach (var (_, at, name, _) in Chart.Landmarks)
        {
            var own = plan["landmark"].FirstOrDefault(m => m.Name == name && m.Region == plan.RegionAt(at));
            yield return new Prop(own?.Style.Recipe["as"] ?? name!, at, own?.Size ?? .8f, own?.Style ?? plan.StyleAt(at));
        }
        foreach (var mark in plan["put"].Concat(plan["row"]).Where(m => !m.Style.Has("far")))
        {
            mark.Line.Read(() => Props.Picture(mark.Name, mark.Style), "a prop of props.txt");
            var places = mark.Kind == "put" ? mark.Knots.Select(k => k.At) : mark.Walk(mark.Style.Number("step"));
            var variants = Props.Has(mark.Name) ? 1 : Nature.Variants;
            var wanted = places.Select(at => new Prop(mark.Name, at, mark.Size, mark.Style, LandDrawing.RandomAt(at).Next(variants)));
            foreach (var prop in wanted.Where(IsOffRoad))
                yield return prop;
        }
    }

    private void TakeOut()
    {
        foreach (var prop in props.Where(p => p.Style.Has("moves")))
            Moving.Add(prop);
        props.RemoveAll(p => p.Style.Has("moves"));
        for (var i = 0; i < props.Count; i++)
            Moving.AddParts(props[i] = props[i] with { IsAlive = true });
        foreach (var mark in plan["who"])
            Moving.AddPeople(mark);
        foreach (var mark in plan["river"])
            Moving.AddRiver(mark);
        foreach (var mark in plan["fall"])
            Moving.AddFall(mark, Waters.Drop(mark, ledges.Append(waters.Coast)));
        Moving.AddGlints();
    }

    /// <summary>Objects are removed when a road or node is moved to their position.</summary>
    private bool IsOffRoad(Prop prop) => offRoad[prop.At] > 2 && offRoad[prop.At.X, Props.Area(prop).MidY] > 2;

    private bool IsOutOfTheWay(SKPoint at) =>
        offRoad[at] > 16 && !waters.Sea.Contains(at.X, at.Y + 20)
        && plan["fall"].Concat(plan["lane"]).SelectMany(m => m.Knots).All(k => (k.At - at).Length > 48);

    /// <summary>
    /// Draws everything that must stay free of vegetation, including the space for figures and icons above their nodes.
    /// </summary>
    private void DrawOccupiedArea(SKCanvas canvas)
    {
        var cliffs = ledges.Append(waters.Coast).Select(c => c.Face);
        foreach (var path in roads.Surfaces(7).Concat(waters.Inland).Append(waters.Sea).Concat(cliffs).Concat(plan["field"].Select(Fields.Shape)))
            canvas.Fill(path, Colours.Ink);
        if (Chart.Clearing is { } clearing)
            canvas.Fill(Curves.Box(clearing.Left, clearing.Top, clearing.Width, clearing.Height, 60), Colours.Ink);
        foreach (var spot in Chart.Spots)
            canvas.Dab(spot.At.Plus(0, -30 * Chart.SpotScale), (spot.Icon is null ? 44 : 60) * Chart.SpotScale, 48 * Chart.SpotScale, Colours.Ink);
        foreach (var (prop, area) in props.Select(p => (p, Props.Area(p))))
            canvas.Dab(
                new(area.MidX, area.Bottom - area.Height * .36f),
                area.Width * (prop.IsMountain ? .26f : .45f) + 5, area.Height * .34f + 5, Colours.Ink);
        foreach (var mark in plan["who"])
            mark.Knots.ForEach(k => canvas.Dab(k.At.Plus(0, -14), 14, 20, Colours.Ink));
    }

    /// <summary>Bright along the roads and on hills, dark under trees and cliffs.</summary>
    private void Shade()
    {
        foreach (var at in Chart.Roads.SelectMany(r => r.Where((_, i) => i % 6 == 0)))
            ground.Light.Add(at, 90 * Chart.SpotScale, 66 * Chart.SpotScale, .034f);
        foreach (var prop in props)
        {
            var size = Math.Min(Props.Area(prop).Height, 70);
            ground.Light.Add(prop.At.Plus(-size * .12f, 0), size * .85f, size * .5f, -size * .0026f);
            if (prop.Name is "oak" or "poplar" or "palm" or "willow")
                ground.Cover.Add(prop.At, size, size * .55f, prop.Style.Number("litter"));
        }
        foreach (var mark in plan["tone"].Concat(plan["cover"]))
            mark.AddTo(mark.Kind == "tone" ? ground.Light : ground.Cover);
        ledges.ForEach(ledge => ledge.Shade(ground.Light));
        if (Chart.Clearing is { } clearing)
        {
            ground.Light.Calm(clearing, .6f, .72f);
            ground.Cover.Calm(clearing, -.2f, .8f);
        }
    }

    private void Paint(SKCanvas canvas)
    {
        growth.PaintHills(canvas, ground.Cover);
        growth.PaintGrass(canvas);
        foreach (var mark in plan["field"])
            Fields.Paint(canvas, mark);
        waters.PaintBeaches(canvas);
        roads.Paint(canvas);
        waters.PaintInland(canvas);
        waters.PaintSea(canvas);
        waters.Coast.Paint(canvas, ground.Cover);
        if (plan.HasSky)
            new Horizon(plan).Paint(canvas);
        ledges.ForEach(ledge => ledge.Paint(canvas, ground.Cover));
        foreach (var mark in plan["fall"])
            Waters.PaintFall(canvas, mark, ledges.Append(waters.Coast));
        roads.PaintStairs(canvas, ledges.Select(l => l.Face));
        roads.PaintBridges(canvas, waters.Inland);
        Props.PaintShadows(canvas, props.Where(p => p.HasShadow), plan.Paint("shadow"));
        var standing = props.Select(p => (Y: p.At.Y + p.Style.Number("front"), Paint: (Action)(() => Props.Paint(canvas, p))))
            .Concat((Chart.IsAlive ? [] : plan["who"]).SelectMany(m => m.Knots, (m, k) => (k.At.Y, Paint: (Action)(() => Person(canvas, m, k.At)))));
        foreach (var (_, paint) in standing.OrderBy(s => s.Y))
            paint();
        new Air(plan).Paint(canvas);
    }

    private static void Person(SKCanvas canvas, Mark mark, SKPoint at) => Kit.At(canvas, at.X, at.Y, Math.Abs(mark.Size), () =>
    {
        canvas.Scale(Math.Sign(mark.Size), 1);
        mark.Line.Read(() => Creatures.Make(mark.Name), "a creature").Draw(canvas);
    });
}
