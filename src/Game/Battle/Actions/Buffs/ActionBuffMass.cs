namespace Hexbanner;

/// <summary>Hits several stacks with one animation, strictly one after the other.</summary>
public abstract class ActionBuffMass : LegacyCreatureAction
{
    public ActionDamage damage;
    public ActionEffect[]? effects;

    /// <summary>The moment at which the animations of the single targets start.</summary>
    public string perTargetAnimationTrigger = "";

    public AnimationBase? perTargetAnimation;

    /// <summary>Appends the tiles of one use.</summary>
    public abstract void GetTargets(List<FieldTile> list);

    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        from = owner != null ? owner.tile : null;
        return 0;
    }

    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
