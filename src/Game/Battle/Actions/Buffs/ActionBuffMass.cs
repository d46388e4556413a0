using System.Collections;

namespace Hexbanner;

/// <summary>Affects several stacks with one animation, strictly one after the other.</summary>
public abstract class ActionBuffMass : LegacyCreatureAction
{
    /// <summary>Whose stacks are affected. With None the action can't be used.</summary>
    public ActionTargetSide targetSide;

    /// <summary>Only these creatures are affected; all of them when it is empty.</summary>
    public CreatureMetadata[]? targetTypes;

    public ActionDamage damage;
    public ActionEffect[]? effects;

    /// <summary>The animation event that starts the animations of the single targets.</summary>
    public string perTargetAnimationTrigger = "";

    public AnimationBase? perTargetAnimation;

    private readonly List<FieldTile> _targets = [];

    protected override IEnumerable<ActionEffect> targetEffects => effects ?? [];

    public override DamageInput GetDamageInput(FieldTile target) => damage.CreateDamageInput(Fix64.One);

    public override bool IsAvailable() => base.IsAvailable() && BattleScene.current.aliveCreatures.Exists(AppliesTo);

    /// <summary>Whether the action can hit a stack.</summary>
    public virtual bool AppliesTo(CreatureStack stack) =>
        IsOnTargetSide(owner, stack) && (targetTypes is not { Length: > 0 } || stack.IsOneOf(targetTypes));

    /// <summary>
    /// Whether a stack is on the side that the action affects, as seen by the asking stack. A berserk one has no friends.
    /// </summary>
    protected bool IsOnTargetSide(CreatureStack? asking, CreatureStack stack)
    {
        if (targetType == ActionTargetType.None || stack.player == null || stack.player.side == PlayerSide.Neutral)
            return false;
        return targetSide switch
        {
            ActionTargetSide.Ally => BattleScene.IsAlly(asking, player, stack, null),
            ActionTargetSide.Enemy => BattleScene.IsEnemy(asking, player, stack, null),
            ActionTargetSide.Any => true,
            _ => false,
        };
    }

    /// <summary>Appends the target tiles of one use.</summary>
    public abstract void GetTargets(List<FieldTile> list);

    /// <summary>The maximum number of stacks that are affected, chosen at random.</summary>
    protected virtual int limit => int.MaxValue;

    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target)
    {
        var stacks = BattleScene.current.aliveCreatures.FindAll(AppliesTo);
        return stacks.Select(stack => new ActionHit(stack, GetDamageInput(stack.tile)) { isRandom = stacks.Count > limit });
    }

    public override IEnumerator Logic(FieldTile? target)
    {
        StartAction(target);
        _targets.Clear();
        GetTargets(_targets);
        var run = new MultiTargetRun(this, _targets, perTargetAnimation, perTargetAnimationTrigger);
        PreAnimate(target);
        yield return run.Play((index, _) => run.TryApplyIndex(index));
        FinishAction();
    }

    public override void Apply(FieldTile? target)
    {
        if (StackOn(target) is not { } stack)
            return;
        Hit(stack, damage, Fix64.One);
        effects.Apply(player, stack, casterCount, animationSequence);
    }
}
