namespace Hexbanner;

/// <summary>Lays a trap that the other side doesn't see.</summary>
public sealed class ActionTargetedSpawnTrap : ActionTargetedSpawnBase
{
    public Trap? trapPrototype;
    public ClipProjectile? projectile;

    public override void OnSuccess(FieldTile target) { }
    public override int GetCount(FieldTile? target) => 1;
    public override Creature? GetCreature(FieldTile? target) => null;
}
