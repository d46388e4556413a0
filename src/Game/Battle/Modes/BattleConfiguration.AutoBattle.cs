namespace Hexbanner;

/// <summary>The price of fighting a battle out at once, and how likely it is won.</summary>
public struct AutoBattleConfiguration
{
    public int cost;
    public float chance;
}

public struct AutoBattleReward
{
    public bool victory;
    public int gold;
    public int xp;
    public List<ItemResource>? itemResources;
}

// A battle that isn't played: its chances and what it pays follow from the armies alone.
public abstract partial class BattleConfiguration
{
    /// <summary>So much stronger an army must be to win for sure.</summary>
    private const float SureVictory = 1.1f;

    public virtual bool GetAutoBattleConfiguration(out AutoBattleConfiguration config)
    {
        config = default;
        return false;
    }

    public virtual void GetAutoBattleReward(bool victory, out AutoBattleReward reward)
    {
        reward = new AutoBattleReward { victory = victory };
        if (!victory)
            return;
        var leadership = EnemyArmy().Sum(slot => slot.count * slot.creature!.leadership);
        reward.gold = Bless(GetAutoBattleGold(leadership), BlessBonusType.Gold);
        reward.xp = BattleScene.RecalculateBattleResultXP(Bless(leadership * XpPerLeadership, BlessBonusType.Exp));
    }

    /// <summary>What a victory over an army of this leadership pays to who doesn't fight himself.</summary>
    protected static float GetAutoBattleGold(int leadership) => (leadership * GoldPerLeadership + GoldOfVictory) * 0.5f;

    private static int Bless(float amount, BlessBonusType bonus) =>
        (int)MathF.Round(WithBlessing(MathF.Round(amount), bonus));

    /// <summary>Fills in the log of a battle that wasn't played, and gives its name; null logs nothing.</summary>
    public abstract string? FillAutoBattleLog(JObject log);

    /// <summary>How likely the player's army wins by itself.</summary>
    public float GetAutoWinChance()
    {
        var (own, enemy) = (PlayerArmy().Sum(Strength), EnemyArmy().Sum(Strength));
        if (enemy <= float.Epsilon || own > SureVictory * enemy)
            return 1;
        return Math.Clamp(own / (SureVictory * enemy) - 0.6f, 0, 1);
    }

    protected static float Strength(BattleSlotConfiguration slot) =>
        slot.creature!.coolness * slot.count * slot.creature.leadership;

    protected IEnumerable<BattleSlotConfiguration> PlayerArmy()
    {
        for (var i = 0; i < PlayerSlots; i++)
            if (GetPlayerSlot(i, out var slot, out _) && slot.isUsable)
                yield return slot;
    }

    private IEnumerable<BattleSlotConfiguration> EnemyArmy()
    {
        for (var i = 0; i < EnemySlots; i++)
            if (GetEnemySlot(i, out var slot, out _) && slot.isUsable)
                yield return slot;
    }
}
