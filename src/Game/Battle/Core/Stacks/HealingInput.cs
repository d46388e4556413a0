namespace Hexbanner;

/// <summary>How far a healing may go.</summary>
public enum CreatureStackHealing
{
    /// <summary>Wounds close, nobody comes back.</summary>
    HitPointsOnly,

    /// <summary>The fallen come back, up to the number that started the battle.</summary>
    Resurrect,

    /// <summary>The stack may outgrow its start.</summary>
    SpawnMore,
}

public struct HealingInput
{
    public CreatureStackHealing mode;
    public int value;
}
