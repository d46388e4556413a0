using System.Collections;

namespace Hexbanner;

public sealed partial class ChestFree
{
    private const int GoldMin = 100;
    private const int GoldMax = 120;
    private const int DiamondsMin = 1;
    private const int DiamondsMax = 1;
    private const int DiamondsFromLevel = 5;
    private const float DiamondsInsteadCreatures = 0.34f;

    /// <summary>Players with at most this many kinds of creatures only get kinds of other factions.</summary>
    private const int FewKinds = 3;

    private static readonly int[] rarenessWeights = [1100, 200, 20];

    /// <summary>The contents that the client has given; null when they arrive with the reply to the save.</summary>
    public List<ChestResult>? result { get; private set; }

    /// <summary>Runs on the player's object, so that it continues when the screen closes.</summary>
    private Routine? _opening;

    public IEnumerator Consume()
    {
        result = null;
        if (count > 0 && _opening is not { isDone: false })
            yield return _opening = Run(ConsumeUnconditionally(null));
    }

    public IEnumerator ConsumeUnconditionally(JObject? extraLog)
    {
        var drawn = GenerateChestResult();
        result = HasTreasure(drawn) ? null : drawn;
        if (result is null)
            yield return Order(new ChestOperation(ChestType.Free, free, drawn), whenOffline: () =>
            {
                GenerateOfflineSlot(drawn);
                result = drawn;
            });
        if (result is null)
            yield break;
        Grant(result, extraLog);
        Take();
    }

    public List<ChestResult> GenerateChestResult()
    {
        var player = Player.current;
        var gold = player.cache.goldChestFree;
        var results = new List<ChestResult>(4) { new ChestResultGold(gold >= 1 ? gold : Draw(GoldMin, GoldMax + 1)) };
        var banned = player.unitsAvailable.Count <= FewKinds ? player.faction : CreatureFaction.Unknown;
        var candidates = FindCandidates(unit => unit.faction != banned && unit.rareness < CreatureRareness.Legend);
        if (player.level >= DiamondsFromLevel && DrawChance(DiamondsInsteadCreatures))
        {
            // The result isn't used, but later results of this random stream depend on the number of draws.
            Draw(0, 100);
            results.Add(new ChestResultDiamonds(Draw(DiamondsMin, DiamondsMax + 1), "ChestFree"));
        }
        else
            AddCreature(results, candidates);
        var vars = player.cache.vars;
        var levels = player.level - vars.freeChestResDropStartLevel;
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
