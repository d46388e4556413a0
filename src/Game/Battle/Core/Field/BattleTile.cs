namespace Hexbanner;

/// <summary>What the acting stack can do with a tile.</summary>
public enum BattleTileType
{
    None,

    /// <summary>The tile of the stack itself.</summary>
    Self,

    Move,

    /// <summary>Reachable with the last action point.</summary>
    MoveLast,

    /// <summary>A target of the selected action.</summary>
    Action,

    /// <summary>An object that can be activated from a neighbouring tile.</summary>
    Activate,

    /// <summary>An object that is activated by stepping onto it.</summary>
    MoveActivate,
}

/// <summary>One cell of the map of possible moves.</summary>
public struct BattleTile
{
    public bool marked;

    /// <summary>The number of steps from the acting stack, or -1.</summary>
    public int value;

    public BattleTileType type;
    public bool hint;
}
