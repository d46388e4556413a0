namespace Hexbanner;

/// <summary>Every few attacks, one is a burst with its own damage.</summary>
public sealed class ActionMeleeBurst : ActionMelee
{
    /// <summary>3 makes every third attack a burst; 0 means no bursts.</summary>
    public int hitsTilBurst;

    public AnimationBase? burstAnimation;
    public ActionDamage burstDamage;

    private int _hits;
    private bool _burst;

    private ActionDamage nextDamage => hitsTilBurst > 0 && _hits >= hitsTilBurst - 1 ? burstDamage : damage;

    public override void StartAction(FieldTile? target)
    {
        _burst = hitsTilBurst > 0 && ++_hits >= hitsTilBurst;
        if (_burst)
            _hits -= hitsTilBurst;
        base.StartAction(target);
    }

    public override IAnimation? ResolveAnimation() =>
        _burst && burstAnimation != null ? AnimationBase.GetAnimation(burstAnimation) : base.ResolveAnimation();

    // The effects of this strike show no animation of their own.
    public override void Apply(FieldTile? target)
    {
        Hit(StackOn(targetTile), _burst ? burstDamage : damage, Fix64.One);
        foreach (var effect in effects ?? [])
            if (Chance.RollPercent(effect.successPercent))
                BattleScene.current.AddEffect(
                    effect.effect, player, StackOn(targetTile), casterCount, animationSequence);
    }

    public override DamageInput GetDamageInput(FieldTile target) => nextDamage.CreateDamageInput(Fix64.One);
}
