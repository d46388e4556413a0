namespace Hexbanner;

/// <summary>A passive ability that only sets a flag on its stack, which rules elsewhere check.</summary>
public abstract class FlagFeature : CreatureFeature
{
    protected abstract string flag { get; }

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public class Effect(FlagFeature data) : CreatureFeatureEffect<FlagFeature>(data)
    {
        public override void Affect(CreatureAttributes attributes) => attributes.AddFlag(data.flag);
    }
}

/// <summary>Retaliates against every attack in a round, not only the first.</summary>
public sealed class AlwaysRetaliateFeature : FlagFeature
{
    protected override string flag => CreatureAttributes.AlwaysRetaliate;
}

/// <summary>Can't be healed.</summary>
public sealed class CantHealFeature : FlagFeature
{
    protected override string flag => CreatureAttributes.CantHeal;
}

public sealed class ImmovableFeature : FlagFeature
{
    protected override string flag => CreatureAttributes.CantMove;
}

/// <summary>Enemies can't retaliate against its attacks.</summary>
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

/// <summary>Floats above the ground: immune to ice and to some abilities.</summary>
public sealed class SoaringFeature : FlagFeature
{
    protected override string flag => CreatureAttributes.Soaring;
}

/// <summary>Attacks first when it is attacked.</summary>
public sealed class WatchfulFeature : FlagFeature
{
    protected override string flag => CreatureAttributes.BeforeActionRetaliate;

    public override CreatureStackEffect CreateEffect() => new HighlightedEffect(this);

    public sealed class HighlightedEffect(WatchfulFeature data) : Effect(data)
    {
        public override CreatureStackEffectType type => CreatureStackEffectType.MechanicsHighlighted;
    }
}
