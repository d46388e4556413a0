/*
 * Gives player stacks whose picked unit has a morale of at least 1 a feature that raises the
 * critical chance of their default action.
 */
namespace Hexbanner;

/// <summary>Gives the creatures of the player's squad a higher critical chance when their morale is good.</summary>
public sealed class MoraleBattleScript : BattleSceneScript
{
    public override void InitializeCreatureStack(CreatureStack stack)
    {
        if (stack.player == null || stack.player.side != PlayerSide.Player || stack.originalIndex is not { } slot)
            return;
        if (Player.current.GetPickedUnit(slot, out var morale) is not null && morale >= 1)
            stack.AddEffectToList(new MoraleFeature());
    }

    public sealed class MoraleFeature : CreatureFeatureEffect
    {
        public override void AffectDealtDamage(ActionBase? action, CreatureStack? target, ref DamageInput damage)
        {
            // Without "this.", target would mean the parameter and not the stack that carries the
            // feature.
            if (action != null && action == this.target.creature.defaultAction)
                damage.criticalPercent += CreatureMetadata.MoraleCriticalPercent;
        }
    }
}
