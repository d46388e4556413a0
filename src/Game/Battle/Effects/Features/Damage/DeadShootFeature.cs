/*
 * Multiplies the damage value by 1.25 when the victim stands one to three tiles away, and leaves
 * it alone otherwise.
 */
namespace Hexbanner;

/// <summary>Deals more damage to near targets.</summary>
public sealed class DeadShootFeature : CreatureFeature
{
    public int range => 3;
    public float factor => 1.25f;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(DeadShootFeature data) : CreatureFeatureEffect<DeadShootFeature>(data)
    {
        public override void AffectDealtDamageValue(
            ActionBase? action, CreatureStack? target, bool critical, ActionDamageType type, ref int value)
        {
            if (target == null)
                return;
            // The parameter hides the effect's own target, so the shooter is this.target.
            var distance = BattleScene.current.GetDistance(target.tile.index, this.target.tile.index);
            // At distance 3, 100 becomes 125; at 4 it stays 100.
            if (distance > 0 && distance <= data.range)
                value = (int)Fix64.Round(value * Utilities.ToFix64(data.factor));
        }
    }
}
