namespace Hexbanner.Studio.World;

/// <summary>The style of a region, as "key=value" words; a later word overrides an earlier one.</summary>
internal sealed record RegionStyle(string Keys)
{
    private readonly Dictionary<string, SKColor> colours = [];

    public Recipe Recipe { get; } = new($"look land {Keys}");

    public SKColor this[string colour]
    {
        get
        {
            lock (colours)
                return colours.TryGetValue(colour, out var known) ? known : colours[colour] = Recipe.Colour(colour);
        }
    }

    public float Number(string key) => Recipe.Number(key, 0);

    public bool Has(string key) => Recipe.Has(key);

    /// <summary>A random one of the words that the key lists.</summary>
    public string Pick(string key, Random random) => random.GetItems(Recipe[key]!.Split(','), 1)[0];

    public bool Equals(RegionStyle? other) => Keys == other?.Keys;

    public override int GetHashCode() => Keys.GetHashCode();
}

/// <summary>One line of a region: "kind [name] [size] x,y ... [key=value ...]".</summary>
internal sealed record Mark(RecipeLine Line, int Region, string Kind, string Name, float Size, List<Knot> Knots, RegionStyle Style)
{
    public SKPoint At => Knots[0].At;

    /// <summary>Adds the amount of the line to an ellipse in the grid, given by its centre and radii.</summary>
    public void AddTo(Grid grid) => grid.Add(At, Knots[1].At.X, Knots[1].At.Y, Size);

    public SKPoint[] Walk(float step, bool closed = false)
    {
        using var path = Curves.Blob(Knots, closed);
        return path.Walk(step);
    }
}

/// <summary>A chart with the styles of its regions from recipes/world/regions.txt.</summary>
internal sealed class Plan
{
    private const string File = "world/regions.txt", FieldFile = "world/fields.txt";
    private const float Blend = 170;

    /// <summary>The style shared by all battlefields.</summary>
    public const string SharedField = "field";

    private static readonly string[] Kinds =
    [
        "edge", "coast", "ledge", "river", "lake", "fall", "field", "lane", "yard", "wood", "tone", "cover",
        "landmark", "put", "row", "who", "light", "rays", "mist",
    ];

    private readonly ILookup<string, Mark> marks;
    private readonly float[][] edges;

    public Plan(Chart chart)
    {
        Chart = chart;
        var sections = RecipeFiles.Sections(File).Concat(RecipeFiles.Sections(FieldFile)).ToDictionary(s => s.Name, s => s.Lines);
        var regions = chart.Regions.ConvertAll(
            r => sections.GetValueOrDefault(r.Name) ?? throw RecipeError.Unknown("region", r.Name, sections.Keys));
        if (chart.Clearing is not null)
            regions = regions.ConvertAll(own => Completed(own, sections));
        RegionStyles = [.. regions.Select(lines => new RegionStyle(Keys(sections["all"].Concat(lines))))];
        var own = regions.Select((lines, i) => lines.Where(l => !IsStyle(l)).Select(l => Read(l, i)).ToList()).ToList();
        marks = own.SelectMany(m => m).ToLookup(m => m.Kind);
        var borders = own.Select((m, i) => m.Find(e => e.Kind == "edge")?.Walk(4) ?? [new(chart.Regions[i].Left, 0)]).ToList();
        edges = [.. Enumerable.Range(0, chart.Height).Select(y => borders.Select(b => b.FirstOrDefault(p => p.Y >= y, b[^1]).X).ToArray())];
    }

    public Chart Chart { get; }

    public RegionStyle[] RegionStyles { get; }

    public bool HasSky => RegionStyles[0].Has("sky");

    public SKRect Area => SKRect.Create(-40, -40, Chart.Width + 200, Chart.Height + 80);

    public IEnumerable<Mark> this[string kind] => marks[kind];

    /// <summary>The left borders of the regions at this height.</summary>
    public float[] Edges(float y) => edges[Math.Clamp((int)y, 0, edges.Length - 1)];

    public int RegionAt(SKPoint at) => Math.Max(0, Array.FindLastIndex(Edges(at.Y), left => left <= at.X));

    public RegionStyle StyleAt(SKPoint at) => RegionStyles[RegionAt(at)];

    /// <summary>The scale of objects, which decreases towards the horizon.</summary>
    public float Depth(float y) =>
        Chart.Clearing is not null ? .8f + Math.Max(0, y - 160) / 270
        : HasSky ? Math.Min(.48f + (y - 120) / 380, .8f + y / 2800)
        : Chart.SpotScale;

    /// <summary>A paint with each region's own variant of a colour, blended at the borders; a width makes it a stroke.</summary>
    public SKPaint Paint(string colour, float width = 0)
    {
        var borders = Chart.Regions.Select(r => r.Left).Append(Chart.Width).ToArray();
        var paint = width > 0 ? Shading.Stroke(SKColors.White, width) : Brush.Plain(SKColors.White);
        paint.Shader = SKShader.CreateLinearGradient(
            default, new(Chart.Width, 0), [.. RegionStyles.SelectMany(l => new[] { l[colour], l[colour] })],
            [.. RegionStyles.SelectMany((_, i) => new[] { borders[i] + Blend, borders[i + 1] - Blend }).Select(x => x / Chart.Width)],
            SKShaderTileMode.Clamp);
        return paint;
    }

    /// <summary>
    /// A battlefield has the style of a region of the map, overridden by that of all battlefields, overridden by its own.
    /// </summary>
    private static List<RecipeLine> Completed(List<RecipeLine> own, Dictionary<string, List<RecipeLine>> sections)
    {
        var borrowed = own.Where(l => l.Words[0] == "like")
            .SelectMany(l => l.Read(() => sections[l.Words[1]].Where(IsStyle), "like REGION"));
        return [.. borrowed, .. sections[SharedField], .. own.Where(l => l.Words[0] != "like")];
    }

    private static string Keys(IEnumerable<RecipeLine> lines) => string.Join(' ', lines.Where(IsStyle).SelectMany(l => l.Words[1..]));

    private static bool IsStyle(RecipeLine line) => line.Words[0] == "look";

    private Mark Read(RecipeLine line, int region) => line.Read(() =>
    {
        var kind = Kinds.Contains(line.Words[0]) ? line.Words[0] : throw RecipeError.Unknown("kind", line.Words[0], Kinds);
        var words = line.Words[1..].ToLookup(w => w.Contains('=') ? "key" : w.Contains(',') ? "point" : float.TryParse(w, out _) ? "size" : "name");
        var knots = Curves.Knots(string.Join(' ', words["point"]));
        var needed = kind switch { "landmark" => 0, "field" => 4, "put" or "who" or "fall" or "light" or "rays" or "mist" => 1, _ => 2 };
        if (knots.Count < needed)
            throw new RecipeError($"\"{kind}\" needs at least {needed} points");
        var style = words["key"].Any() ? new RegionStyle($"{RegionStyles[region].Keys} {string.Join(' ', words["key"])}") : RegionStyles[region];
        return new Mark(line, region, kind, words["name"].SingleOrDefault(""), Curves.Number(words["size"].SingleOrDefault("1")), knots, style);
    }, "kind [name] [size] x,y ... [key=value ...]");
}
