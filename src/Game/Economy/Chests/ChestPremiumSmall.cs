/*
 * Sells a chest for diamonds with no cooldown, and separately draws the contents of treasures on
 * the map. Purchases and offers pass through Order, while GenerateChestResultOld draws the
 * creatures here and applies them itself, so its caller must not grant them again.
 */
using System.Collections;

namespace Hexbanner;

public sealed class ChestPremiumSmall : CoolingChest
{
    public const string Id = "premium_small";

    private const int CreatureSlots = 5;

    private static readonly int[] rarenessWeights = [1000, 200, 30];

    /// <summary>Weights for the creature that is added if all others are common.</summary>
    private static readonly int[] forcedWeights = [0, 200, 30];

    public override string id => Id;
    public override float cooldown => 0;

    /// <summary>In diamonds.</summary>
    public int cost => 70;

    public bool CheckCost() => Player.current.Check(new(GameCurrency.Diamonds, cost));

    public override string GetAdjective() => Localization.GetMessage("ChestPremiumSmall.PremiumSmall");

    /// <summary>
    /// Skips the base method, which would make the chest unavailable; only the opening is counted.
    /// </summary>
    public override void Take() => CountOpening();

    /// <param name="question">Asked before the player pays.</param>
    public IEnumerator Consume(string? question = null)
    {
        if (isAvailable)
            yield return Order(new ChestOperation(ChestType.PremiumSmall, Diamonds(cost)), question: question);
    }

    public IEnumerator ConsumeExtraCost(GameCost cost, ValueRef<bool>? flag, int offerId) =>
        Order(ChestType.PremiumSmall, cost, flag, offerId);

    /// <summary>Draws the contents of a treasure on the map, and gives them to the player.</summary>
    public static List<ChestResult> GenerateChestResultOld()
    {
        var results = new List<ChestResult>(CreatureSlots + 1);
        var candidates = FindCandidates();
        var isRare = false;
        for (var i = 0; i < CreatureSlots; i++)
        {
            // A draw without a creature leaves its slot out, so the list can end up with fewer
            // than five.
            if (DrawCreature(candidates, rarenessWeights, evenly: true) is not { } creature)
                continue;
            isRare |= creature.rareness >= CreatureRareness.Rare;
            // The upper bound of Draw is exclusive, so creatures below elite come once or twice,
            // and elite ones once.
            var amount = creature.rareness >= CreatureRareness.Elite ? 1 : Draw(1, 3);
            results.Add(new ChestResultUnitPremiumSmall(creature, amount));
        }
        // Must run before the experience is added, or the replacement in AddRareCreature could hit
        // the experience instead of a creature.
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
        // Shrinks the caller's list, which is fine only because nothing is drawn from it
        // afterwards.
        candidates.RemoveAll(unit => unit.rareness < CreatureRareness.Rare);
        if (DrawCreature(candidates, forcedWeights, evenly: true) is not { } creature)
            return;
        // Fills a free slot if there is one; otherwise a random common creature gives way, so that
        // the number stays at five.
        if (results.Count < CreatureSlots)
            results.Add(new ChestResultUnitPremiumSmall(creature, 1));
        else
            results[GlobalRandom.Range(0, results.Count)] = new ChestResultUnitPremium(creature, 1);
    }
}
