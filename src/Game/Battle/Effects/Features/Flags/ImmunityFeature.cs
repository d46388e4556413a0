namespace Hexbanner;

/// <summary>Some effects never take hold on the creature.</summary>
public sealed class ImmunityFeature : CreatureFeature
{
    /// <summary>The key of a list in the rule tables.</summary>
    public string immunityList = "";

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(ImmunityFeature data) : CreatureFeatureEffect<ImmunityFeature>(data)
    {
        public override ActionFilterTargetReason CheckIncomingEffect(CreatureStackEffectBuilder builder) =>
            Tables.CreatureImmunities.TryGetValue(data.immunityList, out var names)
            && Array.IndexOf(names, builder.className) >= 0
                ? ActionFilterTargetReason.Immunity
                : base.CheckIncomingEffect(builder);
    }
}
