namespace Hexbanner.Studio;

/// <summary>Writes figures, motions and sets of clips in the game's format; see docs/content.md.</summary>
public static class FigureFile
{
    private const int AtlasWidth = 512;

    /// <summary>The additional resolution for windows, which show figures larger than the battlefield does.</summary>
    private const int CloseUp = 2;

    public static string Asset(string figure, string clip) => $"Figures/{figure}/{clip}";

    public static void Write(Output output, Figure figure, IEnumerable<Clip> clips, float scale, bool hasCloseUp = true)
    {
        var parts = figure.Parts.Where(p => !p.IsEmpty).ToList();
        float size = scale * figure.Size, outline = Picture.Outline / figure.Size;
        var atlas = new Atlas();
        foreach (var part in parts)
            Add(atlas, part, size, outline);
        using var picture = atlas.Draw((int)(AtlasWidth * scale), out var places);
        output.WritePicture($"Figures/{figure.Name}.png", picture);
        if (hasCloseUp)
        {
            using var large = atlas.Draw((int)(AtlasWidth * scale), out _, CloseUp);
            output.WritePicture($"CloseUps/{figure.Name}.png", large);
        }
        output.WriteJson($"Figures/{figure.Name}.json", new
        {
            figure.Size,
            figure.Lift,
            figure.ShadowWidth,
            PixelsPerUnit = size,
            CloseUp = hasCloseUp ? CloseUp : 0,
            Joints = figure.Parts.Where(p => p.IsEmpty).Select(p => Describe(p, null, default)),
            Parts = parts.Select((p, i) => Describe(p, places[i], p.Bounds(outline).Location)),
            Clips = clips.Select(Describe),
        });
    }

    /// <summary>
    /// A set maps clip names to clips and their figures. Traits describe the figure and its equipment; the game derives sounds,
    /// hits and projectiles from them.
    /// </summary>
    public static void WriteSet(
        Output output, string name, IEnumerable<(string Name, string Figure, Clip Clip)> clips,
        IEnumerable<string>? traits = null) =>
        output.WriteJson($"CreaturesSwf/default/{name}.json", new
        {
            ClassName = name,
            Traits = traits,
            Animations = clips.Select(
                c => new { c.Name, Asset = Asset(c.Figure, c.Clip.Name), LoopMode = c.Clip.Loop ? "Loop" : "Once" }),
        });

    private static void Add(Atlas atlas, Part part, float size, float outline)
    {
        var b = part.Bounds(outline);
        atlas.Add((int)MathF.Ceiling(b.Width * size), (int)MathF.Ceiling(b.Height * size), canvas =>
        {
            canvas.Scale(size);
            canvas.Translate(-b.Left, -b.Top);
            part.Paint(canvas, outline);
        });
    }

    private static object Describe(Part part, SKRectI? place, SKPoint corner) => new
    {
        part.Name,
        Parent = part.Parent?.Name,
        Joint = Round(part.X, part.Y),
        Angle = Round(part.Angle)[0],
        part.Depth,
        part.KeepsAngle,
        part.Face,
        Place = place is { } p ? new[] { p.Left, p.Top, p.Width, p.Height } : null,
        Corner = place is null ? null : Round(corner.X, corner.Y),
    };

    public static object Describe(Clip clip) => new
    {
        clip.Name,
        Motions = clip.Layers.Select(l => l.Name),
        clip.Seconds,
        clip.Loop,
        Labels = clip.Labels.Select(l => new { Time = Round(l.Time)[0], l.Name }),
    };

    public static object Describe(IEnumerable<Motion> motions) => motions.Select(m => new
    {
        m.Name,
        m.Seconds,
        m.Loop,
        Keys = m.Keys.Select(
            k => new { k.Time, Ease = k.Ease.ToString(), Pose = k.Pose.Keys.ToDictionary(p => p, p => k.Pose[p]) }),
        Faces = m.Faces.Select(f => new { f.Time, f.Face }),
    });

    private static double[] Round(params float[] values) => [.. values.Select(v => Math.Round(v, 3))];
}
