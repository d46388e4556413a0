namespace Hexbanner;

/// <summary>Teleports the owner to another tile.</summary>
public class ActionTeleport : ActionTeleportBase
{
    public override void Apply(FieldTile? target) => Teleport(target);
}
