namespace Hexbanner;

/// <summary>Defines which enemies the black dragon slows; a battle script reads it.</summary>
public sealed class InitiativeFeatureDragon : CreatureFeature
{
    public int minLevel;
    public int maxLevel;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect(InitiativeFeatureDragon data) : CreatureFeatureEffect<InitiativeFeatureDragon>(data);
}
