namespace Hexbanner;

/// <summary>
/// Holds the strength of an effect for each level of a spell, and writes the current one into the effect's builder. The builder
/// belongs to the same instance of the spell, so other battles aren't influenced.
/// </summary>
public abstract class SpellEffectConfigurator : Component
{
    public abstract void Configure(int level, BattlePlayerBase player, ref ActionEffect effect);
}

/// <summary>One value for each level, for one type of effect. Other effects aren't changed.</summary>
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
