namespace Hexbanner;

/// <summary>
/// Holds the strength of an effect for each level of a spell, and writes the right one into the effect's
/// builder. That belongs to the same copy of the spell, so no other battle sees the change.
/// </summary>
public abstract class SpellEffectConfigurator : Component
{
    public abstract void Configure(int level, BattlePlayerBase player, ref ActionEffect effect);
}

/// <summary>One value for each level, for one kind of effect. Any other effect stays as it is.</summary>
public abstract class SpellEffectConfigurator<TBuilder, TValue> : SpellEffectConfigurator
    where TBuilder : CreatureStackEffectBuilder
{
    public TValue[] levels = [];

    public override void Configure(int level, BattlePlayerBase player, ref ActionEffect effect)
    {
        if (effect.effect is TBuilder builder)
            Set(builder, levels.AtLevel(level));
    }

    protected abstract void Set(TBuilder builder, TValue value);
}
