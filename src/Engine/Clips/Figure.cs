using System.Text.Json;
using System.Text.Json.Serialization;

namespace Hexbanner.Engine;

/// <summary>
/// A skeletal figure: parts on joints in one texture, and its clips. The origin is on the ground between the feet; a man is 170
/// units high and faces right.
/// </summary>
public sealed class Figure : EngineObject
{
    private static readonly Dictionary<string, Figure> placeholders = [];

    static Figure() => Resources.AddReader<FigureData, Figure>(
        [".json"], static content => JsonSerializer.Deserialize<FigureData>(content, FigureData.options)!, Make);

    private Texture? ownTexture;
    private string texturePath = "";
    private ResourceRequest<Texture>? closeUp;

    /// <summary>Parents precede their children.</summary>
    internal FigurePart[] parts { get; private init; } = [];

    /// <summary>The indices of the visible parts, from back to front.</summary>
    internal int[] drawOrder { get; private init; } = [];

    public float size { get; private init; } = 1;

    /// <summary>The height above its shadow.</summary>
    public float lift { get; private init; }

    public float shadowWidth { get; private init; }

    public IReadOnlyDictionary<string, ClipAsset> clips { get; private set; } = new Dictionary<string, ClipAsset>();

    /// <summary>The clip that a placeholder uses for every name.</summary>
    private ClipAsset? onlyClip;

    /// <summary>Texture pixels per world unit.</summary>
    internal float pixelsPerUnit { get; private init; } = 1;

    /// <summary>The scale of the additional high-resolution texture for windows; 0 if there is none.</summary>
    internal int closeUpScale { get; private init; }

    /// <summary>The high-resolution texture. It is loaded at the first request, and null until then.</summary>
    internal Texture? FindCloseUp()
    {
        if (closeUpScale == 0)
            return null;
        closeUp ??= Resources.LoadAsync<Texture>("CloseUps/" + name);
        if (!closeUp.isDone)
            return null;
        var found = closeUp.asset;
        // Destroyed together with the window's graphics context; loaded again for the next one.
        if (found is { isDestroyed: true })
            closeUp = null;
        return found is { isDestroyed: false } ? found : null;
    }

    internal Texture? texture => ownTexture ??= Resources.Load<Texture>(texturePath);

    public ClipAsset? FindClip(string clip) => onlyClip ?? clips.GetValueOrDefault(clip);

    /// <summary>Reads the files of all figures in the background.</summary>
    public static void PrefetchAll()
    {
        Resources.Prefetch<Motions>([Motions.Path]);
        // The other files in the folder have no picture.
        Resources.Prefetch<Figure>(ContentFolders.PathsIn("Figures", [".png"]));
    }

    /// <summary>The figure with a path such as "Figures/Footman"; a placeholder if it doesn't exist.</summary>
    public static Figure Load(string path)
    {
        if (placeholders.TryGetValue(path, out var known))
            return known;
        if (Resources.Load<Figure>(path) is { } figure)
        {
            if (figure.texturePath == "")
                figure.texturePath = path;
            return figure;
        }
        Log.ErrorOnce($"There is no figure \"{path}\".");
        return placeholders[path] = MakePlaceholder(path);
    }

    /// <summary>
    /// A clearly visible box: the missing figure is noticed, but the game continues, because its clips fire the "act" label too.
    /// </summary>
    private static Figure MakePlaceholder(string path)
    {
        var box = new FigurePart(
            "box", -1, Vector2.Zero, 0, 0, false, null, new Rect(-40, 0, 80, 150), new Rect(0, 0, 1, 1));
        var figure = new Figure
        {
            name = path,
            parts = [box],
            drawOrder = [0],
            ownTexture = Texture.FromPixels(1, 1, [new Color32(255, 0, 255)]),
        };
        figure.onlyClip = new ClipAsset("stand-in", 0.5f, ClipLoopMode.Once, [(0.5f, "act"), (0.55f, "!act")], figure, []);
        return figure;
    }

    private static Figure Make(string name, FigureData data)
    {
        var parts = new List<FigurePart>();
        var waiting = data.joints.Concat(data.parts).ToList();
        while (waiting.Count > 0)
        {
            var next = waiting.Find(part => part.parent is null || parts.Exists(known => known.name == part.parent))
                ?? throw new InvalidDataException($"The part \"{waiting[0].name}\" of \"{name}\" hangs on nothing.");
            waiting.Remove(next);
            parts.Add(next.Make(parts.FindIndex(part => part.name == next.parent), data.pixelsPerUnit));
        }
        var figure = new Figure
        {
            name = name,
            texturePath = data.texture,
            size = data.size,
            lift = data.lift,
            shadowWidth = data.shadowWidth,
            pixelsPerUnit = data.pixelsPerUnit,
            closeUpScale = data.closeUp,
            parts = [.. parts],
            drawOrder =
            [
                .. Enumerable.Range(0, parts.Count).Where(i => parts[i].area.width > 0).OrderBy(i => parts[i].depth),
            ],
        };
        figure.clips = data.clips.ToDictionary(clip => clip.name, clip => clip.Make(figure));
        return figure;
    }
}

/// <param name="parent">The number of the part on which it hangs, or -1.</param>
/// <param name="joint">Where it hangs on its parent; y grows upwards.</param>
/// <param name="angle">At rest, clockwise; on the screen when it <paramref name="keepsAngle"/>, else against its parent.</param>
/// <param name="face">The expression in which it shows; null: in all.</param>
/// <param name="area">The area of its image, relative to the joint.</param>
/// <param name="pixels">The area of its image in the texture, from the upper left.</param>
internal sealed record FigurePart(string name, int parent, Vector2 joint, float angle, int depth, bool keepsAngle,
    string? face, Rect area, Rect pixels);

/// <summary>The JSON format of the studio: y points down, and default values are omitted.</summary>
internal sealed record FigureData(float lift, float shadowWidth, float pixelsPerUnit, PartData[] parts, ClipData[] clips)
{
    public static readonly JsonSerializerOptions options = new() { Converters = { new JsonStringEnumConverter() } };

    public float size { get; init; } = 1;

    /// <summary>The path of its texture; by default next to the figure, with the same name.</summary>
    public string texture { get; init; } = "";

    public int closeUp { get; init; }

    public PartData[] joints { get; init; } = [];
}

internal sealed record PartData(string name, string? parent, float[] joint, float angle, int depth, bool keepsAngle,
    string? face, float[]? place, float[]? corner)
{
    public FigurePart Make(int parentNumber, float pixelsPerUnit)
    {
        var pixels = place is null ? default : new Rect(place[0], place[1], place[2], place[3]);
        var (width, height) = (pixels.width / pixelsPerUnit, pixels.height / pixelsPerUnit);
        var area = corner is null ? default : new Rect(corner[0], -corner[1] - height, width, height);
        return new FigurePart(
            name, parentNumber, new Vector2(joint[0], -joint[1]), angle, depth, keepsAngle, face, area, pixels);
    }
}

internal sealed record LabelData(float time, string name);

internal sealed record ClipData(string name, string[] motions, float seconds, bool loop, LabelData[] labels)
{
    /// <summary>Clips are named like "Bear.e_unit_idle", including the name of the figure.</summary>
    public ClipAsset Make(Figure figure) =>
        new($"{Path.GetFileName(figure.name)}.{name}", seconds, loop ? ClipLoopMode.Loop : ClipLoopMode.Once,
        labels.Select(label => (label.time, label.name)), figure, motions);
}
