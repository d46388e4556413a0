using System.Diagnostics.CodeAnalysis;

namespace Hexbanner;

/// <summary>A named animation as played by sprites. A better variant with the same name replaces its content.</summary>
public sealed class QvSpriteAnimation
{
    public QvSpriteAtlas atlas;
    public int startIndex;
    public int frameCount;
    public float fps;
    public bool loop;
    public int loopReturn;
    public QvSpriteAnimationEventInfo[] events = [];
    public QvSpriteAnimationSlotInfo[] slots = [];

    /// <summary>The sprite of a frame; clamped to the first and last frame.</summary>
    public QvSpriteInfo FrameAt(int frame) => atlas.sprites[startIndex + Math.Clamp(frame, 0, Math.Max(0, frameCount - 1))];

    /// <summary>The size of the first frame at scale 1, without the shadow of a nine-slice sprite.</summary>
    public Vector2 frameSize
    {
        get
        {
            var sprite = FrameAt(0);
            return sprite.nineSlice == 0
                ? sprite.spriteArea.size
                : sprite.spriteArea.size + atlas.spriteNineSlice[sprite.nineSlice - 1].trim.total;
        }
    }

    /// <summary>Values missing in the variant aren't changed.</summary>
    internal void Assign(QvSpriteAtlas from, QvSpriteAnimationInfo info)
    {
        atlas = from;
        startIndex = info.startIndex;
        frameCount = info.frameCount;
        fps = info.fps;
        loop = info.loop;
        if (info.loop)
            loopReturn = info.loopReturn;
        if (info.events.Length > 0)
            events = info.events;
        // Slots are always replaced, because they are indices into the data of their own atlas.
        slots = info.slots;
    }
}

public readonly record struct QvSpriteAnimationInfoPair(QvSpriteAtlas atlas, QvSpriteAnimationInfo animation);

/// <summary>
/// The animations of several atlases in one table, in the variants that match the device. Screens refer to sprites through
/// bundles.
/// </summary>
public class QvSpriteBundle : EngineObject
{
    public const string DefaultResourcePath = "SpriteBundles/";

    /// <summary>Atlases that aren't preloaded.</summary>
    private const string HoverTag = "hover";

    public QvSpriteAtlas?[] atlases = [];
    public string[] atlasNames = [];

    private Dictionary<string, (int matches, QvSpriteAnimation animation)>? animations;

    static QvSpriteBundle() => Resources.AddReader([".json"], static (_, content) => SpriteFiles.ReadBundle(content));

    public static QvSpriteBundle? Load(string name) => Resources.Load<QvSpriteBundle>(DefaultResourcePath + name);

    public bool FindAnimation(string? name, [NotNullWhen(true)] out QvSpriteAnimation? animation)
    {
        animation = name is not null && Table().TryGetValue(name, out var entry) ? entry.animation : null;
        return animation is not null;
    }

    /// <summary>Starts loading the texture; see <see cref="QvSpriteAtlas.PreloadMaterial"/> for the result.</summary>
    public bool PreloadAnimation(string name) =>
        !FindAnimation(name, out var animation) || animation.atlas.PreloadMaterial();

    public bool Preload()
    {
        var isReady = true;
        foreach (var atlas in PreloadedAtlases())
            isReady &= atlas.PreloadMaterial();
        return isReady;
    }

    public bool IsPreloadRequested() => PreloadedAtlases().All(atlas => atlas.IsPreloadRequested());

    public void RequireUnload()
    {
        foreach (var (_, animation) in EnumerateAnimations())
            animation.atlas.RequireUnload();
    }

    public List<string> GetAnimationNames() => [.. Table().Keys];

    public int GetAnimationCount() => Table().Count;

    /// <summary>All variants of a name, for any device.</summary>
    public IEnumerable<QvSpriteAnimationInfoPair> EnumerateAnimations(string name)
    {
        foreach (var atlas in atlases)
            if (atlas != null)
                foreach (var animation in atlas.animations)
                    if (animation.name == name)
                        yield return new QvSpriteAnimationInfoPair(atlas, animation);
    }

    public IEnumerable<KeyValuePair<string, QvSpriteAnimation>> EnumerateAnimations() =>
        Table().Select(entry => KeyValuePair.Create(entry.Key, entry.Value.animation));

    /// <summary>The table is rebuilt when it is needed.</summary>
    public void Reset() => animations = null;

    private IEnumerable<QvSpriteAtlas> PreloadedAtlases() => EnumerateAnimations()
        .Select(entry => entry.Value.atlas)
        .Where(atlas => !atlas.platformTags.Contains(HoverTag))
        .Distinct();

    private Dictionary<string, (int matches, QvSpriteAnimation animation)> Table()
    {
        if (animations is not null)
            return animations;
        animations = [];
        foreach (var atlas in atlases.Concat(atlasNames.Select(QvSpriteAtlas.Load)))
            if (atlas != null)
                Add(animations, atlas);
        return animations;
    }

    private static void Add(Dictionary<string, (int matches, QvSpriteAnimation animation)> table, QvSpriteAtlas atlas)
    {
        var matches = QvGraphicsCore.current.ScoreTags(atlas.platformTags);
        if (matches < 0)
            return;
        foreach (var info in atlas.animations)
        {
            if (table.TryGetValue(info.name, out var known))
            {
                var isBetter = matches > known.matches
                    || (matches == known.matches && QvGraphicsCore.AreDefaultTags(atlas.platformTags));
                if (!isBetter)
                    continue;
            }
            var animation = known.animation ?? new QvSpriteAnimation();
            animation.Assign(atlas, info);
            table[info.name] = (matches, animation);
        }
    }
}
