/*
 * Gives each stack an effect that scales the damage it deals by a table of attacker's against
 * target's profession.
 */
namespace Hexbanner;

/// <summary>Adds the damage bonus that each profession has against another one. Most arenas use it.</summary>
public sealed class BattleSceneMechanicsScript : BattleSceneScript
{
    public override void InitializeCreatureStack(CreatureStack stack) => stack.AddEffectToList(new BalanceStarFeature());

    public sealed class BalanceStarFeature : CreatureFeatureEffect
    {
        public override void AffectDealtDamage(ActionBase? action, CreatureStack? target, ref DamageInput damage)
        {
            // Only the default action of the stack that carries the effect counts, so its other
            // actions get no bonus.
            if (target == null || action == null || action != this.target.creature.defaultAction)
                return;
            var balance = CreatureMetadata.ProfessionAttackBalance[
                (int)this.target.creature.metadata.profession, (int)target.creature.metadata.profession];
            if (balance == Fix64.Zero)
                return;
            damage.flags |= ActionDamageFlags.ProfessionBonusFlag;
            // A balance of 0.25 turns a factor of 1 into 1.25. One below -1 would make it negative
            // and is cut to 0.
            damage.damageFactor = Fix64.Max(Fix64.Zero, damage.damageFactor * (Fix64.One + balance));
        }
    }
}
