using System.Text.Json;
using System.Text.Json.Serialization;

namespace Hexbanner.Engine;

/// <summary>
/// A cut-out figure: parts on joints, all in one texture, and its clips. 0,0 is the ground between the
/// feet, a man is 170 units high and faces right.
/// </summary>
public sealed class Figure : EngineObject
{
    private static readonly Dictionary<string, Figure> standIns = [];

    static Figure() => Resources.AddReader<Figure>([".json"], Read);

    private Texture? ownTexture;
    private string texturePath = "";
    private ResourceRequest<Texture>? closeUp;

    /// <summary>Parents come before their children.</summary>
    internal FigurePart[] parts { get; private init; } = [];

    /// <summary>Numbers of the parts that have a picture, the farthest first.</summary>
    internal int[] drawOrder { get; private init; } = [];

    public float size { get; private init; } = 1;

    /// <summary>Height above its shadow.</summary>
    public float lift { get; private init; }

    public float shadowWidth { get; private init; }

    public IReadOnlyDictionary<string, ClipAsset> clips { get; private set; } = new Dictionary<string, ClipAsset>();

    /// <summary>What every clip of a stand-in looks like.</summary>
    private ClipAsset? onlyClip;

    /// <summary>Pixels of its texture for each unit.</summary>
    internal float pixelsPerUnit { get; private init; } = 1;

    /// <summary>How many times larger the picture for windows is; 0: there is none.</summary>
    internal int closeUpScale { get; private init; }

    /// <summary>The large picture. It loads when it is asked for, and until then there is none.</summary>
    internal Texture? FindCloseUp()
    {
        if (closeUpScale == 0)
            return null;
        closeUp ??= Resources.LoadAsync<Texture>("CloseUps/" + name);
        if (!closeUp.isDone)
            return null;
        var found = closeUp.asset;
        // Gone with the window: the next one needs it again.
        if (found is { isDestroyed: true })
            closeUp = null;
        return found is { isDestroyed: false } ? found : null;
    }

    internal Texture? texture => ownTexture ??= Resources.Load<Texture>(texturePath);

    public ClipAsset? FindClip(string clip) => onlyClip ?? clips.GetValueOrDefault(clip);

    /// <summary>The figure of a path such as "Figures/Footman"; a plain stand-in when there is none.</summary>
    public static Figure Load(string path)
    {
        if (standIns.TryGetValue(path, out var known))
            return known;
        if (Resources.Load<Figure>(path) is { } figure)
        {
            if (figure.texturePath == "")
                figure.texturePath = path;
            return figure;
        }
        Log.ErrorOnce($"There is no figure \"{path}\".");
        return standIns[path] = StandIn(path);
    }

    /// <summary>A box that is easily seen: the gap is noticed, and the game goes on, since its clips "act" too.</summary>
    private static Figure StandIn(string path)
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

    internal static Figure Read(string name, byte[] content)
    {
        var data = JsonSerializer.Deserialize<FigureData>(content, FigureData.options)!;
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
/// <param name="area">Its picture, around the joint.</param>
/// <param name="pixels">The place of its picture in the texture, from the upper left.</param>
internal sealed record FigurePart(string name, int parent, Vector2 joint, float angle, int depth, bool keepsAngle,
    string? face, Rect area, Rect pixels);

/// <summary>A figure as the studio writes it: y grows downwards, and what has its usual value is left out.</summary>
internal sealed record FigureData(float lift, float shadowWidth, float pixelsPerUnit, PartData[] parts, ClipData[] clips)
{
    public static readonly JsonSerializerOptions options = new() { Converters = { new JsonStringEnumConverter() } };

    public float size { get; init; } = 1;

    /// <summary>Where its pictures lie; without it beside the figure, under the same name.</summary>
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
    /// <summary>A clip is named like "Bear.e_unit_idle", so that it tells whom it shows.</summary>
    public ClipAsset Make(Figure figure) =>
        new($"{Path.GetFileName(figure.name)}.{name}", seconds, loop ? ClipLoopMode.Loop : ClipLoopMode.Once,
        labels.Select(label => (label.time, label.name)), figure, motions);
}
