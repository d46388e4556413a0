/*
 * Reads sets of clips from JSON resources and looks up clips in them by name. Find loads a set
 * through Resources, which uses Read for the content, and FindClipAsset then searches the clips of
 * that set. Both lookups answer null for an empty name or when nothing matches.
 */
using System.Text.Json;

namespace Hexbanner;

/// <summary>The animation clips of a creature's class, of effects or of the emoticons.</summary>
public sealed class CreatureSwf : EngineObject
{
    private const string Folder = "CreaturesSwf/default/";

    public string className = "";
    public ClipAssetInfo[] animations = [];

    /// <summary>Properties of the figure and its equipment, such as "wolf" or "longbow".</summary>
    public string[] traits = [];

    /// <summary>
    /// A static constructor runs before the first use of a static member, so the reader is
    /// registered before Find asks for a set.
    /// </summary>
    static CreatureSwf() => Resources.AddReader([".json"], static (_, content) => Read(content));

    public static CreatureSwf? Find(string? name)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        var found = Resources.Load<CreatureSwf>(Folder + name);
        // The set must carry exactly the requested name, including upper and lower case; otherwise
        // it counts as not found.
        return found?.className == name ? found : null;
    }

    public ClipAssetInfo? FindClipAsset(string? name)
    {
        if (!string.IsNullOrEmpty(name))
            foreach (var animation in animations)
                if (animation.name == name)
                    return animation;
        return null;
    }

    public static ClipAssetInfo? FindClipAsset(string? creatureSwf, string? name) => Find(creatureSwf)?.FindClipAsset(name);

    private static CreatureSwf Read(byte[] content)
    {
        var json = JsonDocument.Parse(content).RootElement;
        var animations = new List<ClipAssetInfo>();
        // A clip whose asset doesn't load is left out, so the array can be shorter than the JSON
        // list. A missing property or an unknown loop mode throws instead.
        foreach (var animation in json.GetProperty("animations").EnumerateArray())
            if (ClipAsset.Load(animation.GetProperty("asset").GetString()!) is { } asset)
                animations.Add(new ClipAssetInfo(animation.GetProperty("name").GetString()!, asset,
                    Enum.Parse<ClipLoopMode>(animation.GetProperty("loopMode").GetString()!)));
        return new CreatureSwf
        {
            className = json.GetProperty("className").GetString()!,
            animations = [.. animations],
            traits = json.TryGetProperty("traits", out var traits)
                ? [.. traits.EnumerateArray().Select(trait => trait.GetString()!)]
                : [],
        };
    }
}
