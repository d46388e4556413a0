namespace Hexbanner;

/// <summary>What an action is used on; also read as bits.</summary>
[Flags]
public enum ActionTargetType
{
    None = 0,
    Enemy = 1,
    Ally = 2,
    AnyCreature = 3,
    FreeTile = 4,
    AnyTile = 7,
}

/// <summary>Whether and how a tile can be targeted.</summary>
public enum ActionTargetCheckInfo
{
    None,

    /// <summary>From where the stack stands.</summary>
    Action,

    /// <summary>After it has moved.</summary>
    MoveAndAction,

    /// <summary>With less effect, like a shot from too far away.</summary>
    ActionHalf,

    /// <summary>No target, but shown as within range.</summary>
    Hint,
}

/// <summary>What a stack or an action has against a target. Only None is no objection.</summary>
public enum ActionFilterTargetReason { Unknown, None, Immunity }
