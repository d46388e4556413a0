/*
 * Crafts an item in one of two ways. A great item has been paid for beforehand, and Craft rolls
 * whether a triggered recipe replaces the usual product. For other items CraftWithServer asks for
 * the amount, places an order and pays locally only if the server can't be reached. The two steps
 * communicate through the session: Craft stores a triggered product under this recipe as key, or
 * sets SkipAfterCraft, and AfterCraft reads both to decide what to show.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>An amount of an item.</summary>
public struct ItemCost
{
    public Item? item;
    public int amount;
}

/// <summary>The default recipe of an item. Great items are crafted locally, all others need the server's confirmation.</summary>
public partial class CraftingRecipeItem : CraftingRecipeItemBase
{
    /// <summary>The required player level; 0 uses that of the item.</summary>
    public int levelAvailable;

    /// <summary>Shows the chances of the triggered recipes as numbers.</summary>
    public bool isAccumulated;

    public bool great;

    /// <summary>The grade; 0 uses that of the item.</summary>
    public int grade;

    public List<ItemResource> resources = [];
    public List<ItemCost> items = [];

    /// <summary>The recipes whose products can result from a great craft instead. They register themselves.</summary>
    public List<CraftingRecipeItemTriggered>? triggered { get; set; }

    /// <summary>
    /// Without an item the level is 0, isGreat is false and greatness is -1, so an incomplete
    /// recipe can still be sorted and listed.
    /// </summary>
    public override int minLevel => item == null ? 0 : levelAvailable > 0 ? levelAvailable : item.minLevel;
    public override bool isGreat => item != null && (great || item.isGreat);
    public override int greatness => item == null ? -1 : grade > 0 ? grade : item.greatness;
    public override bool spendImmediately => isGreat;

    public override void FillResourcesCost(ICraftingCostContainer costContainer)
    {
        costContainer.EnsureCapacity(items.Count + resources.Count);
        // Item ingredients with amount 0 are kept, unlike resources, which CraftingCostList.Add
        // drops at 0. The capacity above is therefore an upper limit.
        foreach (var ingredient in items)
            if (ingredient.item != null && ingredient.amount >= 0)
                costContainer.AddCost(ingredient.item.GetResource(), ingredient.amount);
        CraftingCostList.Add(costContainer, resources);
    }

    public override ExchangeOperation? MakeOperation(int amount) =>
        isGreat ? null : new CraftItemOperation(ExchangeOperation.GetTimestamp(), this, GetResourcesCost(), amount);

    public override IEnumerator? Craft(CraftingSession session)
    {
        if (!isGreat)
            return CraftWithServer(session);
        var rolls = new JArray();
        var product = Roll(session, rolls);
        if (product is null)
            base.Craft(session);
        else
        {
            session.Set(this, product);
            product.Craft(session);
            session.log["recipe"] = name;
        }
        // Failed rolls are logged too, so the log shows the value and the chance of every
        // candidate tried.
        if (rolls.Count > 0)
            session.log["rolls"] = rolls;
        return null;
    }

    /// <summary>The first triggered recipe whose random roll succeeds.</summary>
    private CraftingRecipeItemTriggered? Roll(CraftingSession session, JArray rolls)
    {
        var player = Player.current;
        // Every candidate gets a draw of its own until one succeeds, so the order of the list
        // matters. If values are uniform from 0 to 1 and the chances are 0.1 and 0.2, the second
        // wins in 0.9 × 0.2 = 18% of crafts.
        foreach (var candidate in triggered ?? [])
        {
            var stream = player.GetNumSeedItem(session.recipe.minLevel, (int)session.recipe.type);
            var value = player.GetRandomValue(stream);
            rolls.Add(new JObject { ["v"] = value, ["c"] = candidate.probability });
            if (value < candidate.probability)
                return candidate;
        }
        return null;
    }

    private IEnumerator CraftWithServer(CraftingSession session)
    {
        var cost = GetResourcesCost();
        var choice = new MultiCraft(this, cost);
        yield return choice.Ask();
        // A cancelled choice is -1, so no order is placed and AfterCraft shows nothing.
        if (choice.amount < 1)
        {
            session.Set(CraftingSession.SkipAfterCraft, true);
            yield break;
        }
        var isOffline = false;
        // The callback runs while the order is being processed, and isOffline is read after it has
        // finished. Other refusals are shown to the player and don't lead to the offline craft.
        yield return ExchangeOrder.Place(MakeOperation(choice.amount)!, whenRefused: refused =>
        {
            isOffline = refused.error!.CheckOffline();
            if (!isOffline)
                refused.ShowError();
        });
        if (isOffline)
        {
            var prompt = PromptPopup.Create(Localization.GetMessage("CraftingRecipeItem.OfflineCraft"), 1, 1);
            yield return prompt.WaitForResult();
            // Crafts a single piece, whatever number was chosen; the prompt has said so.
            if (prompt.result == PromptPopupResult.Yes && ConsumeResourcesCost(this, cost, 1))
            {
                base.Craft(session);
                yield break;
            }
        }
        // Reached after an accepted order, a refusal, a declined prompt or a failed payment; only
        // the local craft above leaves AfterCraft to the base class.
        session.Set(CraftingSession.SkipAfterCraft, true);
    }

    public override IEnumerator? AfterCraft(CraftingSession session)
    {
        // This check comes first, so a skipped craft never reaches the popups. The cast below
        // holds because Craft stores nothing but a triggered recipe under this key.
        if (session.Get(CraftingSession.SkipAfterCraft, out _))
            return null;
        return session.Get(this, out var product)
            ? ShowTriggered((CraftingRecipeItemTriggered)product!, session)
            : base.AfterCraft(session);
    }

    private IEnumerator ShowTriggered(CraftingRecipeItemTriggered product, CraftingSession session)
    {
        var message = Localization.GetMessageFormat("CraftingRecipeItem.CreateGLItem", title, product.title);
        var popup = RewardItemConversionPopup.Create(message, product, 0);
        yield return Utilities.WaitForPopup(popup);
        // The player may have converted the item immediately.
        if (popup!.result)
            yield break;
        // Offers to equip the item only if the player has kept it, since a conversion has consumed
        // it.
        yield return Utilities.WaitForPopup(PromptEquip(product.item!, session));
    }
}
