namespace Hexbanner;

/// <summary>An effect that a passive ability of one stack puts on another; it stays until its source removes it.</summary>
public abstract class AuraEffect : CreatureStackEffect
{
    public override bool isActive => true;
    public override bool canDispell => false;
    public override CreatureStackEffectType type => CreatureStackEffectType.MechanicsHighlighted;
}

/// <summary>A passive ability that puts an aura on other stacks of its side, and removes it when its own stack dies.</summary>
public abstract class AuraSourceEffect<TData>(TData data, string auraId) : HighlightedFeatureEffect<TData>(data)
{
    protected static void Give(CreatureStack stack, AuraEffect aura)
    {
        stack.AddEffectToList(aura);
        stack.SetAttributesDirty();
    }

    public override void OnDeath(
        CreatureStack? killer, ActionBase? action, AnimationSequence? sequence,
        out bool preventAfterDeath, out AfterDeathHandler? afterDeath)
    {
        base.OnDeath(killer, action, sequence, out preventAfterDeath, out afterDeath);
        foreach (var stack in BattleScene.current.totalCreatures)
            if (!stack.isDead && stack.startPlayer == target.startPlayer)
            {
                BattleScene.current.RemoveEffectsForce(stack, effect => effect.id == auraId);
                // Another stack with this ability restores the bonus when its own attributes are recomputed.
                stack.SetAttributesDirty();
            }
    }
}
