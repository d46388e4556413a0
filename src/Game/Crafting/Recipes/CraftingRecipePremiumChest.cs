using System.Collections;

namespace Hexbanner;

/// <summary>Sells the legendary chest for arena spheres.</summary>
public sealed class CraftingRecipePremiumChest : CraftingRecipeItem
{
    private const int ChestLevel = 14;
    private const int ChestServerId = 4;
    private const float IconScale = 0.7f;

    public override string title => Localization.GetMessage("OnlineArenaPopup.LegendaryChest");
    public override CraftingRecipeType type => CraftingRecipeType.Unknown;
    public override bool isGreat => true;
    public override int minLevel => ChestLevel;
    public override bool spendImmediately => false;

    public override void ConfigureLargeSprite(QvSprite sprite)
    {
        sprite.ChangeBundle(QvSpriteBundle.Load("Shop2Popup"), "chest4");
        sprite.scale = new Vector2(IconScale);
    }

    public override IEnumerator? Craft(CraftingSession session)
    {
        if (resources.Count != 1)
        {
            Log.Error($"The recipe \"{name}\" must ask for spheres and nothing else.");
            yield break;
        }
        var price = new GameCost(GameCurrency.Spheres, resources[0].amount);
        if (!Player.current.Check(price))
        {
            AlertPopup.Create(Localization.GetMessage("CraftItemsPopupItem.NotEnoughResources"));
            yield break;
        }
        var order = ExchangeOrder.Place(
            new ChestOperation(ExchangeOperation.GetTimestamp(), ChestType.Premium, price, ChestServerId, -1, null));
        yield return order;
        if (order.isPaid)
            LogCraft();
    }

    private void LogCraft()
    {
        var spent = new JArray();
        foreach (var resource in resources)
            spent.Add(new JObject { ["id"] = resource.id, ["amount"] = -resource.amount });
        Player.current.LogAction("craft", new JObject { ["recipe"] = name, ["items"] = spent });
    }

    public override IEnumerator? AfterCraft(CraftingSession session) => null;
}
