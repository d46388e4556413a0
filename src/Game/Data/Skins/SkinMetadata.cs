namespace Hexbanner;

/// <summary>A look for the hero of one faction: what it costs and what it gives in battle.</summary>
public sealed class SkinMetadata : Component
{
    public const string Folder = "SkinSwf/Metadata";

    private static SkinMetadata[]? palette;

    public CreatureFaction faction;
    public GameCost cost;

    // How portraits fit the skin into their frames.
    public IntVector2 offset;
    public float magicScale = 1;

    public List<SkinEffectMetadata> effects = [];

    /// <summary>The skin's id in saves, offers and battles.</summary>
    public string className => name;

    /// <summary>The skin that every hero of the faction has.</summary>
    public bool isDefault => cost.value == 0;

    public static SkinMetadata[] EnsurePalette()
    {
        if (palette is not null)
            return palette;
        World.forgotten += () => palette = null;
        return palette = [.. Resources.LoadAll<SkinMetadata>(Folder)];
    }

    public static SkinMetadata? Find(string? name) =>
        string.IsNullOrEmpty(name) ? null : Array.Find(EnsurePalette(), skin => skin.className == name);

    public static List<SkinMetadata> FindCreatureFaction(CreatureFaction faction) =>
        FindFilterSort(skin => skin.faction == faction);

    public static List<SkinMetadata> FindFilterSort(
        Predicate<SkinMetadata>? filter = null, Comparison<SkinMetadata>? sort = null) =>
        Utilities.FilterSort(EnsurePalette(), filter, sort);

    /// <summary>Notes that the player bought the skin.</summary>
    public void LogAction(Player player) => player.LogAction("buy.skin", new JObject
    {
        ["id"] = className,
        ["cost"] = cost.value,
        [cost.currency == GameCurrency.Diamonds ? "diamonds" : "gold"] = -cost.value,
    });
}
