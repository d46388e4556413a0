namespace Hexbanner;

/// <summary>The hero's animations in one skin, for the world map or for battles.</summary>
public sealed class Skin : Component
{
    public const string MapKey = "map";
    public const string BattleKey = "battle";

    public string className = "";
    public ClipAsset? idleAnimation;
    public ClipAsset? rareAnimation;
    public ClipAsset? castSpellAnimation;
    public ClipAsset? walkAnimation;

    public static Skin? Find(string key, string? name)
    {
        if (string.IsNullOrEmpty(name))
            return null;
        var found = QvGraphicsCore.current.isRetina ? Templates.Load<Skin>($"SkinSwf/{key}_retina/{name}") : null;
        found ??= Templates.Load<Skin>($"SkinSwf/{key}_default/{name}");
        return found?.className == name ? found : null;
    }
}
