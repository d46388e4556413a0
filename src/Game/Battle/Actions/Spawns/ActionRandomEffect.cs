namespace Hexbanner;

/// <summary>Puts one of several effects on a stack.</summary>
public class ActionRandomEffect : TargetedCreatureAction
{
    /// <summary>Their chances of success are their weights.</summary>
    public ActionEffect[]? items;

    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;
    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
