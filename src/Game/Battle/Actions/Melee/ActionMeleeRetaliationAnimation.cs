namespace Hexbanner;

/// <summary>Retaliates with another animation against an attack from behind.</summary>
public sealed class ActionMeleeRetaliationAnimation : ActionMelee
{
    public AnimationBase? retaliationAnimation;
    public float retaliationDamageFactor = 1;

    private bool _inRetaliation;

    /// <summary>Neither cooldown nor silence applies.</summary>
    public override bool IsAvailable() => true;

    public override IAnimation? ResolveAnimation()
    {
        _inRetaliation = this.IsRetaliation() && IsAttackedFromBehind();
        if (!_inRetaliation)
            return base.ResolveAnimation();
        // The creature kicks backwards, so it turns away from the attacker that it has just turned to.
        requiredOwner.creature.Look(!requiredOwner.creature.isLookingLeft);
        return retaliationAnimation != null
            ? AnimationBase.GetAnimation(retaliationAnimation)
            : base.ResolveAnimation();
    }

    private bool IsAttackedFromBehind()
    {
        if (owner == null || owner.player == null || targetTile == null)
            return false;
        var (own, attacker) = (owner.tile.transform.position.X, targetTile.transform.position.X);
        return owner.player.lookLeft ? own < attacker : own > attacker;
    }

    public override void Apply(FieldTile? target) =>
        Strike(StackOn(target), _inRetaliation ? Utilities.ToFix64(retaliationDamageFactor) : Fix64.One);
}
