/*
 * Turns a generated dungeon army into a battle with reinforcements. The constructor splits the
 * army of the base class into weakened first stacks, which replace _slotsEnemy, and a reserve.
 * AwakeBattleScene hands that reserve to the battle script, which takes stacks out of it during
 * the fight. At the end ConfigureBattleResult reads the script's list of dead stacks and derives
 * gold and experience from it.
 */
namespace Hexbanner;

/// <summary>
/// A dungeon battle that begins against a few weakened stacks. For each stack that dies, another one comes from the reserve. The
/// reward depends on the number of killed stacks, not on the result.
/// </summary>
public sealed class DungeonSurvivalBattleConfiguration : DungeonBattleConfiguration
{
    private const float GoldPerLeadership = 0.05f;
    private const float BaseGold = 300;
    private const float WeakEnemy = 0.35f;

    /// <summary>This number of killed stacks counts as a victory.</summary>
    private const int KillsToWin = 8;

    /// <summary>Called after each survival battle with the number of killed stacks.</summary>
    public static readonly Event<int> onReportBattleFinish = new();

    private readonly DungeonSurvivalData _dungeonSurvivalData;

    /// <summary>
    /// The reserve. <see cref="DungeonSurvivalBattleScript"/> removes stacks from this list as they enter the battle.
    /// </summary>
    private readonly List<BattleSlotConfiguration> _addSlots = [];

    /// <summary>
    /// Kept separately because the reserve shrinks during the battle, while the share of killed
    /// stacks needs the initial total.
    /// </summary>
    private readonly int _totalCountStack;

    public DungeonSurvivalBattleConfiguration(
        DungeonData data, DungeonSurvivalEvent? source, DungeonSurvivalData survivalData, out int totalCountStack,
        List<BattleSlotConfiguration>? savedArmy)
        : base(data, source, savedArmy)
    {
        _dungeonSurvivalData = survivalData;
        // The base class has already saved the full army and priced it. This must happen before
        // the formation is first read, because the formation is cached and would otherwise
        // describe the full army.
        _slotsEnemy = ChooseFirstEnemies(_slotsEnemy);
        totalCountStack = _totalCountStack = _slotsEnemy.Count + _addSlots.Count;
    }

    /// <summary>
    /// Selects the stacks that begin the battle, and moves the others to the reserve. Duplicates are avoided where possible.
    /// </summary>
    private List<BattleSlotConfiguration> ChooseFirstEnemies(List<BattleSlotConfiguration> army)
    {
        var first = new List<BattleSlotConfiguration>();
        var shooters = army.FindAll(IsShooter);
        var fighters = army.FindAll(slot => !IsShooter(slot));
        Choose(shooters, Math.Min(shooters.Count, _dungeonSurvivalData.startShooterCount));
        // Runs after the shooters, as it needs their number. With 4 shooters, 3 fighters,
        // startShooterCount 1 and startTotalCount 3, one shooter and min(7, 3) - 1 = 2 fighters
        // begin. Missing fighters aren't replaced by shooters.
        Choose(fighters, Math.Min(army.Count, _dungeonSurvivalData.startTotalCount) - first.Count);
        return first;

        void Choose(List<BattleSlotConfiguration> from, int count)
        {
            var reserve = new List<BattleSlotConfiguration>();
            // The first pass takes one stack of each creature, the second fills up with
            // duplicates. From A, A, B a count of 2 takes A and B; a count of 3 adds the other A.
            // Only chosen stacks are weakened; the reserve keeps its full counts.
            foreach (var slot in from)
                if (count > 0 && !first.Exists(chosen => chosen.creature == slot.creature))
                {
                    first.Add(Weaken(slot));
                    count--;
                }
                else
                    reserve.Add(slot);
            for (; count > 0 && reserve.Count > 0; count--)
            {
                first.Add(Weaken(reserve[0]));
                reserve.RemoveAt(0);
            }
            _addSlots.AddRange(reserve);
        }
    }

    private static bool IsShooter(BattleSlotConfiguration slot) => slot.creature != null && slot.creature.creature.isShooter;

    /// <summary>
    /// Rounds down but keeps at least one creature: with a factor of 0.3, 9 become 2 and 2 become
    /// 1. The slot passed in isn't changed.
    /// </summary>
    private BattleSlotConfiguration Weaken(BattleSlotConfiguration slot) =>
        slot with { count = Math.Max(1, (int)(_dungeonSurvivalData.minFactorLeadership * slot.count)) };

    public string DescribeRules() => _dungeonSurvivalData.Describe();

    public override bool allowsAutoBattleLater => false;
    public override int GetPreset() => Player.current.survivalPreset;

    protected override string logName => "dungeonSurvival";

    public override void AwakeBattleScene(BattleScene scene)
    {
        base.AwakeBattleScene(scene);
        scene.gameObject.AddComponent<DungeonSurvivalBattleScript>(script =>
        {
            // The script gets the list itself, not a copy, so its removals are visible to Pay. The
            // two counts below record the state before the battle.
            script.addSlot = _addSlots;
            script.data = _dungeonSurvivalData;
            script.startCountAddStack = _addSlots.Count;
            script.countStartEnemy = _slotsEnemy.Count;
        });
        if (_dungeonSurvivalData.shuffleOn)
            scene.gameObject.AddComponent<DungeonSurvivalShuffleBattleScript>(
                script => script.shufflePeriod = _dungeonSurvivalData.shufflePeriod);
    }

