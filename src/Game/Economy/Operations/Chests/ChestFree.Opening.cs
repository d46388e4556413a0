/*
 * Draws the contents of a free chest and grants them. Consume takes a chest from the store and
 * runs ConsumeUnconditionally, which grants a plain draw at once but sends one with treasure to
 * the server as a proposal. The flag reports success back, and Consume returns the chest when it
 * stays false. The result property keeps a draw that was granted here.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class ChestFree
{
    private const int GoldMin = 100;
    private const int GoldMax = 120;
    private const int DiamondsFromLevel = 5;
    private const float DiamondsInsteadCreatures = 0.34f;

    /// <summary>Who has no more kinds than this gets those of other factions.</summary>
    private const int FewKinds = 3;

    private static readonly int[] rarenessWeights = [1100, 200, 20];

    /// <summary>What was drawn here last; null when the contents come with the save.</summary>
    public List<ChestResult>? result { get; private set; }

    public IEnumerator Consume()
    {
        if (count == 0)
            yield break;
        // Noted before Take lowers the count: only a full store restarts the timer, otherwise the
        // time already gathered for the next chest is kept.
        var (isFull, flag) = (count == MaxStored, new ValueRef<bool>());
        // Taken before the wait, so that a second call in the meantime can't open the same chest.
        Take(1);
        yield return Run(ConsumeUnconditionally(null, flag));
        // A chest that the server refuses to open stays closed.
        if (!flag.Value)
            Take(-1);
        else if (isFull)
            _timeSinceChest = 0;
    }

    private void Take(int chests)
    {
        // Take(-1) undoes Take(1) in both counters; the cap matters if a new chest arrived during
        // the wait.
        Player.current.allOpenChestFree += chests;
        count = Math.Min(count - chests, MaxStored);
        onUpdateChest.Fire();
    }

    /// <summary>The flag tells whether the chest was opened, here or by the server.</summary>
    public IEnumerator ConsumeUnconditionally(JObject? extraLog, ValueRef<bool> flag)
    {
        var drawn = GenerateChestResult();
        result = HasTreasure(drawn) ? null : drawn;
        if (result is null)
            yield return Run(Order(ChestType.Free, free, flag, proposal: drawn, whenOffline: () =>
            {
                GenerateOfflineSlot(drawn);
                result = drawn;
            }));
        if (result is null)
            yield break;
        Grant(result, extraLog);
        flag.Value = true;
    }

    public List<ChestResult> GenerateChestResult()
    {
        var player = Player.current;
        var gold = player.cache.goldChestFree;
        // Draw leaves out its upper bound, hence GoldMax + 1.
        var results = new List<ChestResult>(4) { new ChestResultGold(gold >= 1 ? gold : Draw(GoldMin, GoldMax + 1)) };
        // With 3 kinds or fewer the player's own faction is left out; Unknown stands for no ban.
        var banned = player.unitsAvailable.Count <= FewKinds ? player.faction : CreatureFaction.Unknown;
        var candidates = FindCandidates(unit => unit.faction != banned && unit.rareness < CreatureRareness.Legend);
        if (player.level >= DiamondsFromLevel && DrawChance(DiamondsInsteadCreatures))
            results.Add(new ChestResultDiamonds(1, "ChestFree"));
        else
            AddCreature(results, candidates);
        var vars = player.cache.vars;
        var levels = player.level - vars.freeChestResDropStartLevel;
        // The maximum caps only the growth, not the sum: a start of 0.1 and a maximum of 0.3 can
        // reach 0.4.
        if (levels >= 0 && DrawChance(vars.freeChestResDropProbabilityStart
            + Math.Min(vars.freeChestResDropProbabilityInc * levels, vars.freeChestResDropProbabilityMax)))
        {
            var id = Tables.AvailableChestFreeResources[Draw(0, Tables.AvailableChestFreeResources.Length)];
            results.Add(new ChestResultResources(id, Draw(1, 3)));
        }
        else
            AddCreature(results, candidates);
        return Finish(results);
    }

    private static void AddCreature(List<ChestResult> results, List<CreatureMetadata> candidates)
    {
        if (DrawCreature(candidates, rarenessWeights) is { } creature)
            results.Add(new ChestResultUnit(creature, Draw(1, 3)));
    }
}
