namespace Hexbanner;

/// <summary>A battle on the <see cref="WaysideRoad"/>, against an army that is measured by the squad which the player leads.</summary>
public sealed class WaysideBattleConfiguration : BattleConfiguration
{
    /// <summary>Each is introduced before the battle, and nobody wants to read more at once.</summary>
    private const int MostStrangers = 2;

    private const int MostScouts = 4;

    /// <summary>Chiefs cast from this level on, when the player has had time to try it himself.</summary>
    private const int LevelOfCasters = 7;

    private readonly WaysideRank rank = WaysideRoad.rank;
    private readonly int streak = WaysideRoad.streak;
    private readonly CreatureMetadata[] kinds;
    private readonly IPlayerProvider leader;

    private sealed record Stranger(int level, CreatureFaction faction) : IPlayerProvider
    {
        public string skinId => faction + "Common";
    }

    private WaysideBattleConfiguration(Player player, WaysideRoad.Land land)
    {
        scene = land.arena;
        kinds = Draw(player, land.people);
        leader = rank == WaysideRank.Chief && player.level >= LevelOfCasters
            ? new ArmyHero(land.people, player.level)
            : new Stranger(player.level, land.people);
    }

    public static WaysideBattleConfiguration ForPlayer(Player player) => new(player, WaysideRoad.land);

    /// <summary>As many stacks as the player has. Scouts are few and of the simple kinds; a chief brings his best.</summary>
    private CreatureMetadata[] Draw(Player player, CreatureFaction people)
    {
        var all = CreatureMetadata.EnsurePalette().Where(kind => kind.faction == people && kind.CheckAvailableForPlayer())
            .OrderBy(kind => kind.leadership).Take(3 + (int)rank + player.level * (2 + (int)rank) / 7).ToList();
        var drawn = all.OrderBy(kind => rank == WaysideRank.Chief && kind == all[^1] ? -1 : GlobalRandom.value).ToList();
        var strangers = drawn.FindAll(kind => !player.seenUnits.Contains(kind.className));
        drawn.RemoveAll(strangers.Skip(MostStrangers).Contains);
        var stacks = Math.Clamp(player.GetPickedUnitCount(), 1, rank == WaysideRank.Scouts ? MostScouts : Player.SquadSize);
        return [.. Enumerable.Range(0, stacks).Select(i => drawn[i % drawn.Count])];
    }

    /// <summary>Of the enemies, as a share of the player's. Beginners win more easily.</summary>
    private float strength =>
        Math.Min(0.78f, 0.58f + 0.02f * leader.level) * fortune
        * rank switch { WaysideRank.Scouts => 0.85f, WaysideRank.Band => 1.08f, _ => leader is ArmyHero ? 1.08f : 1.2f };

    /// <summary>Each defeat thins the enemies out, and a long row of victories draws more: nobody is stuck, nobody bored.</summary>
    private float fortune => streak < 0 ? MathF.Pow(0.85f, -streak) : 1 + 0.02f * Math.Clamp(streak - 5, 0, 10);

    public override string category => "PvE";
    public override bool isAiBattleAllowed => true;
    public override string? FillAutoBattleLog(JObject log) => null;

    public override bool GetEnemySlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        (slot, outerMorale) = (default, OwnMorale);
        var place = Array.IndexOf(Tables.UnitPlacement[kinds.Length - 1], index);
        if (place < 0)
            return false;
        var (kind, share) = (kinds[place], strength * PlayerArmy().Sum(Strength) / kinds.Length);
        slot = new() { creature = kind, count = Math.Max(1, (int)MathF.Round(share / kind.coolness / kind.leadership)) };
        return true;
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
        SpellTutorial.AddIfDue(scene);
        SpecialTutorial.AddIfDue(scene);
    }

    /// <summary>No chests and tasks add experience, so a victory brings more: a level at first, later a third of one.</summary>
    public override void ConfigureBattleResult(BattleScene scene)
    {
        var level = Math.Clamp(leader.level, 1, Tables.Levels.Length - 1);
        var wanted = (Tables.Levels[level].XP - Tables.Levels[level - 1].XP) / Math.Max(1, level / 5f) + 1;
        ConfigureBattleResultBase(scene, 1, wanted / (XpPerLeadership * CalcFullLeadership(scene.cpuPlayer!.totalArmy)));
        WaysideRoad.Note(BattleResult.win);
    }
}
