/*
 * Counts the deaths of enemy stacks that aren't phantoms, up to a limit, and adds a share to the
 * damage factor for each.
 */
namespace Hexbanner;

/// <summary>Deals more damage for every enemy stack that has died.</summary>
public sealed class DamageFeatureArchdemon : GrowingFeature
{
    public float damageBonus = 0.03f;

    public DamageFeatureArchdemon() => maxIncreases = 3;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(DamageFeatureArchdemon data) : GrowingEffect<DamageFeatureArchdemon>(data)
    {
        public override void OnGlobalDeath(
            CreatureStack? victim, CreatureStack? killer, ActionBase? action, AnimationSequence? sequence)
        {
            // Grow comes last because it changes the count; at the limit it returns false and
            // nothing is recomputed.
            if (victim != null && !victim.isPhantom && BattleScene.IsEnemy(target, victim) && Grow(sequence))
                target.SetAttributesDirty();
        }

        /// <summary>
        /// With the defaults, two deaths add 0.06 and the limit of three adds 0.09.
        /// </summary>
        public override void Affect(CreatureAttributes attributes) =>
            attributes.damageFactor += increases * Utilities.ToFix64(data.damageBonus);
    }
}
