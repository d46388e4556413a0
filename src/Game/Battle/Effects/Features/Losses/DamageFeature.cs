namespace Hexbanner;

/// <summary>Strikes harder as long as most of the stack is alive.</summary>
public sealed class DamageFeature : CreatureFeature
{
    /// <summary>More than this share of the stack must live.</summary>
    public float stackValue = 0.5f;

    public float buffValue = 0.25f;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(DamageFeature data) : HighlightedFeatureEffect<DamageFeature>(data)
    {
        public override void Affect(CreatureAttributes attributes)
        {
            if (data.stackValue < target.LivingShare())
                attributes.damageFactor *= Fix64.One + Utilities.ToFix64(data.buffValue);
        }

        public override void OnDamageTaken(
            CreatureStack? source, ActionBase? action, int value, bool critical, AnimationSequence? sequence) =>
            target.SetAttributesDirty();
    }
}
