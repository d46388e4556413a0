namespace Hexbanner;

/// <summary>Two armies that computers lead, and a seed for all that chance decides.</summary>
public sealed class ArmyBattleConfiguration(int seed, BattleArmy left, BattleArmy right) : BattleConfiguration
{
    /// <summary>Decides for both sides; without it the computer does.</summary>
    public BattleStateBase? mind;

    /// <summary>
    /// The army on the left is led by whoever sits at this device: as its hero, or as himself if it has none.
    /// </summary>
    public bool isPlayed;

    /// <summary>Diamonds for which the battle can be left to chance; 0 when it can't.</summary>
    public int autoBattleCost;

    public override string? category => null;
    public override string? FillAutoBattleLog(JObject log) => null;

    public override bool GetPlayerSlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        outerMorale = OwnMorale;
        return left.GetSlot(index, out slot);
    }

    public override bool GetEnemySlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        outerMorale = OwnMorale;
        return right.GetSlot(index, out slot);
    }

    public override void AwakeBattleScene(BattleScene scene) =>
        (scene.random, scene.showEncountered) = (new BattleRandom(seed), false);

    /// <summary>What chance decides about the arena is drawn now, and not while somebody looks for targets.</summary>
    public override void BattleStart(BattleScene scene)
    {
        foreach (var points in EngineObject.FindObjectsOfType<InfernalPoints>())
            points.EnsureSet(scene.random);
    }

    public override bool isAiBattleAllowed => isPlayed;

    public override bool isAutoBattleAllowed => autoBattleCost > 0;

    public override bool GetAutoBattleConfiguration(out AutoBattleConfiguration config)
    {
        config = new() { cost = autoBattleCost, chance = GetAutoWinChance() };
        return isAutoBattleAllowed;
    }

    public override BattlePlayerBase? CreateBattlePlayer(PlayerLocation location, GameObject host) => location switch
    {
        PlayerLocation.Left when isPlayed =>
            host.AddComponent<BattlePlayer>(made => made.SetPlayerProvider(left.hero ?? (IPlayerProvider)Player.current)),
        PlayerLocation.Left => Add(host, PlayerSide.Player, left.hero),
        PlayerLocation.Right => Add(host, PlayerSide.Enemy, right.hero),
        _ => null,
    };

    private BattleCpuPlayer Add(GameObject host, PlayerSide role, ArmyHero? hero)
    {
        var side = host.AddComponent<BattleCpuPlayer>(made => made.side = role);
        side.Setup(hero, mind ??= new AILogicState { random = new BattleRandom(seed) });
        return side;
    }
}
