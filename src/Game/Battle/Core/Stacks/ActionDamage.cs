namespace Hexbanner;

public enum ActionDamageType { None = -1, Physical, Magical, Raw }

[Flags]
public enum ActionDamageFlags
{
    None = 0,
    ProfessionBonusFlag = 1,
    CriticalNotAllowedFlag = 2,
    Burning = 4,

    /// <summary>The damage isn't multiplied by the number of attackers.</summary>
    IgnoreStackCount = 8,

    DamageFromPlayerSpell = 16,
}

/// <summary>The damage dealt by one creature of the attacker, as defined by an action.</summary>
public struct ActionDamage
{
    public ActionDamageType type;
    public int minValue;
    public int maxValue;
    public int criticalPercent;
    public ActionDamageFlags flags;

    /// <summary>The combined damage of several creatures or hits.</summary>
    public readonly ActionDamage Times(int count) => this with { minValue = minValue * count, maxValue = maxValue * count };

    public readonly DamageInput CreateDamageInput(Fix64 damageFactor) => new()
    {
        type = type,
        minValue = minValue,
        maxValue = maxValue,
        criticalPercent = criticalPercent,
        damageFactor = damageFactor,
        flags = flags,
    };
}

/// <summary>The input of a damage calculation. Effects of both stacks modify it first.</summary>
public struct DamageInput
{
    public ActionDamageType type;
    public int minValue;
    public int maxValue;
    public int criticalPercent;
    public Fix64 damageFactor;

    /// <summary>The share of the defence that the hit ignores.</summary>
    public Fix64 defensePiercing;

    public ActionDamageFlags flags;
}

/// <summary>The range of a hit's damage, before any random number.</summary>
public struct DamageData
{
    public bool hasDamage;
    public ActionDamageType type;
    public Fix64 minValue;
    public Fix64 maxValue;
    public int criticalPercent;
    public ActionDamageFlags flags;

    public readonly Fix64 average => (maxValue - minValue) * (Fix64.One / 2) + minValue;

    /// <summary>The average that includes critical hits.</summary>
    public readonly Fix64 expected => average * (Fix64.One + (Fix64)criticalPercent / 100 * (Global.CriticalFactor - Fix64.One));
}
