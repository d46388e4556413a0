/*
 * Sets the SkipTurn flag while the effect is in force, with a cookie that counts the turns.
 */
namespace Hexbanner;

/// <summary>The stack loses its turns. Each application is a separate effect.</summary>
public sealed class SkipTurnEffect : DescribedEffectBuilder
{
    public int turns = 1;

    /// <summary>Described to players like a stun.</summary>
    protected internal override string defaultId => StunEffect.Id;
    /// <summary>
    /// Null leaves the effect without an id to be merged by, although defaultId is shared with the
    /// stun.
    /// </summary>
    protected internal override string? effectId => null;

    public override CreatureStackEffect CreateEffect() => new Effect(this);
    public override CreatureStackEffectCookie CreateEffectCookie() => new Cookie(this);

    public sealed class Cookie(SkipTurnEffect data) : CountingCookie<SkipTurnEffect>(data, data.turns);

    public sealed class Effect(SkipTurnEffect builder) : BuiltEffect<SkipTurnEffect, Cookie>(builder)
    {
        /// <summary>
        /// Marks the effect as not coming from a cast.
        /// </summary>
        public override CreatureStackEffectType type => CreatureStackEffectType.NotCasted;

        public override void Affect(CreatureAttributes attributes) => attributes.AddFlag(CreatureAttributes.SkipTurn);
    }
}
