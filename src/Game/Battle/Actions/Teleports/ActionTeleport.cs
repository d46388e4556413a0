namespace Hexbanner;

/// <summary>Takes the owner to another tile.</summary>
public class ActionTeleport : TargetedCreatureAction
{
    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;
    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
