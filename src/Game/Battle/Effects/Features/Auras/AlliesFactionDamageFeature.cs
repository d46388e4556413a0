/*
 * Lets a stack raise the damage of its allies of one faction. When the attributes of the source
 * are computed, its effect leaves them as they are and instead gives an AttackAllyEffect to each
 * matching stack, which then changes that stack's own damage factor.
 */
namespace Hexbanner;

/// <summary>Increases the damage of allies of one faction.</summary>
public sealed class AlliesFactionDamageFeature : CreatureFeature
{
    public CreatureFaction faction;

    /// <summary>Percent of damage.</summary>
    public int factor;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(AlliesFactionDamageFeature data)
        : AuraSourceEffect<AlliesFactionDamageFeature>(data, AttackAllyEffect.Id)
    {
        public override string id => "AlliesFactionDamage";

        public override void Affect(CreatureAttributes attributes)
        {
            // Allies are judged by startPlayer, not by the current player. The source itself, dead
            // stacks and those already marked isAlliesDamageAffected are passed over.
            foreach (var stack in BattleScene.current.totalCreatures)
                if (stack != target && !stack.isAlliesDamageAffected && !stack.isDead
                    && stack.startPlayer == target.startPlayer && stack.creature.metadata.faction == data.faction)
                    Give(stack, new AttackAllyEffect(data.factor));
        }
    }
}

public sealed class AttackAllyEffect(int percent) : AuraEffect
{
    /// <summary>
    /// Also handed to the base of the source effect, so both must name the same id.
    /// </summary>
    public const string Id = "AttackAllyEffect";

    private readonly int _percent = percent;

    public override string id => Id;

    public override void Affect(CreatureAttributes attributes) =>
        attributes.damageFactor = Fix64.Max(Fix64.Zero, attributes.damageFactor + (Fix64)_percent / 100);
}
