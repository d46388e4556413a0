namespace Hexbanner;

/// <summary>Which enemies the black dragon's presence slows; the battle's own mechanics read it.</summary>
public sealed class InitiativeFeatureDragon : CreatureFeature
{
    public int minLevel;
    public int maxLevel;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(InitiativeFeatureDragon data) : CreatureFeatureEffect<InitiativeFeatureDragon>(data);
}
