/*
 * Fires a stronger shot while a charge effect is stored in charge, which ActionCharge sets.
 * StartAction decides once whether the shot is charged, the animation, hit count, damage and
 * effects follow that decision, and FinishAction removes the charge.
 */
namespace Hexbanner;

/// <summary>Deals more damage after the creature has charged itself. A melee attack doesn't use up the charge.</summary>
public sealed class ActionRangedCharged : ActionRanged
{
    public AnimationBase? chargedAnimation;
    public ActionDamage chargedDamage;
    public ActionEffect[]? chargedEffects;

    /// <summary>The number of hits of a charged shot.</summary>
    public int chargedApplyCount = 1;

    /// <summary>The charge effect on the owner, or null.</summary>
    public CreatureStackEffect? charge { get; set; }

    private bool _charged;

    protected override int applyCount => _charged ? chargedApplyCount : 1;

    public override void StartAction(FieldTile? target)
    {
        // Set before the base call, so that whatever the base starts already sees the right
        // applyCount and animation.
        _charged = !inProximity && charge is not null;
        base.StartAction(target);
    }

    public override IAnimation? ResolveAnimation() =>
        _charged && chargedAnimation != null
            ? AnimationBase.GetAnimation(chargedAnimation)
            : base.ResolveAnimation();

    public override void Apply(FieldTile? target)
    {
        // A charged shot is never in proximity when it starts, so normally only the rule for far
        // targets can reduce chargedDamage.
        Hit(StackOn(targetTile), _charged ? chargedDamage : damage, GetDamageFactor(targetTile));
        AddEffects(StackOn(targetTile), _charged ? chargedEffects : effects);
    }

    public override void FinishAction()
    {
        if (_charged)
        {
            // The effect must leave the scene before the reference is cleared, since a null charge
            // lets ActionCharge be used again.
            BattleScene.current.RemoveEffect(charge!);
            charge = null;
            _charged = false;
        }
        base.FinishAction();
    }

    /// <summary>
    /// Tests the charge itself and not _charged, which is true only between StartAction and
    /// FinishAction.
    /// </summary>
    public override DamageInput GetDamageInput(FieldTile target) => inProximity || charge is null
        ? base.GetDamageInput(target)
        : GetDamageInput(target, chargedDamage.Times(chargedApplyCount));

    /// <summary>
    /// Passes the damage of a single hit and the count separately, while GetDamageInput for a tile
    /// multiplies the damage by the count.
    /// </summary>
    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target) => inProximity || charge is null
        ? base.FindHits(from, target)
        : base.FindHits(from, target)
            .Select(hit => new ActionHit(hit.stack, GetDamageInput(target, chargedDamage), chargedApplyCount));
}
