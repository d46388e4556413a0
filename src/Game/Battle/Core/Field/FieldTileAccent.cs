/*
 * Holds the highlight and border states of a tile; End aliases the last highlight, CantTarget, and
 * adds none.
 */
namespace Hexbanner;

/// <summary>How a tile is highlighted.</summary>
public enum FieldTileAccent
{
    None,
    Selected,
    Move,
    MoveLast,
    Enemy,
    EnemyHalf,
    Ally,
    Neutral,
    Obstacle,
    TargetTile,
    InfernalPoint,
    Selected2,
    CantTarget,
    End = CantTarget,
}

public enum FieldTileBorder { None, Hover }
