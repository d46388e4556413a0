namespace Hexbanner;

/// <summary>A battle between two given armies, by default both controlled by the AI, with a seed for all random numbers.</summary>
public sealed class ArmyBattleConfiguration(int seed, BattleArmy left, BattleArmy right) : BattleConfiguration
{
    /// <summary>The decision maker of both sides; null for the AI.</summary>
    public BattleStateBase? mind;

    /// <summary>
    /// Whether the local player controls the left army, with its hero, or with his own when the army has none.
    /// </summary>
    public bool isPlayed;

    /// <summary>The price of an auto-battle in diamonds; 0 when it isn't available.</summary>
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

    /// <summary>Places random objects of the arena now, so that no random number is drawn while the AI looks for targets.</summary>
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
