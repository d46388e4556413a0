namespace Hexbanner;

public enum PossibleActionSpecial
{
    /// <summary>Uses an ability on a target, after a move if necessary.</summary>
    None,

    Wait,
    Defend,

    /// <summary>Only moves away from enemies.</summary>
    Escape,

    /// <summary>Has the hero cast a spell.</summary>
    Spell,
}

/// <summary>One option of the AI in the current decision.</summary>
public struct PossibleAction : IWeighted
{
    public PossibleActionSpecial special;

    /// <summary>The tile on which the ability or spell is used.</summary>
    public FieldTile? target;

    /// <summary>The tile to which the stack moves first.</summary>
    public FieldTile? moveTo;

    /// <summary>Null for the creature's default action.</summary>
    public ActionBase? action;

    /// <summary>The enemy that the stack keeps attacking in its next turns.</summary>
    public FieldTile? memorize;

    /// <summary>The weight in the random choice.</summary>
    public int priority;

    /// <summary>An explanation for the debug log.</summary>
    public string? debug;

    readonly int IWeighted.weight => priority;
}

/// <summary>A possible target: an enemy to attack or an ally to help.</summary>
public struct PossibleTarget : IWeighted
{
    public FieldTile target;
    public int priority;

    readonly int IWeighted.weight => priority;
}

/// <summary>The priority of an enemy as a target.</summary>
public readonly struct PriorityPair(Fix64 value, Fix64 k)
{
    public readonly Fix64 value = value;

    /// <summary>From 1 down to 0, the more of the damage would exceed the target's hit points.</summary>
    public readonly Fix64 k = k;
}

/// <summary>An entry of a weighted random choice.</summary>
internal interface IWeighted
{
    int weight { get; }
}
