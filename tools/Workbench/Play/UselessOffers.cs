/*
 * Checks what is on sale while the game runs and files a reason for each thing that is of no use
 * to the player. Step gathers goods from the active offers, the unit market and the open creature
 * shop, and passes them to Judge. Judge asks a fault finder for a reason, null meaning that the
 * offer is useful, and files the player's level under the text of that reason. The set of judged
 * things keeps a thing from counting twice a day and also gives Print its total.
 */
namespace Hexbanner.Workbench;

/// <summary>
/// Records what was for sale on a day on which the player had no use for it: what he couldn't buy, had already, had surpassed, or
/// got for less elsewhere.
/// </summary>
internal sealed class UselessOffers(Coverage coverage)
{
    private const int FramesBetweenLooks = 15;

    /// <summary>What was judged already. Each thing is judged once a day, before the player can buy it.</summary>
    private readonly HashSet<(DateTime Day, string Seller, string Thing)> seen = [];

    /// <summary>The player's level on each day.</summary>
    private readonly SortedDictionary<string, List<int>> found = new(StringComparer.Ordinal);

    private static Player player => Player.current;

    /// <summary>Call this after every frame in which the player's save is loaded.</summary>
    public void Step()
    {
        if (Time.frameCount % FramesBetweenLooks != 0)
            return;
        // The fault is looked for inside a lambda, so Judge pays for the search only when the
        // thing is new that day.
        foreach (var offer in player.offers.activeOffers)
            foreach (var (good, price) in FindGoods(offer))
                Judge(coverage.NameOf(offer.id), good.id, () => FindFault(good, price));
        if (player.level >= UnitRefill.MinLevel)
            foreach (var slot in player.unitRefill.slots)
                JudgeCreature("market", slot.creature);
        // The shop is judged only while its popup exists; entries without a known creature are
        // dropped by JudgeCreature.
        if (EngineObject.FindObjectOfType<CreaturesShopPopup>() is { } shop)
            foreach (var stock in shop.creatures)
                JudgeCreature("shop on the map", CreatureMetadata.Find(stock?.creatureName));
    }

    public void Print()
    {
        Console.WriteLine($"offers that were useless to the player: {found.Sum(entry => entry.Value.Count)} of {seen.Count}");
        // Levels stand in the order in which they were recorded, so 5, 5, 7 prints as "3 times,
        // level 5 to 7".
        foreach (var (what, levels) in found)
            Console.WriteLine($"    {what}: {levels.Count} times, level {levels[0]} to {levels[^1]}");
    }

    /// <summary>
    /// The price is null where there is nothing to compare: for purchases of type Purchase, and for
    /// goods in bundles, which have no price of their own here. A creature offer is wrapped as a
    /// JSON good so that the same reader handles it.
    /// </summary>
    private static IEnumerable<(ComplexBundleType Good, GameCost? Price)> FindGoods(Offer offer) => offer switch
    {
        ComplexItemOffer { type.mustHideVisualSlot: false } part => [(part.type, part.typePrice == TypePriceItem.Purchase ? null : part.GetGameCost())],
        BundleOffer bundle => FindGoods(offer.id, bundle.items),
        PresentBundleOffer present => FindGoods(offer.id, present.items),
        CreatureOfferBase creatures => FindGoods(offer.id, [new JObject { ["type"] = "creature", ["itemId"] = creatures.creature.className }]),
        _ => [],
    };

    /// <summary>
    /// A missing list gives no goods, and OfType drops whatever ReadGood returns as null or as
    /// another type.
    /// </summary>
    private static IEnumerable<(ComplexBundleType Good, GameCost? Price)> FindGoods(int offer, JArray? goods) =>
        (goods ?? []).Select(good => BundleOffer.ReadGood(offer, (JObject)good!)).OfType<ComplexBundleType>().Select(good => (good, (GameCost?)null));

    private void JudgeCreature(string seller, CreatureMetadata? creature)
    {
        if (creature != null)
            Judge(seller, creature.className, () => IsFull(creature) ? "his stack is full" : null);
    }

    private void Judge(string seller, string thing, Func<string?> findFault)
    {
        // The order matters: the thing is marked as seen before its fault is sought, so a useful
        // offer also counts in the total, and buying it later that day can't turn it into "he has
        // it". The day changes at midnight UTC.
        if (!seen.Add((Clock.utcNow.Date, seller, thing)) || findFault() is not { } fault)
            return;
        var what = $"{seller}: {thing}, {fault}";
        // The key is the whole text of seller, thing and fault without the day, so the same fault
        // on three days makes one entry with three levels.
        found.TryAdd(what, []);
        found[what].Add(player.level);
    }

    /// <summary>
    /// The first matching case wins. A spell below its highest level falls through to the checks
    /// for availability and price. A scroll is useless only when all spells of the player's
    /// factions are complete; one he lacks compares as null and so counts as incomplete. Prices are
    /// compared in the same currency only: asked 100 and usually 80 is a fault, 80 and 80 is not.
    /// </summary>
    private static string? FindFault(ComplexBundleType good, GameCost? price) => good switch
    {
        // Everybody can get his first creatures of a kind in a bundle.
        CreatureGood => IsFull(CreatureMetadata.Find(good.id)!) ? "his stack is full" : null,
        ItemGood => FindFault(Item.Find(good.id)!, price),
        ComplexBundleSpell when player.GetAvailableSpellNew(good.id) is { } spell && spell.level >= Spell.Find(good.id)!.maxLevel => "complete",
        ComplexBundleScroll when player.factions.SelectMany(hero => Tables.GetFaction(hero.faction).spellsName ?? []).SelectMany(tree => tree)
            .All(name => player.GetAvailableSpellNew(name)?.level >= Spell.Find(name)!.maxLevel) => "all spells are complete",
        { isAvailableBuy: false } => "can't be bought",
        _ => price is { value: > 0 } asked && good.GetPreferredCost(asked.currency) is { } usual
            && usual.currency == asked.currency && usual.value < asked.value ? "costs less elsewhere" : null,
    };

    private static string? FindFault(Item item, GameCost? price)
    {
        if (item.minLevel > player.level)
            return "above his level";
        if (player.GetItem(item) is { amount: > 0 })
            return "he has it";
        // Better means the same slot and a higher required level; the items' attributes aren't
        // compared.
        if (player.items.Any(owned => owned.amount > 0 && owned.item.slot == item.slot && owned.item.minLevel > item.minLevel))
            return "he has a better one";
        // The smith counts only if his recipe costs less in the same currency and the check of its
        // resources for one piece succeeds.
        return price is { } asked && CraftingRecipeItemBase.FindRecipe(item) is { } recipe && recipe.cost.currency == asked.currency
            && recipe.cost.value < asked.value && CraftingRecipe.CheckResourcesCost(recipe, recipe.GetResourcesCost(), 1)
            ? "the smith makes it for less" : null;
    }

    /// <summary>
    /// A creature that the player has no entry for is not full.
    /// </summary>
    private static bool IsFull(CreatureMetadata creature) =>
        player.GetAvaliableUnit(creature.className) is { } owned && owned.amount >= creature.GetMaxCreatures(player.mainEquipPreset);
}
