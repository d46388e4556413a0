namespace Hexbanner;

/// <summary>Immune to certain effects.</summary>
public sealed class ImmunityFeature : CreatureFeature
{
    /// <summary>The key of the list of effects in the rule tables.</summary>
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
