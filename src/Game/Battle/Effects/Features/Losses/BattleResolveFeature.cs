namespace Hexbanner;

/// <summary>Strikes harder for every creature lost, and doesn't forget them when they are healed.</summary>
public sealed class BattleResolveFeature : CreatureFeature
{
    public AnimationBase? animation;

    /// <summary>The bonus when nearly all have fallen.</summary>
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
            // Not rounded to thousandths as other factors are.
            var factor = Fix64.FromRaw((long)(data.maxFactor * 4294967296f));
            attributes.damageFactor += factor * LostShare(minCount);
        }
    }
}
