/*
 * Hands out a defence aura to living stacks of its side whose class name is listed. Affect leaves
 * the attributes passed to it alone and uses the recomputation only as the moment to find stacks
 * without the aura. The inherited OnDeath removes the auras by the id passed to the base
 * constructor, so that id must stay the one that NecroAuraEffect reports.
 */
namespace Hexbanner;

/// <summary>Increases the defence of some kinds of creatures on its side, including its own stack.</summary>
public sealed class NecroAuraFeature : CreatureFeature
{
    /// <summary>Points of defence.</summary>
    public int factor;

    public CreatureMetadata[] creatures = [];

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(NecroAuraFeature data) : AuraSourceEffect<NecroAuraFeature>(data, NecroAuraEffect.Id)
    {
        public override string id => "NecroAuraDefense";

        public override void Affect(CreatureAttributes attributes)
        {
            // The search by id keeps repeated calls, or a second source, from adding the aura
            // twice.
            foreach (var stack in BattleScene.current.totalCreatures)
                if (!stack.isDead && stack.startPlayer == target.startPlayer && stack.hasEffects
                    && stack.FindEffect(NecroAuraEffect.Id) is null)
                    Strengthen(stack);
        }

        private void Strengthen(CreatureStack stack)
        {
            foreach (var kind in data.creatures)
                if (kind.className == stack.creature.metadata.className)
                    Give(stack, new NecroAuraEffect(data.factor));
        }
    }
}

/// <summary>
/// Adds the value as plain points to both defences, not as a percentage: 5 turns 20 into 25.
/// </summary>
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