    public override void ConfigureBattleResult(BattleScene scene)
    {
        // Doesn't call the shared calculation of the base class. Gold and experience start at 0,
        // so a battle without kills pays none.
        BattleResult.isConfigured = true;
        BattleResult.goldPlus = 0;
        BattleResult.goldMinus = 0;
        BattleResult.xp = 0;
        var fallen = scene.GetComponent<DungeonSurvivalBattleScript>()?.dead ?? [];
        if (fallen.Count > 0)
            Pay(scene, fallen);
        // The map event hears of a victory from the number of kills, even if the player's army was
        // destroyed.
        NotifyRounds(scene.currentRound, fallen.Count >= KillsToWin);
        onReportBattleFinish.Fire(fallen.Count);
    }

    private void Pay(BattleScene scene, List<CreatureStack> fallen)
    {
        var (own, blessing) = (ArmyOf(scene.userPlayer), Player.current.blessing);
        var (killed, fullOwn) = (CalcFullLeadership(fallen), CalcFullLeadership(own));
        var basis = killed * GoldPerLeadership + BaseGold;
        // Stacks still waiting in the reserve count as enemies too, so the estimate covers more
        // than those that reached the field.
        var enemies = CalcFullLeadership(ArmyOf(scene.cpuPlayer)) + _addSlots.Sum(slot => slot.count * slot.creature!.leadership);
        // Reduces the enemy's leadership to the share of stacks that begin the battle, then
        // compares it with the player's. Without own leadership the ratio is 1, which avoids a
        // division by zero and leaves the gold unreduced.
        var ratio = fullOwn > 0 ? enemies * _slotsEnemy.Count / _totalCountStack / fullOwn : 1;
        // A ratio of 0.14 leaves 0.14 / 0.35 = 40% of the basis; from 0.35 upwards nothing is
        // deducted.
        if (ratio < WeakEnemy)
            basis *= ratio / WeakEnemy;
        var rules = _dungeonSurvivalData;
        // Interpolates by the share of killed stacks: 6 of 12 with factors 0.2 and 1 give 0.6.
        var share = float.Lerp(rules.minFactorGoldKill, rules.maxFactorGoldKill, (float)fallen.Count / _totalCountStack);
        BattleResult.goldPlus = (int)MathF.Floor(blessing.UpdateGold(share * basis * rules.commonFactorGold));
        // Losing the whole army costs half the basis. This ignores the kill share, so it can
        // exceed the gold earned; the limit below keeps the loss from being larger than the gain.
        var lost = fullOwn > 0 ? CalcDeadLeadership(own) * basis * 0.5f / fullOwn : 0;
        BattleResult.goldMinus = Math.Min(BattleResult.goldPlus, (int)MathF.Floor(lost));
        BattleResult.itemResources = scene.GetRewardItemResources();
        BattleResult.xp = (int)MathF.Round(blessing.UpdateXp(MathF.Floor(killed * XpPerLeadership)));
    }

    public override void BattleStart(BattleScene scene)
    {
        // GetPreset returns this value, so the next survival battle starts with the preset used
        // now.
        Player.current.survivalPreset = Player.current.currentPreset;
        base.BattleStart(scene);
    }

    protected override JObject DescribeForLog() => new() { ["campaign"] = _campaign, ["dungeonSurvival"] = _battle };

    public override string FillAutoBattleLog(JObject log)
    {
        log["campaign"] = _campaign;
        log["dungeonSurvival"] = _battle;
        log["army"] = GetPlayerArmyLog();
        log["enemyArmy"] = GetEnemyArmyLog();
        return "battle.dungeonSurvival.auto";
    }

    // Estimates of the gold for the start popup, based on the average leadership of a stack.

    private float averageLeadership => Math.Max(1,
        (_dungeonData.minStackLeadership + _dungeonData.maxStackLeadership) * 0.5f
        + Player.current.level * _dungeonData.leadershipBonus);

    /// <summary>The gold for one killed stack.</summary>
    public int GetPossibleMinGold()
    {
        var rules = _dungeonSurvivalData;
        // Assumes one weakened stack of average size. An average of 4000 and a factor of 0.25 give
        // 1000 * 0.05 + 300 = 350, before the two gold factors. Blessing and the ratio of the
        // armies are left out.
        var gold = averageLeadership * rules.minFactorLeadership * GoldPerLeadership + BaseGold;
        return (int)MathF.Round(rules.commonFactorGold * rules.minFactorGoldKill * gold);
    }

    /// <summary>The gold for killing all stacks.</summary>
    public int GetPossibleMaxGold()
    {
        var (rules, average) = (_dungeonSurvivalData, averageLeadership);
        var leadership = _slotsEnemy.Count * average * rules.minFactorGoldKill;
        // Later reserve stacks count for more: with 4 of them and factors from 0.2 to 1, they
        // count 0.4, 0.6, 0.8 and 1. An empty reserve skips the loop, and with it the division by
        // its count.
        for (var i = 1; i <= _addSlots.Count; i++)
            leadership += average * float.Lerp(rules.minFactorLeadership, rules.maxFactorLeadership, (float)i / _addSlots.Count);
        return (int)MathF.Round((leadership * GoldPerLeadership + BaseGold) * rules.maxFactorGoldKill * rules.commonFactorGold);
    }

    /// <summary>The gold that a normal dungeon with the same first stacks would pay.</summary>
    public int GetPossibleDungeonGold() =>
        (int)MathF.Round(averageLeadership * _slotsEnemy.Count * GoldPerLeadership + BaseGold);
}
