/*
 * Answers ranged hits from a distance with a configured shot that returns part of the damage.
 * OnDamageTaken filters the hits and computes the damage, then ShootBack counts the answer,
 * prepares the shot and hands it to the battle scene.
 */
namespace Hexbanner;

/// <summary>Damages ranged attackers in return, a few times in each round.</summary>
public sealed class StormArmorFeature : CreatureFeature
{
    public int minLevel = 1;
    public int maxLevel = 3;

    /// <summary>The share of the damage taken that is returned.</summary>
    public float damageFactor = 0.15f;

    public int maxActionsPerRound = 2;
    public ActionRanged? onDamageTakenAction;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(StormArmorFeature data) : HighlightedFeatureEffect<StormArmorFeature>(data)
    {
        private int _actions;
        private int _roundActivated = BattleScene.current.currentRound;

        public override void OnDamageTaken(
            CreatureStack? source, ActionBase? action, int value, bool critical, AnimationSequence? sequence)
        {
            // The counter is reset at the first damage taken in a new round, so no turn callback
            // is needed.
            if (_roundActivated != BattleScene.current.currentRound)
            {
                _actions = 0;
                _roundActivated = BattleScene.current.currentRound;
            }
            // This runs before creatures are lost to the hit, so a value that reaches the total
            // hit points means the stack won't survive to shoot back.
            if (source == null || data.onDamageTakenAction == null || _actions >= data.maxActionsPerRound
                || value >= target.totalHitPoints || action is not ActionRanged { inProximity: false }
                || !source.creature.metadata.level.IsWithin(data.minLevel, data.maxLevel))
                return;
            // Rounding up lets small hits return something: 10 * 0.15 = 1.5 becomes 2.
            var damage = (int)MathF.Ceiling((float)(data.damageFactor * (float)value));
            if (damage > 0)
                ShootBack(data.onDamageTakenAction, source, damage);
        }

        private void ShootBack(ActionRanged shot, CreatureStack source, int damage)
        {
            _actions++;
            // The shot is a single object held by the feature, so its owner and damage are
            // overwritten for each answer.
            shot.SetOwner(target);
            shot.damage = new ActionDamage { type = ActionDamageType.Raw, minValue = damage, maxValue = damage };
            BattleScene.current.AddOnDamageTakenAction(source, shot);
        }
    }
}
