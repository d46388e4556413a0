namespace Hexbanner;

/// <summary>Increases the defence of some kinds of creatures on its side, including its own stack.</summary>
public sealed class NecroAuraFeature : CreatureFeature
{
    /// <summary>Points of defence.</summary>
    public int factor;

    public CreatureMetadata[] creatures = [];

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(NecroAuraFeature data) : HighlightedFeatureEffect<NecroAuraFeature>(data)
    {
        private const string effectId = NecroAuraEffect.Id;

        public override string id => "NecroAuraDefense";

        public override void Affect(CreatureAttributes attributes)
        {
            foreach (var stack in BattleScene.current.totalCreatures)
                if (!stack.isDead && stack.startPlayer == target.startPlayer && stack.hasEffects
                    && stack.FindEffect(effectId) is null)
                    Strengthen(stack);
        }

        private void Strengthen(CreatureStack stack)
        {
            foreach (var kind in data.creatures)
                if (kind.className == stack.creature.metadata.className)
                {
                    stack.AddEffectToList(new NecroAuraEffect(data.factor));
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
                    BattleScene.current.RemoveEffectsForce(stack, static effect => effect.id == effectId);
                    // Another stack with this ability restores the bonus when its own attributes are recomputed.
                    stack.SetAttributesDirty();
                }
        }
    }
}

public sealed class NecroAuraEffect(int percent) : AuraEffect
{
    public const string Id = "NecroAuraEffect";

    private readonly int _percent = percent;

    public override string id => Id;

    public override void Affect(CreatureAttributes attributes)
    {
        attributes.physicalDefense += _percent;
        attributes.magicalDefense += _percent;
    }
}
