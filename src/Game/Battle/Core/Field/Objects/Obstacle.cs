namespace Hexbanner;

/// <summary>A rock or a tree trunk, which only flying stacks can cross.</summary>
public sealed class Obstacle : Placeable
{
    public override bool isPassable => false;
    public override bool hideTile => true;
}
