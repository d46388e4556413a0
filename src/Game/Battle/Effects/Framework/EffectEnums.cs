namespace Hexbanner;

/// <summary>The icon that an effect adds to its stack: strengthened, weakened or both.</summary>
public enum CreatureStackEffectIndication { None, Positive, Negative, Both }

/// <summary>The source of an effect. Only casted ones can be dispelled, and previews ask for some types only.</summary>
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

    /// <summary>The stack is immune to abilities that would move it.</summary>
    CantMove = 1,
}
