namespace Hexbanner;

// Gold and experience for a battle, computed from the leadership lost on both sides.
public abstract partial class BattleConfiguration
{
    protected const float XpPerLeadership = 0.1f;

    private const float GoldPerLeadership = 0.05f;
    private const float GoldOfVictory = 300;

    /// <summary>The reward shrinks when the enemy's leadership is below this share of the player's.</summary>
    private const float WeakEnemy = 0.35f;

    private const float GoldShareOfLoser = 0.4f;
    private const float XpShareOfLoser = 0.5f;
    private const int MinLevelToLose = 7;

    /// <summary>Sets gold and experience in <see cref="BattleResult"/>.</summary>
    public virtual void ConfigureBattleResult(BattleScene scene)
    {
        BattleResult.isConfigured = true;
        BattleResult.goldPlus = 0;
        BattleResult.goldMinus = 0;
        BattleResult.xp = 0;
    }

    /// <summary>Records the result for the map, which offers reinforcements after a defeat.</summary>
    protected static void NoteResult(bool win) => (Player.current.needCheckNode, Player.current.lastBattleWin) = (true, win);

    /// <summary>The leadership of an army at the start of the battle.</summary>
    public static float CalcFullLeadership(IEnumerable<CreatureStack> army) =>
        army.Where(CountsForLeadership).Sum(stack => (float)stack.startCount * stack.creature.metadata.leadership);

    /// <summary>The leadership of the creatures that an army has lost.</summary>
    public static float CalcDeadLeadership(IEnumerable<CreatureStack> army) =>
        army.Where(CountsForLeadership)
            .Sum(stack => (float)Math.Max(0, stack.startCount - stack.count) * stack.creature.metadata.leadership);

    private static bool CountsForLeadership(CreatureStack stack) =>
        !stack.isSummoned && stack.creature != null && stack.creature.metadata != null;

    /// <summary>Gold and losses before the reductions for a lost battle.</summary>
    private readonly record struct Yield(float gold, float lost, float deadEnemies);

    private static Yield CalculateYield(BattleScene scene, float masterGoldFactor, bool win)
    {
        var enemies = ArmyOf(scene.cpuPlayer).Concat(ArmyOf(scene.duelEnemyPlayer)).ToList();
        var own = ArmyOf(scene.userPlayer);
        var (dead, fullOwn) = (CalcDeadLeadership(enemies), CalcFullLeadership(own));
        var basis = dead * GoldPerLeadership + (win ? GoldOfVictory : 0);
        // A player without an army of his own loses nothing, and the enemy doesn't count as weak.
        var ratio = fullOwn > 0 ? CalcFullLeadership(enemies) / fullOwn : 1;
        if (ratio < WeakEnemy)
            basis *= ratio / WeakEnemy;
        var gold = WithBlessing(basis * masterGoldFactor, BlessBonusType.Gold);
        var lost = fullOwn > 0 ? CalcDeadLeadership(own) * (basis * 0.5f) / fullOwn : 0;
        return new(gold, lost, dead);
    }

    protected static List<CreatureStack> ArmyOf(BattlePlayerBase? side) => side != null ? side.totalArmy : [];

    private static float WithBlessing(float amount, BlessBonusType bonus)
    {
        var blessing = Player.current.blessing;
        return blessing.hasBlessing ? amount + amount * blessing.GetBonusValue(bonus, -1, true) : amount;
    }

    /// <summary>Sets the result by the rules that most modes share. The factors are those of the mode.</summary>
    public static void ConfigureBattleResultBase(BattleScene scene, float masterGoldFactor, float masterXpFactor)
    {
        BattleResult.isConfigured = true;
        var (gold, lost, dead) = CalculateYield(scene, masterGoldFactor, BattleResult.win);
        var xp = WithBlessing(dead * XpPerLeadership * masterXpFactor, BlessBonusType.Exp);
        if (!BattleResult.win && Player.current.level < MinLevelToLose)
        {
            gold = 0;
            lost = 0;
            xp = 0;
        }
        else if (!BattleResult.win)
        {
            lost *= GoldShareOfLoser;
            gold = Math.Max(gold * GoldShareOfLoser, lost);
            xp = xp * XpShareOfLoser;
        }
        BattleResult.goldPlus = (int)MathF.Floor(gold);
        if (BattleResult.win)
        {
            BattleResult.goldPlus += scene.GetRewardGold();
            BattleResult.itemResources = scene.GetRewardItemResources();
        }
        BattleResult.goldMinus = Math.Min(BattleResult.goldPlus, (int)MathF.Floor(lost));
        BattleResult.xp = (int)MathF.Floor(xp);
    }

    /// <summary>Computes the gold for a given outcome, without changing the result.</summary>
    public static void CalculateBattleGold(
        BattleScene scene, float masterGoldFactor, bool win, out int goldPlus, out int goldMinus)
    {
        var (gold, lost, _) = CalculateYield(scene, masterGoldFactor, win);
        if (!win)
        {
            lost *= GoldShareOfLoser;
            gold = Math.Max(gold * GoldShareOfLoser, lost);
        }
        goldPlus = (int)MathF.Floor(gold) + (win ? scene.GetRewardGold() : 0);
        goldMinus = Math.Min(goldPlus, (int)MathF.Floor(lost));
    }
}
