using System.Collections;

namespace Hexbanner;

/// <summary>Creatures for sale. The stock doesn't grow again, also after a restart of the game.</summary>
public abstract class ShopEventBase : NodeEvent
{
    private const string StockKey = "creatureShopEvent";

    /// <summary>A sold-out slot stays; one that never had anything is null.</summary>
    protected InfoCreature?[] _stock = [];

    public bool isEmptyShop => !Array.Exists(_stock, offer => offer is { amount: > 0 });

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

    /// <summary>Makes the stock when there is none yet.</summary>
    protected abstract void FillShop();

    /// <summary>Keeps what is left; to be called after each sale.</summary>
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

/// <summary>A creature in a shop's stock.</summary>
public sealed class InfoCreature
{
    public string creatureName = "";
    public int startAmount;
    public int amount;
}
