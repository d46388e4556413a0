namespace Hexbanner;

/// <summary>Strikes harder the more of the stack has fallen: half as hard again when nearly all have.</summary>
public sealed class BattleMadnessFeature : CreatureFeature
{
    public AnimationBase? animation;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(BattleMadnessFeature data) : LossEffect<BattleMadnessFeature>(data)
    {
        protected override AnimationBase? animation => data.animation;

        public override void Affect(CreatureAttributes attributes)
        {
            if (!target.isDead)
                attributes.damageFactor += Fix64.One / 2 * LostShare(target.count);
        }
    }
}
