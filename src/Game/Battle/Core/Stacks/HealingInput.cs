namespace Hexbanner;

/// <summary>The limit of a healing.</summary>
public enum CreatureStackHealing
{
    /// <summary>Restores hit points, but no creatures.</summary>
    HitPointsOnly,

    /// <summary>Also resurrects creatures, up to the number at the start of the battle.</summary>
    Resurrect,

    /// <summary>The stack can grow beyond its initial number.</summary>
    SpawnMore,
}

public struct HealingInput
{
    public CreatureStackHealing mode;
    public int value;
}
