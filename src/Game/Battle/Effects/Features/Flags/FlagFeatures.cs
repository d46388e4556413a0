namespace Hexbanner;

/// <summary>A passive that does nothing but raise a flag of its stack, for rules elsewhere to read.</summary>
public abstract class FlagFeature : CreatureFeature
{
    protected abstract string flag { get; }

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public class Effect(FlagFeature data) : CreatureFeatureEffect<FlagFeature>(data)
    {
        public override void Affect(CreatureAttributes attributes) => attributes.AddFlag(data.flag);
    }
}

/// <summary>Strikes back at every attack of a round, not only at the first.</summary>
public sealed class AlwaysRetaliateFeature : FlagFeature
{
    protected override string flag => CreatureAttributes.AlwaysRetaliate;
}

/// <summary>No healing reaches it.</summary>
public sealed class CantHealFeature : FlagFeature
{
    protected override string flag => CreatureAttributes.CantHeal;
}

public sealed class ImmovableFeature : FlagFeature
{
    protected override string flag => CreatureAttributes.CantMove;
}

/// <summary>Nobody strikes back at it.</summary>
public sealed class NoEnemyRetaliationFeature : FlagFeature
{
    protected override string flag => CreatureAttributes.NoEnemyRetaliation;
}

public sealed class NoFearFeature : FlagFeature
{
    protected override string flag => CreatureAttributes.NoFear;
}

public sealed class SkipTurnFeature : FlagFeature
{
    protected override string flag => CreatureAttributes.SkipTurn;
}

/// <summary>Hovers out of reach of ice and of some abilities.</summary>
public sealed class SoaringFeature : FlagFeature
{
    protected override string flag => CreatureAttributes.Soaring;
}

/// <summary>Strikes first when it is attacked.</summary>
public sealed class WatchfulFeature : FlagFeature
{
    protected override string flag => CreatureAttributes.BeforeActionRetaliate;

    public override CreatureStackEffect CreateEffect() => new HighlightedEffect(this);

    public sealed class HighlightedEffect(WatchfulFeature data) : Effect(data)
    {
        public override CreatureStackEffectType type => CreatureStackEffectType.MechanicsHighlighted;
    }
}
