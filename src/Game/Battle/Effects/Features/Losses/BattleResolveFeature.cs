namespace Hexbanner;

/// <summary>Deals more damage for every creature lost, even after they are resurrected.</summary>
public sealed class BattleResolveFeature : CreatureFeature
{
    public AnimationBase? animation;

    /// <summary>The bonus when nearly all creatures have died.</summary>
    public float maxFactor = 0.35f;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(BattleResolveFeature data) : LossEffect<BattleResolveFeature>(data)
    {
        private int minCount = int.MaxValue;

        protected override AnimationBase? animation => data.animation;

        public override void OnDamageTaken(
            CreatureStack? source, ActionBase? action, int value, bool critical, AnimationSequence? sequence)
        {
            base.OnDamageTaken(source, action, value, critical, sequence);
            minCount = Math.Min(minCount, target.count);
        }

        public override void Affect(CreatureAttributes attributes)
        {
            if (target.isDead || minCount == int.MaxValue)
                return;
            // Unlike other factors, this one isn't rounded to thousandths.
            var factor = Fix64.FromRaw((long)(data.maxFactor * 4294967296f));
            attributes.damageFactor += factor * LostShare(minCount);
        }
    }
}
