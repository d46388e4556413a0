using System.Collections;

namespace Hexbanner;

/// <summary>The reward for each level from <see cref="FirstLevel"/> on: gold, materials and a creature.</summary>
public sealed class ChestLevelUp : Chest
{
    public const int FirstLevel = 8;

    private const int CommonWeight = 1000, RareWeight = 200, EliteWeight = 40, LegendWeight = 4;
    private const int GoldBase = -3000, GoldStep = 500, GoldInstead = 500;

    /// <summary>A player variable, so that the chest isn't lost when the game is closed before it was opened.</summary>
    private const string PendingKey = "levelUpChest";

    public override string id => "levelup";

    /// <summary>Whether the player has reached a level but hasn't opened its chest yet.</summary>
    public static bool isPending
    {
        get => Player.current.variables.Bool(PendingKey);
        set => Player.current.variables[PendingKey] = value;
    }

    /// <summary>
    /// The contents that the client has given; null when they arrive with the reply to the save, or were refused.
    /// </summary>
    public List<ChestResult>? result { get; private set; }

    public override string GetAdjective() => "";

    public override void Take() => isPending = false;

    public override void Return() => isPending = true;

    public Routine Consume() => Run(ConsumeChest());

    private IEnumerator ConsumeChest()
    {
        var player = Player.current;
        var drawn = GenerateChestResult();
        result = HasTreasure(drawn) ? null : drawn;
        if (result is null)
            yield return Order(new ChestOperation(ChestType.LevelUp, free, drawn), whenOffline: () =>
            {
                GenerateOfflineSlot(drawn);
                result = drawn;
            });
        if (result is null)
            yield break;
        Take();
        Grant(result, new JObject { ["level"] = player.level });
    }

    public static List<ChestResult> GenerateChestResult()
    {
        var player = Player.current;
        var start = player.cache.goldLevelUpBase;
        var step = player.cache.goldLevelUpStep;
        var gold = (start == 0 ? GoldBase : start) + (step == 0 ? GoldStep : step) * player.level;
        List<ChestResult> results =
        [
            new ChestResultGold(gold < 0 ? GoldInstead : gold),
            .. Tables.GenerateChestResources(player, Tables.ChestResourcesTypes.First(size => size.id == "Small"), false),
        ];
        if (DrawCreature(FindCandidates(), [CommonWeight, RareWeight, EliteWeight, LegendWeight]) is { } creature)
            results.Add(new ChestResultUnit(creature, 1));
        return results;
    }
}
