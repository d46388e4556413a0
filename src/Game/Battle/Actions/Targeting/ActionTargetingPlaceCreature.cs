namespace Hexbanner;

/// <summary>Tiles on which a certain creature can be placed; by default one like the owner.</summary>
public class ActionTargetingPlaceCreature : ActionTargetingPlaceBase
{
    public Creature? creature;

    public override Creature? GetCreature(FieldTile target) =>
        creature != null ? creature : owner != null ? owner.creature : null;
}
