/*
 * Pays for a craft order, then hands out what the server says was made. The base class drives the
 * payment: its Apply calls Pay and then MakeBalance, and its Rollback returns _cost and
 * _resourceCost, so both must hold the price of the whole order. Consume adds the items, logs them
 * and starts ShowResult, a coroutine that shows the popups and ends with the offer to equip.
 * ToJson and FromJson carry the order through a save, with _amount and _recipeType written by
 * AddDetails.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Crafts one item, or several at once.</summary>
[OperationType(5)]
public sealed class CraftItemOperation : CraftOperation
{
    private int _amount;
    /// <summary>
    /// Narrows FindRecipeByName to one type. It is saved as a number, so renumbering
    /// CraftingRecipeType would change the meaning of saved orders.
    /// </summary>
    private CraftingRecipeType _recipeType;

    public CraftItemOperation(JObject json) => FromJson(json);

    /// <param name="resourceCost">The ingredients of one item.</param>
    public CraftItemOperation(long timestamp, CraftingRecipeItemBase recipe, List<CraftingResourceCost> resourceCost, int amount)
    {
        ArgumentNullException.ThrowIfNull(recipe);
        _timeStamp = timestamp;
        _item = recipe.name;
        _amount = amount;
        _recipeType = recipe.type;
        // Both costs are copies multiplied by the amount: a recipe at 50 gold with 4 iron, ordered
        // 3 times, gives 150 gold and 12 iron, and the recipe keeps its own price.
        _cost = recipe.cost with { value = recipe.cost.value * amount };
        _resourceCost = resourceCost.ConvertAll(entry => new CraftingResourceCost(entry.resource, entry.amount * amount));
    }

    /// <summary>Whether the smith sells the item ready-made, because its recipe has no ingredients.</summary>
    private bool isBought => _resourceCost.Count == 0;

    protected override string logName => "operations.craftItem";

    /// <summary>Null if there is no recipe for the item.</summary>
    public CraftingRecipeItemBase? FindRecipeByName(string? name) => CraftingRecipe.FindFilterSort(_recipeType)
        .OfType<CraftingRecipeItemBase>().FirstOrDefault(recipe => recipe.item != null && recipe.item.className == name);

    /// <summary>
    /// Fails for an item that has no recipe of this type, and the base class then shows its
    /// shortage alert. The ingredients passed here are already multiplied by _amount.
    /// </summary>
    protected override bool Pay() =>
        FindRecipeByName(_item) is { } recipe && CraftingRecipe.ConsumeResourcesCost(recipe, _resourceCost, _amount);

    protected override JObject MakeBalance()
    {
        var balance = new JObject();
        BalanceSnapshot.AddMaterials(balance);
        BalanceSnapshot.AddItems(balance);
        return balance;
    }

    protected override void AddDetails(JObject json)
    {
        json["amount"] = _amount;
        json["recipeType"] = (int)_recipeType;
    }

    public override JObject ToJson()
    {
        var json = base.ToJson();
        _cost.AddToLog(json, subtract: true);
        return json;
    }

    public override void FromJson(JObject json)
    {
        base.FromJson(json);
        _amount = json.Int("amount");
        _recipeType = (CraftingRecipeType)json.Int("recipeType");
    }

    /// <summary>Gives the crafted items, and those that the server has added.</summary>
    public override bool Consume(JObject json)
    {
        var player = Player.current;
        var crafted = json.String("item");
        var extras = new List<(string name, int amount)>();
        // Everything is read before anything is given, because the server repeats a confirmation that couldn't be read.
        foreach (var (name, amount) in (json.Object("resultItem") ?? []).Select(made => (made.Key, made.Value.Int())).ToList())
        {
            // Names without a recipe of this type are skipped. For an order of A with the result
            // A: 2, B: 1, the player gets all three items and extras holds B with 1.
            if (FindRecipeByName(name) is not { } recipe)
                continue;
            player.AddItem(recipe.item, amount, ItemSource.Craft);
            if (name != crafted)
                extras.Add((name, amount));
        }
        player.hostBehaviour.StartCoroutine(ShowResult(crafted, extras));
        var log = new JObject { ["timestamp"] = _timeStamp, ["item"] = json.Object("resultItem") };
        AddDetails(log);
        AddIngredients(log);
        player.LogAction("operations.craftItemConsume", log);
        player.onItemsCraft.Fire(player, null, _amount);
        return true;
    }

    private IEnumerator ShowResult(string? craftItem, List<(string name, int amount)> extras)
    {
        if (FindRecipeByName(craftItem) is not { } recipe)
            yield break;
        var text = _amount > 1
            ? Localization.GetMessageFormat("CraftItemOperation.MultiCraft", _amount, recipe.title)
            : Localization.GetMessageFormat(isBought ? "CraftingRecipeItemBase.Bought" : "CraftingRecipeItemBase.SuccessCreate", recipe.title);
        yield return Utilities.WaitForPopup(
            RewardPopup.Create(text, recipe.item!, 0).Titled(isBought ? "RewardPopup.Bought" : "Shop2ChestResultPopup.ForgeTitle"));
        var best = recipe.item!;
        foreach (var (name, amount) in extras)
        {
            // Other extras are in the inventory already and get no popup.
            if (FindRecipeByName(name) is not { cost.currency: GameCurrency.Diamonds } extra)
                continue;
            var message = Localization.GetMessageFormat("CraftingRecipeItem.CreateGLItem", recipe.title, extra.title);
            for (var i = 0; i < amount; i++)
            {
                var reward = RewardItemConversionPopup.Create(message, extra as CraftingRecipeItemTriggered, 0);
                yield return Utilities.WaitForPopup(reward);
                // A false result makes the extra the item to offer; of several, the last one wins.
                if (!reward.result)
                    best = extra.item!;
            }
        }
        yield return OfferToEquip(best, CraftingRecipeItemBase.PromptEquip);
    }
}
