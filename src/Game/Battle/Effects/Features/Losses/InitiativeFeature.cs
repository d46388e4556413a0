namespace Hexbanner;

/// <summary>Higher initiative while most of the stack is alive.</summary>
public sealed class InitiativeFeature : CreatureFeature
{
    /// <summary>The share of living creatures that must be exceeded.</summary>
    public float stackValue = 0.5f;

    public int initiative => 2;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(InitiativeFeature data) : HighlightedFeatureEffect<InitiativeFeature>(data)
    {
        public override void Affect(CreatureAttributes attributes)
        {
            if (data.stackValue < target.LivingShare())
                attributes.initiative += data.initiative;
        }

        public override void OnDamageTaken(
            CreatureStack? source, ActionBase? action, int value, bool critical, AnimationSequence? sequence) =>
            target.SetAttributesDirty();
    }
}
