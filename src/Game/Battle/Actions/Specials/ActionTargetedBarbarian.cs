namespace Hexbanner;

/// <summary>Charges along a line and strikes who stands there, the farther the less.</summary>
public class ActionTargetedBarbarian : TargetedCreatureAction
{
    public ActionDamage damage;
    public AnimationBase? animationEffect;

    /// <summary>Tiles beyond the landing that are struck.</summary>
    public int count;

    public ProjectileDirectionAnimation? projectileAnimation;

    public override bool CanRetaliate() => false;
    public override bool CanProvokeRetaliation(CreatureStack retaliator) => false;
    public override void Apply(FieldTile? target) => throw new NotImplementedException();
}
