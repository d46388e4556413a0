using System.Collections;

namespace Hexbanner;

/// <summary>Crafts a resource from others.</summary>
public class CraftingRecipeResource : CraftingRecipe
{
    public int level;

    /// <summary>The product with its amount for each craft.</summary>
    public ItemResource target;

    public List<ItemResource> resources = [];

    protected Tables.ItemResourceInfo product => Tables.ItemResources[Math.Max(0, Tables.FindItemResourceIndex(target.id))];

    public override string title => product.GetTitle();
    public override CraftingRecipeType type => CraftingRecipeType.ItemResource;
    public override Hint? hint => product.GetHint();
    public override int GetProductAmount() => Player.current.GetItemResource(target.id!);
    public override int frameRarity => Kit.RarityOf((int)product.Rareness);
    public override int minLevel => level;
    public override bool spendImmediately => false;

    public override void FillResourcesCost(ICraftingCostContainer costContainer)
    {
        costContainer.EnsureCapacity(resources.Count);
        CraftingCostList.Add(costContainer, resources);
    }

    public override void ConfigureLargeSprite(QvSprite sprite) => ShowProduct(sprite, product.iconScale);

    protected void ShowProduct(QvSprite sprite, float scale)
    {
        sprite.ChangeBundle(QvSpriteBundle.Load("ItemResources"), product.Icon);
        sprite.scale = new Vector2(scale);
    }

    public override IEnumerator? Craft(CraftingSession session)
    {
        var cost = GetResourcesCost();
        var choice = new MultiCraft(this, cost);
        yield return choice.Ask();
        var crafts = choice.amount;
        if (crafts < 1)
            yield break;
        var whole = cost.ConvertAll(entry => new CraftingResourceCost(entry.resource, entry.amount * crafts));
        if (!ConsumeResourcesCost(this, whole, 1))
        {
            AlertPopup.Create(Localization.GetMessage("CraftItemsPopupItem.NotEnoughResources"));
            yield break;
        }
        var player = Player.current;
        var made = target.amount * crafts;
        player.AddItemResource(target.id!, made);
        player.onItemsCraft.Fire(player, null, crafts);
        session.log["recipe"] = name;
        session.log["result"] = new JObject { ["type"] = "itemResource", ["id"] = target.id, ["amount"] = made };
        player.LogAction("craft", session.log);
        var text = Localization.GetMessageFormat("CraftingRecipeItemBase.SuccessCreate", made < 2 ? title : $"{title} (×{made})");
        var reward = RewardPopup.Create(text, QvSpriteBundle.Load("ItemResources"), product.Icon).Titled("Shop2ChestResultPopup.ForgeTitle");
        reward.OffsetImageToCenter();
        yield return Utilities.WaitForPopup(reward);
    }
}

/// <summary>Sells grindstones.</summary>
public sealed class CraftingRecipeResourceGrindstone : CraftingRecipeResource
{
    private const float IconScale = 0.6f;
    private const float StockSize = 10;

    private QvTextMesh? stock;

    /// <summary>Not shown on the picture, because the description tells the stock.</summary>
    public override int GetProductAmount() => 0;

    public override void ConfigureLargeSprite(QvSprite sprite) => ShowProduct(sprite, IconScale);

    public override void SetDescriptionEffect(QvTextMesh text)
    {
        stock = text;
        SetSize(text, StockSize);
        text.gameObject.SetActive(true);
        ShowStock();
    }

    private void ShowStock()
    {
        if (stock != null)
            stock.text = Localization.GetMessage("CraftingRecipeResourceGrindstone.Capacity") + Player.current.GetItemResource(target.id!);
    }

    public override IEnumerator? Craft(CraftingSession session)
    {
        // Without ingredients only the money limits the amount.
        var choice = new MultiCraft(this, []);
        yield return choice.Ask();
        if (choice.amount <= 0)
            yield break;
        if (!ConsumeResourcesCost(this, [], choice.amount))
        {
            AlertPopup.Create(Localization.GetMessage("CraftItemsPopupItem.NotEnoughResources"));
            yield break;
        }
        var player = Player.current;
        player.AddItemResource(target.id!, target.amount * choice.amount);
        player.onItemsCraft.Fire(player, null, choice.amount);
        player.LogAction("buy.itemResources", new JObject
        {
            ["diamonds"] = -baseCost.value * choice.amount,
            ["itemResources"] = new JArray { new JObject { ["id"] = target.id, ["amount"] = choice.amount } },
        });
        player.Save(false);
    }

    public override IEnumerator? AfterCraft(CraftingSession session)
    {
        ShowStock();
        yield return null;
    }
}
