namespace Hexbanner;

/// <summary>Increases the damage of allies of one faction.</summary>
public sealed class AlliesFactionDamageFeature : CreatureFeature
{
    public CreatureFaction faction;

    /// <summary>Percent of damage.</summary>
    public int factor;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(AlliesFactionDamageFeature data)
        : HighlightedFeatureEffect<AlliesFactionDamageFeature>(data)
    {
        public override string id => "AlliesFactionDamage";

        public override void Affect(CreatureAttributes attributes)
        {
            foreach (var stack in BattleScene.current.totalCreatures)
                if (stack != target && !stack.isAlliesDamageAffected && !stack.isDead
                    && stack.startPlayer == target.startPlayer && stack.creature.metadata.faction == data.faction)
                {
                    stack.isAlliesDamageAffected = true;
                    stack.AddEffectToList(new AttackAllyEffect(data.factor));
                    stack.SetAttributesDirty();
                }
        }

        public override void OnDeath(
            CreatureStack? killer, ActionBase? action, AnimationSequence? sequence,
            out bool preventAfterDeath, out AfterDeathHandler? afterDeath)
        {
            base.OnDeath(killer, action, sequence, out preventAfterDeath, out afterDeath);
            foreach (var stack in BattleScene.current.totalCreatures)
                if (!stack.isDead && stack.startPlayer == target.startPlayer)
                {
                    stack.isAlliesDamageAffected = false;
                    BattleScene.current.RemoveEffectsForce(stack, static effect => effect.id == AttackAllyEffect.Id);
                    // Another stack with this ability restores the bonus when its own attributes are recomputed.
                    stack.SetAttributesDirty();
                }
        }
    }
}

public sealed class AttackAllyEffect(int percent) : AuraEffect
{
    public const string Id = "AttackAllyEffect";

    private readonly int _percent = percent;

    public override string id => Id;

    public override void Affect(CreatureAttributes attributes) =>
        attributes.damageFactor = Fix64.Max(Fix64.Zero, attributes.damageFactor + (Fix64)_percent / 100);
}
