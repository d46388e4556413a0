namespace Hexbanner;

/// <summary>What the acting stack can do with a tile.</summary>
public enum BattleTileType
{
    None,

    /// <summary>It stands here.</summary>
    Self,

    Move,

    /// <summary>It gets here with its last step.</summary>
    MoveLast,

    /// <summary>A target of the chosen action.</summary>
    Action,

    /// <summary>An object that it can open from beside.</summary>
    Activate,

    /// <summary>An object that it steps onto.</summary>
    MoveActivate,
}

/// <summary>One cell of the map that tells where the acting stack can go.</summary>
public struct BattleTile
{
    public bool marked;

    /// <summary>Steps from the acting stack, or -1.</summary>
    public int value;

    public BattleTileType type;
    public bool hint;
}
