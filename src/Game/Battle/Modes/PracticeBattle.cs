/*
 * Builds the enemy army on demand instead of loading it: each slot holds one kind of creature, in
 * a number derived from the current strength of the player's army. Open prepares a sample game,
 * hands a new battle to Await and then loads its scene. The battle then asks for its slots, and
 * CreateBattlePlayer gives the computer's side a leader.
 */
namespace Hexbanner;

/// <summary>A balanced battle between the player's squad and some bandits, for examples, tests and tools.</summary>
public sealed class PracticeBattle : BattleConfiguration
{
    private const int Kinds = 5;
    private const CreatureFaction Enemies = CreatureFaction.Rogues;

    /// <summary>The strength of the enemies, as a share of the player's.</summary>
    private const float Share = 0.8f;

    /// <summary>
    /// Takes the kinds with the lowest leadership first. There may be fewer than Kinds, so the code
    /// below relies on the array's length.
    /// </summary>
    private readonly CreatureMetadata[] kinds =
        [.. CreatureMetadata.FindFilterSortAvailable(kind => kind.faction == Enemies).OrderBy(kind => kind.leadership).Take(Kinds)];

    private sealed record Leader(int level, CreatureFaction faction) : IPlayerProvider
    {
        public string skinId => faction + "Common";
    }

    /// <summary>How many kinds of resources it may drop.</summary>
    public int lootKinds { get; init; }

    public PracticeBattle() => scene = "arena_1";

    /// <summary>Skip the popups that introduce new creatures.</summary>
    [Example("next-battle")]
    public static void Open()
    {
        var player = Player.current;
        SampleGame.Open(player);
        // Except leaves only names not yet seen, so opening the battle again adds no duplicates.
        player.seenUnits.AddRange([.. CreatureMetadata.EnsurePalette().Select(kind => kind.className).Except(player.seenUnits)]);
        var next = new PracticeBattle();
        Await(next);
        Scenes.Load(next.scene);
    }

    public override string? defeatNote => BattleEvent.DescribeCooldown();
    public override string category => "PvE";
    public override bool isAiBattleAllowed => true;
    public override string? FillAutoBattleLog(JObject log) => null;

    /// <summary>
    /// Adds nothing unless lootKinds is set, as it is 0 by default.
    /// </summary>
    public override void GetPossibleItemResources(List<string> target) =>
        target.AddRange(Tables.ItemResources.Take(lootKinds).Select(resource => resource.Id));

    public override bool GetEnemySlot(int index, out BattleSlotConfiguration slot, out int outerMorale)
    {
        slot = default;
        outerMorale = OwnMorale;
        // This also keeps the division below from running with no kinds at all.
        if (index >= kinds.Length)
            return false;
        // Each kind gets an equal part of the strength: with a player's total of 1000 and 5 kinds,
        // 0.8 * 1000 / 5 = 160. A kind with coolness 2 and leadership 10 then gets 160 / 2 / 10 =
        // 8 creatures, and never fewer than 1.
        var share = Share * PlayerArmy().Sum(Strength) / kinds.Length;
        slot = new()
        {
            creature = kinds[index],
            count = Math.Max(1, (int)MathF.Round(share / kinds[index].coolness / kinds[index].leadership)),
        };
        return true;
    }

    public override BattlePlayerBase? CreateBattlePlayer(PlayerLocation location, GameObject host)
    {
        var side = base.CreateBattlePlayer(location, host);
        // Other kinds of player keep what the base gave them.
        if (side is BattleCpuPlayer ai)
            ai.Setup(new Leader(Player.current.level, Enemies), null);
        return side;
    }

    public override void AwakeBattleScene(BattleScene scene)
    {
        base.AwakeBattleScene(scene);
        SpellTutorial.AddIfDue(scene);
        SpecialTutorial.AddIfDue(scene);
    }

    public override void ConfigureBattleResult(BattleScene scene) => ConfigureBattleResultBase(scene, 1, 1);
}
