namespace Hexbanner;

/// <summary>A rock, a trunk: only fliers get over it.</summary>
public sealed class Obstacle : Placeable
{
    public override bool isPassable => false;
    public override bool hideTile => true;
}
