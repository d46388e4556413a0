namespace Hexbanner;

/// <summary>A band of strangers stands in the way: the player meets armies as strong as his level lets him beat.</summary>
public sealed class WaysideBattleConfiguration : BattleConfiguration
{
    private const int Stacks = 5;

    /// <summary>Creatures up to this level may come to the first battles already.</summary>
    private const int EarlyLevel = 9;

    private static readonly string[] arenas = ["battle", "arena_1", "arena_2", "arena_3", "arena_4", "arena_5"];

    private readonly BattleArmy enemy;
    private readonly Stranger leader;

    private sealed record Stranger(int level, CreatureFaction faction) : IPlayerProvider
    {
        public string skinId => faction + "Common";
    }

    private WaysideBattleConfiguration(Player player, CreatureFaction faction)
    {
        enemy = Draw(player, faction, StrengthOf(player.level));
        leader = new Stranger(player.level, faction);
        scene = arenas[GlobalRandom.Range(0, arenas.Length)];
    }

    public static WaysideBattleConfiguration ForPlayer(Player player)
    {
        var factions = Enum.GetValues<CreatureFaction>()
            .Where(faction => faction != CreatureFaction.Unknown && faction != player.faction).ToArray();
        return new(player, factions[GlobalRandom.Range(0, factions.Length)]);
    }

    /// <summary>The creatures of a faction that come to the player's battles already.</summary>
    public static List<CreatureMetadata> FindKinds(Player player, CreatureFaction faction)
    {
        var kinds = CreatureMetadata.EnsurePalette()
            .Where(creature => creature.faction == faction && creature.CheckAvailableForPlayer())
            .OrderBy(creature => creature.minLevel).ThenBy(creature => creature.factionOrder).ToList();
        var known = Math.Max(Stacks + 1, kinds.Count(creature => creature.minLevel <= Math.Max(player.level, EarlyLevel)));
        return [.. kinds.Take(known)];
    }

    /// <summary>Of the strangers, measured by the player's army: beginners win more easily.</summary>
    private static float StrengthOf(int level) => Math.Min(0.9f, 0.55f + 0.025f * level);

    /// <summary>Some of them, as many of each as would follow the player.</summary>
    private static BattleArmy Draw(Player player, CreatureFaction faction, float strength)
    {
        var drawn = FindKinds(player, faction).OrderBy(_ => GlobalRandom.value).Take(Stacks);
        return new([.. drawn.Select(creature => new BattleSlotConfiguration
        {
            creature = creature,
            count = Math.Max(1, (int)(strength * player.GetLeadership(creature.profession, -1) / creature.leadership)),
        })]);
    }

    public override string category => "PvE";
    public override bool isAiBattleAllowed => true;
    public override string? FillAutoBattleLog(JObject log) => null;

    public override bool GetEnemySlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        outerMorale = OwnMorale;
        return enemy.GetSlot(index, out slot);
    }

    public override BattlePlayerBase? CreateBattlePlayer(PlayerLocation location, GameObject host)
    {
        var side = base.CreateBattlePlayer(location, host);
        if (side is BattleCpuPlayer computer)
            computer.Setup(leader, null);
        return side;
    }

    public override void AwakeBattleScene(BattleScene scene)
    {
        base.AwakeBattleScene(scene);
        // So many strangers would take long to introduce.
        scene.showEncountered = false;
    }

    public override void ConfigureBattleResult(BattleScene scene) => ConfigureBattleResultBase(scene, 1, 1);
}
