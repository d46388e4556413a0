namespace Hexbanner;

/// <summary>Frees a stack from the ice and lets it act at once.</summary>
public sealed class ActionTargetedCall : TargetedCreatureAction
{
    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;
    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
