/*
 * Opens the two premium chests, mostly by handing an Order its chest type, price and offer.
 * Consume is the purchase at the chest's own price, which checks availability and diamonds and
 * counts the opening once paid. The ExtraCost methods serve offers and parcels, where the caller
 * sets the price and nothing is checked or counted here. GenerateChestResultOld draws and grants a
 * small chest's contents locally, without an order.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class ChestPremium
{
    public IEnumerator Consume()
    {
        if (isAvailable && CheckCost())
            yield return Run(Order(ChestType.Premium, Diamonds(cost), null, whenPaid: CountOpening));
    }

    // Chests that were bought or given elsewhere.
    public IEnumerator ConsumeExtraCost(GameCost cost, bool isParcel, ValueRef<bool>? flag, int offerId) =>
        Order(ChestType.Premium, cost, flag, offerId, isParcel);

    public IEnumerator ConsumeWithLegendExtraCost(GameCost cost, bool isParcel, ValueRef<bool>? flag, int offerId) =>
        Order(ChestType.PremiumWithLegend, cost, flag, offerId, isParcel);

    public IEnumerator ConsumeSpecialExtraCost(GameCost cost, bool isParcel, ValueRef<bool>? flag, int offerId) =>
        Order(ChestType.PremiumSpecial, cost, flag, offerId, isParcel);
}

public sealed partial class ChestPremiumSmall
{
    private const int CreatureSlots = 5;

    private static readonly int[] rarenessWeights = [1000, 200, 30];

    /// <summary>For the one creature that must be better than common.</summary>
    private static readonly int[] forcedWeights = [0, 200, 30];

    public IEnumerator Consume()
    {
        if (isAvailable && CheckCost())
            yield return Run(Order(ChestType.PremiumSmall, Diamonds(cost), null, whenPaid: CountOpening));
    }

    public IEnumerator ConsumeExtraCost(GameCost cost, bool isParcel, ValueRef<bool>? flag, int offerId) =>
        Order(ChestType.PremiumSmall, cost, flag, offerId, isParcel);

    /// <summary>A treasure on the map: drawn, given and returned at once.</summary>
    public static List<ChestResult> GenerateChestResultOld()
    {
        // Room for five creatures and the leadership points.
        var results = new List<ChestResult>(CreatureSlots + 1);
        var (candidates, isRare) = (FindCandidates(), false);
        for (var i = 0; i < CreatureSlots; i++)
        {
            // A draw without a creature leaves its slot out, so there may be fewer than five
            // entries.
            if (DrawCreature(candidates, rarenessWeights, evenly: true) is not { } creature)
                continue;
            isRare |= creature.rareness >= CreatureRareness.Rare;
            var amount = creature.rareness >= CreatureRareness.Elite ? 1 : Draw(1, 3);
            results.Add(new ChestResultUnitPremiumSmall(creature, amount));
        }
        // Has to precede the leadership points, because AddRareCreature counts all entries and may
        // overwrite any of them.
        if (!isRare)
            AddRareCreature(results, candidates);
        if (Player.current.level >= 1)
            AddPremiumXPResult(results, XPOfLeadership);
        Utilities.Shuffle(results);
        ApplyChestResult(results);
        return results;
    }

    private static void AddRareCreature(List<ChestResult> results, List<CreatureMetadata> candidates)
    {
        // Shrinks the caller's list, which isn't drawn from again.
        candidates.RemoveAll(unit => unit.rareness < CreatureRareness.Rare);
        if (DrawCreature(candidates, forcedWeights, evenly: true) is not { } creature)
            return;
        // With 4 entries the rare creature is added as the fifth; with 5 it replaces one at
        // random, so there are never more than five creatures.
        if (results.Count < CreatureSlots)
            results.Add(new ChestResultUnitPremiumSmall(creature, 1));
        else
            results[GlobalRandom.Range(0, results.Count)] = new ChestResultUnitPremium(creature, 1);
    }
}
