namespace Hexbanner;

public enum ParcelItemType
{
    None,
    Diamonds,
    Gold,
    Chest,
    Creature,
    CreaturePercent,
    Scroll,
    Item,
    ItemResources,
    Spell,
    ItemAmulet,
    SuitableItem,
    Blessing,
    Skin,
    ChestResources,
    ChestRandom,
    CreaturePlayer,
    HeavenForge,
    BlessPoints,
    ClanGift,
    ClanAd,
    Battlepass,
}

public enum ParcelSource { Unknown, Purchase, Gift }

/// <summary>What the player gets a parcel for. Each has a text, whose key begins with "Parcel.For".</summary>
public enum ParcelReason { None, Level, Recruits, Pass, Event, Hunt, Arena, ClanChest, Patrol, ClanRequest }

/// <summary>The state of a purchase's parcel.</summary>
public enum ParcelOrderStatus { Unknown, Pending, Consumed, Saved, NotSaved }

/// <summary>Goods that the server keeps until the client has given them to the player: purchases, gifts and rewards.</summary>
public readonly struct Parcel(JValue? json)
{
    public static readonly string[] ChestTypes = ["normal", "premium_small", "premium", "legend", "special", "WarriorChest"];
    public static readonly string[] BlessingTypes = ["day", "week", "month"];

    /// <summary>The kinds of scrolls with their number of spells.</summary>
    public static readonly Dictionary<string, int> ScrollTypes = new()
    {
        ["scroll_free"] = ScrollFree.CountScroll,
        ["scroll_normal"] = ScrollNormal.CountScroll,
        ["scroll_premium"] = ScrollPremium.CountScroll,
    };

    public readonly int id = json.Int("id");
    public readonly ParcelItem item = new(json);
    public readonly ParcelSource source = json.String("source") switch
    {
        "purchase" => ParcelSource.Purchase,
        "gift" => ParcelSource.Gift,
        _ => ParcelSource.Unknown,
    };

    public readonly ParcelReason reason = Enum.TryParse<ParcelReason>(json.String("reason"), out var reason) ? reason : ParcelReason.None;

    public readonly ParcelItem[] extraItems = [.. (json.Array("extraItems") ?? []).Select(item => new ParcelItem(item))];

    public JObject? extra => item.extra;

    /// <summary>The id of the purchase; empty for other parcels.</summary>
    public string orderId => source == ParcelSource.Purchase ? extra.String("orderId") ?? "" : "";

    public IEnumerable<ParcelItem> allItems => extraItems.Prepend(item);
}
