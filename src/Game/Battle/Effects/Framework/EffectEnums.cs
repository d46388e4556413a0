namespace Hexbanner;

/// <summary>How an effect marks its stack: as strengthened, weakened or both.</summary>
public enum CreatureStackEffectIndication { None, Positive, Negative, Both }

/// <summary>Selects effects: only cast ones are dispelled, and previews ask for some kinds alone.</summary>
[Flags]
public enum CreatureStackEffectType
{
    None = 0,
    Mechanics = 1,
    MechanicsHighlighted = 2,
    NotCasted = 4,
    Casted = 8,
    All = 15,
}

[Flags]
public enum CreatureStackEffectFlags
{
    None = 0,

    /// <summary>Abilities that would carry the stack elsewhere refuse it.</summary>
    CantMove = 1,
}
