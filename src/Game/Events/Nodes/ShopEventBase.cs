using System.Collections;

namespace Hexbanner;

/// <summary>A shop for creatures. Its stock is saved and never refilled.</summary>
public abstract class ShopEventBase : NodeEvent
{
    private const string StockKey = "creatureShopEvent";

    /// <summary>Null for a slot that never had a creature; sold-out slots keep theirs.</summary>
    protected InfoCreature?[] _stock = [];

    public bool isEmptyShop => !Array.Exists(_stock, offer => offer is { amount: > 0 });

    /// <summary>Whether the player has bought everything. Before the first visit there is no stock yet.</summary>
    public bool isSoldOut => _stock.Length > 0 && Array.TrueForAll(_stock, offer => offer is { amount: <= 0 });

    public override void Configure(JObject? record)
    {
        base.Configure(record);
        if (record.Object(StockKey) is { } kept)
            _stock = [.. (kept.Array("array") ?? []).Select(Read)];
    }

    public override IEnumerator Fire()
    {
        var popup = Popup.Spawn(Popup.Prototype<CreaturesShopPopup>());
        FillShop();
        popup.creatures = _stock;
        popup.shopEvent = this;
        yield return Utilities.WaitForPopup(popup);
    }

    /// <summary>Creates the stock at the first visit.</summary>
    protected abstract void FillShop();

    /// <summary>Saves the remaining stock. The shop popup calls this after each purchase.</summary>
    public void RefreshState() =>
        configW[StockKey] = new JObject { ["array"] = _stock.Select(Write).ToJArray() };

    private static InfoCreature? Read(JValue? entry) => entry.String("name") is { } name
        ? new() { creatureName = name, startAmount = entry.Int("startAmount"), amount = entry.Int("amount") }
        : null;

    private static JValue Write(InfoCreature? offer) => new JObject
    {
        ["name"] = offer?.creatureName,
        ["startAmount"] = offer?.startAmount ?? 0,
        ["amount"] = offer?.amount ?? 0,
    };
}

/// <summary>One kind of creature in a shop's stock.</summary>
public sealed class InfoCreature
{
    public string creatureName = "";
    public int startAmount;
    public int amount;
}
