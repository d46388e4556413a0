namespace Hexbanner;

/// <summary>Tiles where a certain creature, or else one like the owner, can be put.</summary>
public class ActionTargetingPlaceCreature : ActionTargetingPlaceBase
{
    public Creature? creature;

    public override Creature? GetCreature(FieldTile target) =>
        creature != null ? creature : owner != null ? owner.creature : null;
}
