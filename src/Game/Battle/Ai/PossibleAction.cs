namespace Hexbanner;

public enum PossibleActionSpecial
{
    /// <summary>Uses an ability on a target, after a walk if need be.</summary>
    None,

    Wait,
    Defend,

    /// <summary>Only walks away.</summary>
    Escape,

    /// <summary>Has the hero cast a spell.</summary>
    Spell,
}

/// <summary>One thing that the computer could do now.</summary>
public struct PossibleAction : IWeighted
{
    public PossibleActionSpecial special;

    /// <summary>The tile on which the ability or spell is used.</summary>
    public FieldTile? target;

    /// <summary>Where the stack goes first.</summary>
    public FieldTile? moveTo;

    /// <summary>Null for the creature's default action.</summary>
    public ActionBase? action;

    /// <summary>The enemy that the stack keeps attacking in its next turns.</summary>
    public FieldTile? memorize;

    /// <summary>The weight in the draw.</summary>
    public int priority;

    /// <summary>For developers: why.</summary>
    public string? debug;

    readonly int IWeighted.weight => priority;
}

/// <summary>An enemy that could be attacked now, or a friend that could be helped.</summary>
public struct PossibleTarget : IWeighted
{
    public FieldTile target;
    public int priority;

    readonly int IWeighted.weight => priority;
}

/// <summary>What an enemy is worth as a target.</summary>
public readonly struct PriorityPair(Fix64 value, Fix64 k)
{
    public readonly Fix64 value = value;

    /// <summary>Falls from 1 towards 0 the more of the damage would be wasted on the last hit points.</summary>
    public readonly Fix64 k = k;
}

/// <summary>Takes part in a draw.</summary>
internal interface IWeighted
{
    int weight { get; }
}
