/*
 * Loads a hero's skin from JSON and hands it out by name. The static constructor registers a
 * reader that turns a string map into a Skin, and Find asks Resources for that type.
 */
using System.Text.Json;

namespace Hexbanner;

/// <summary>The hero's animations in one skin, for the world map or for battles.</summary>
public sealed class Skin : EngineObject
{
    public const string MapKey = "map";
    public const string BattleKey = "battle";

    /// <summary>
    /// An explicit static constructor runs before the first call to Find, so the reader is
    /// registered before that load.
    /// </summary>
    static Skin() => Resources.AddReader<Skin>([".json"], (_, bytes) =>
    {
        var clips = JsonSerializer.Deserialize<Dictionary<string, string>>(bytes)!;
        // An absent animation key gives null, whereas an absent className throws.
        ClipAsset? Clip(string key) => clips.TryGetValue(key, out var path) ? ClipAsset.Load(path) : null;
        return new Skin
        {
            className = clips["className"],
            idleAnimation = Clip("idleAnimation"),
            rareAnimation = Clip("rareAnimation"),
            castSpellAnimation = Clip("castSpellAnimation"),
            walkAnimation = Clip("walkAnimation"),
        };
    });

    public string className { get; private init; } = "";
    public ClipAsset? idleAnimation { get; private init; }
    public ClipAsset? rareAnimation { get; private init; }
    public ClipAsset? castSpellAnimation { get; private init; }
    public ClipAsset? walkAnimation { get; private init; }

    public static Skin? Find(string key, string? name)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        var found = QvGraphicsCore.current.isRetina ? Resources.Load<Skin>($"SkinSwf/{key}_retina/{name}") : null;
        // The default folder also serves retina screens when their own load gives null.
        found ??= Resources.Load<Skin>($"SkinSwf/{key}_default/{name}");
        return found?.className == name ? found : null;
    }
}
