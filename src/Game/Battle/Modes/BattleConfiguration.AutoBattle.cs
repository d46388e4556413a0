namespace Hexbanner;

/// <summary>The price of an instant auto-battle in diamonds, and its chance of victory from 0 to 1.</summary>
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

// Instant auto-battles: chance and reward are computed from the armies, without a battle scene.
public abstract partial class BattleConfiguration
{
    /// <summary>An army that is stronger than the enemy's by this factor always wins.</summary>
    private const float SureVictory = 1.1f;

    public virtual bool GetAutoBattleConfiguration(out AutoBattleConfiguration config)
    {
        config = default;
        return false;
    }

    public virtual void GetAutoBattleReward(bool victory, out AutoBattleReward reward) =>
        reward = victory ? ForeseeAutoVictory() : default;

    /// <summary>Gold and experience for a victory.</summary>
    public AutoBattleReward ForeseeAutoVictory()
    {
        var leadership = EnemyArmy().Sum(slot => slot.count * slot.creature!.leadership);
        return new()
        {
            victory = true,
            gold = Bless(GetAutoBattleGold(leadership), BlessBonusType.Gold),
            xp = BattleScene.RecalculateBattleResultXP(Bless(leadership * XpPerLeadership, BlessBonusType.Exp)),
        };
    }

    /// <summary>The gold for an auto-battle won against an army of this leadership.</summary>
    protected static float GetAutoBattleGold(int leadership) => (leadership * GoldPerLeadership + GoldOfVictory) * 0.5f;

    private static int Bless(float amount, BlessBonusType bonus) =>
        (int)MathF.Round(WithBlessing(MathF.Round(amount), bonus));

    /// <summary>
    /// Fills in the action log of an instant auto-battle. Returns the name of the log entry, or null to log nothing.
    /// </summary>
    public abstract string? FillAutoBattleLog(JObject log);

    /// <summary>The chance from 0 to 1 that the player's army wins an instant auto-battle.</summary>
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

    protected IEnumerable<BattleSlotConfiguration> EnemyArmy()
    {
        for (var i = 0; i < EnemySlots; i++)
            if (GetEnemySlot(i, out var slot, out _) && slot.isUsable)
                yield return slot;
    }
}
