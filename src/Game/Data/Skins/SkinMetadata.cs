namespace Hexbanner;

/// <summary>A skin for the hero of one faction: its price and its bonuses in battle.</summary>
public sealed class SkinMetadata : Component
{
    public const string Folder = "SkinSwf/Metadata";

    private static SkinMetadata[]? palette;

    public CreatureFaction faction;
    public GameCost cost;

    // The offset of the skin in portrait frames.
    public IntVector2 offset;
    public float magicScale = 1;

    public List<SkinEffectMetadata> effects = [];

    /// <summary>The skin's id in saves, offers and battles.</summary>
    public string className => name;

    /// <summary>The initial skin of the faction's hero.</summary>
    public bool isDefault => cost.value == 0;

    public static SkinMetadata[] EnsurePalette()
    {
        if (palette is not null)
            return palette;
        World.onReset += () => palette = null;
        return palette = [.. Resources.LoadAll<SkinMetadata>(Folder)];
    }

    public static SkinMetadata? Find(string? name) =>
        string.IsNullOrEmpty(name) ? null : Array.Find(EnsurePalette(), skin => skin.className == name);

    public static List<SkinMetadata> FindCreatureFaction(CreatureFaction faction) =>
        FindFilterSort(skin => skin.faction == faction);

    public static List<SkinMetadata> FindFilterSort(
        Predicate<SkinMetadata>? filter = null, Comparison<SkinMetadata>? sort = null) =>
        Utilities.FilterSort(EnsurePalette(), filter, sort);

    /// <summary>Logs the purchase of the skin.</summary>
    public void LogAction(Player player) => player.LogAction("buy.skin", new JObject
    {
        ["id"] = className,
        ["cost"] = cost.value,
        [cost.currency == GameCurrency.Diamonds ? "diamonds" : "gold"] = -cost.value,
    });
}
