/*
 * Pays for an amulet and hands it over once the server's reply has told its kind and level. Pay
 * takes the resources and the recipe's cost, and MakeBalance reports the player's materials and
 * diamonds. Consume adds the amulet as a number of pieces, updates the recipe's record, logs the
 * craft and starts ShowResult, which shows the popups one after another and finally offers to
 * equip the amulet.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Crafts an amulet. The server draws its kind, and whether it gets a better grade.</summary>
[OperationType(8)]
public sealed class CraftItemAmuletOperation : CraftOperation
{
    public CraftItemAmuletOperation(JObject json) => FromJson(json);

    public CraftItemAmuletOperation(long timestamp, CraftingRecipeItemAmulet recipe, List<CraftingResourceCost>? resourceCost)
    {
        ArgumentNullException.ThrowIfNull(recipe);
        _timeStamp = timestamp;
        _item = recipe.name;
        _cost = recipe.cost;
        // Never null after this constructor, so Pay can go through the list without a check.
        _resourceCost = resourceCost ?? [];
    }

    protected override string logName => "operations.craftItemAmulet";

    public static CraftingRecipeItemAmulet? FindRecipeByName(string? name) => CraftingRecipe
        .FindFilterSort(CraftingRecipeType.Amulet).OfType<CraftingRecipeItemAmulet>().FirstOrDefault(recipe => recipe.name == name);

    protected override bool Pay()
    {
        // A resource can occur in several entries, so its amounts are added up first: with 4 in
        // stock, two entries of 3 would each pass alone, but together they need 6.
        var needed = _resourceCost.GroupBy(entry => entry.resource, entry => entry.amount);
        // Money and resources are all checked before the first is spent, so a refusal here takes
        // nothing.
        if (!Player.current.Check(_cost) || needed.Any(entry => entry.Key.GetAvailableAmount() < entry.Sum()))
            return false;
        foreach (var entry in _resourceCost)
            entry.resource.Spend(entry.amount);
        return Player.current.Spend(_cost, "Enchant", "Apply");
    }

    protected override JObject MakeBalance()
    {
        var balance = new JObject();
        BalanceSnapshot.AddMaterials(balance);
        BalanceSnapshot.AddMoney(balance, GameCurrency.Diamonds);
        return balance;
    }

    public override bool Consume(JObject json)
    {
        // The name in the reply replaces the operation's own, and both the recipe and the log
        // entry go by it.
        _item = json.String("item") ?? "";
        var player = Player.current;
        var level = json.Int("level", -1);
        var isLucky = json.Bool("success");
        // A reply without a level, or with an unknown recipe or amulet, ends here with nothing
        // added, logged or shown.
        if (level < 0 || FindRecipeByName(_item) is not { } recipe || Item.Find(json.String("amuletType")) is not ItemAmulet amulet)
            return true;
        // Amulets are kept as an amount of pieces, so the level is converted before it is added.
        var pieces = ItemAmulet.GetAmountWoodAmulet(level);
        player.AddItem(amulet, pieces, ItemSource.Craft);
        recipe.UpdateRecord();
        var log = new JObject
        {
            ["timestamp"] = _timeStamp,
            ["recipe"] = _item,
            ["level"] = level,
            ["result"] = new JObject { ["type"] = "amulet", ["id"] = amulet.className, ["amount"] = pieces },
        };
        AddIngredients(log);
        player.LogAction("operations.craftItemAmuletConsume", log);
        // The operation is no component and can't run a coroutine itself, so the player's host
        // does. The pieces are already added by then, which ShowResult relies on.
        player.hostBehaviour.StartCoroutine(ShowResult(amulet, level, isLucky));
        player.onItemsCraft.Fire(player, recipe, 1);
        return true;
    }

    /// <param name="success">Whether the amulet has a better grade than the recipe's.</param>
    private static IEnumerator ShowResult(ItemAmulet amulet, int level, bool success)
    {
        // A better grade is one level above the recipe's: a lucky amulet of level 3 is shown as
        // going from 2 to 3, an ordinary one from 3 to 3.
        var crafted = CommonUI.current.MakeCraftAmuletInfoPopup(amulet, success ? level - 1 : level, level);
        yield return Utilities.WaitForPopup(crafted);
        // Read only after the first popup is gone, so it reflects what the player owns at that
        // moment.
        var owned = Player.current.GetItem(amulet);
        var pieces = owned?.amount ?? 0;
        // Compares the amounts before and after the craft: if 3 pieces were added and 7 are owned
        // now, the levels are worked out for 4 and 7.
        CraftingRecipeItemAmulet.GetUpgradeLevel(
            pieces - ItemAmulet.GetAmountWoodAmulet(level), pieces, out var lowest, out var highest);
        var card = CommonUI.current.MakeItemAccessoryInfoPopup(owned, amulet, highest, true, lowest);
        yield return Utilities.WaitForPopup(card);
        yield return OfferToEquip(amulet, CraftingRecipeItemAmulet.PromptEquipt);
    }
}
