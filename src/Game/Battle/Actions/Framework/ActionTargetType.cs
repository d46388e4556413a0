namespace Hexbanner;

/// <summary>The possible targets of an action; also used as flags.</summary>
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

    /// <summary>Without walking.</summary>
    Action,

    /// <summary>After walking.</summary>
    MoveAndAction,

    /// <summary>With reduced effect, like a shot from too far away.</summary>
    ActionHalf,

    /// <summary>Not a target, but highlighted as within range.</summary>
    Hint,
}

/// <summary>Why a stack can't be targeted. None means that it can.</summary>
public enum ActionFilterTargetReason { Unknown, None, Immunity }
