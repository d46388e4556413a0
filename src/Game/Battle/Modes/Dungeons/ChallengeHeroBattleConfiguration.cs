/*
 * Replaces the player's own army with a generated one, while the base class generates or restores
 * the enemy's. The constructor creates the army and its formation once, and GetPlayerSlot then
 * serves the stacks from these two fields to the field and to the log. CreateBattlePlayer connects
 * the hero's data to the human side.
 */
namespace Hexbanner;

/// <summary>A battle in which the player leads another hero with a randomly generated army.</summary>
public sealed class ChallengeHeroBattleConfiguration : DungeonBattleConfiguration
{
    public readonly List<BattleSlotConfiguration> slotsPlayer;
    public readonly Formation formationPlayer;

    private readonly float _coeffGold;
    private readonly string _portrait;
    private readonly ChallengeHeroData _challengeHeroData;

    public ChallengeHeroBattleConfiguration(
        DungeonData dataEnemy, ChallengeHeroData data, ChallengeHeroEvent source, List<BattleSlotConfiguration>? savedArmy)
        : base(dataEnemy, source, savedArmy)
    {
        _challengeHeroData = data;
        _coeffGold = data.coeffGold;
        _portrait = data.skinId;
        // Passing false removes each drawn creature from its pool, so the army can be smaller than
        // the number of stacks drawn when the pool runs out. The saved army given to the base
        // class concerns only the enemy.
        CreateDungeonArmy(data.dataPlayer, false, out slotsPlayer);
        // Formation and list belong together: the formation holds indices into this list, so a
        // change to its length or order would misplace stacks.
        formationPlayer = MakeFormation(slotsPlayer);
    }

    protected override float goldFactor => _coeffGold;

    public override bool GetPlayerSlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        outerMorale = OwnMorale;
        return GetPlaced(slotsPlayer, formationPlayer, index, out slot);
    }

    public override BattlePlayerBase? CreateBattlePlayer(PlayerLocation location, GameObject host)
    {
        var side = base.CreateBattlePlayer(location, host);
        // Only the human side gets the hero's data; another kind of player, or null, is returned
        // unchanged.
        if (side is BattlePlayer { side: PlayerSide.Player } human)
            human.SetPlayerProvider(_challengeHeroData);
        return side;
    }

    public override void ConfigureBattleResult(BattleScene scene)
    {
        // Same steps as in the base class, but without reporting the victory to
        // PlatformExtrasManager.
        ConfigureBattleResultBase(scene, goldFactor, 1);
        NotifyRounds(scene.currentRound, BattleResult.win);
    }

    // The two keys are spelled differently, and stored logs contain both.
    public override void BattleStart(BattleScene scene)
    {
        // Going through GetPlayerSlot logs the stacks in field order and leaves out empty slots.
        var army = new JArray();
        for (var i = 0; i < EnemySlots; i++)
            if (GetPlayerSlot(i, out var slot, out _))
                army.Add(Describe(slot));
        Player.current.LogAction("battle.challenge.treasure.start", new JObject
        {
            ["node"] = nodeName,
            ["HeroPortait"] = _portrait,
            ["army"] = army,
            ["enemyArmy"] = GetEnemyArmyLog(),
        });
    }

    public override void BattleEnd(BattleScene scene, bool win)
    {
        var log = new JObject { ["node"] = nodeName, ["HeroPortrait"] = _portrait };
        FillBattleEndLog(scene, log);
        Player.current.LogAction("battle.challenge.treasure.end", log);
        NoteResult(win);
    }
}
