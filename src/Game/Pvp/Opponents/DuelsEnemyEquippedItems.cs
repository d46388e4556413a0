namespace Hexbanner;

/// <summary>An item that an opponent has equipped.</summary>
public sealed class DuelsEnemyEquippedItems(string name, int level, int amount, string? extraData) : IPlayerItemData
{
    private Item? _item;

    public string name { get; } = name;
    public Item? item => _item != null ? _item : _item = Item.Find(name);
    public int level { get; } = level;
    public int amount { get; } = amount;
    public string extraData { get; } = extraData ?? "";

    /// <summary>Null for unknown items and for invalid levels or amounts.</summary>
    public static DuelsEnemyEquippedItems? Read(JValue? json)
    {
        if (json is not JObject || json.String("name") is not { } name || Item.Find(name) == null)
            return null;
        var (level, amount) = (json.Int("level"), json.Int("amount"));
        return level < 0 || amount <= 0 ? null : new(name, level, amount, json.String("extraData"));
    }
}
