/*
 * Swaps the creature's idle animation on activation and restores it on damage or deactivation. It
 * works on the creature's animations directly and doesn't touch the attributes.
 */
namespace Hexbanner;

/// <summary>Changes the creature's idle animation until it is hit or its next turn begins.</summary>
public sealed class CustomBearEffect : CreatureStackEffectBuilder
{
    /// <summary>The creature's normal idle animation.</summary>
    public string idle0 = "";

    /// <summary>The temporary idle animation.</summary>
    public string idle1 = "";

    public string rareAnimation = "";

    protected internal override string? effectId => null;

    public override CreatureStackEffect CreateEffect() => new Effect(this);
    /// <summary>
    /// One turn is enough, as the pose should last no longer than the start of the next turn.
    /// </summary>
    public override CreatureStackEffectCookie CreateEffectCookie() => new Cookie { turnsLeft = 1 };

    public sealed class Cookie : CreatureStackEffectCookie
    {
        public override string? id => null;
    }

    public sealed class Effect : BuiltEffect<CustomBearEffect, Cookie>
    {
        public Effect(CustomBearEffect builder) : base(builder) => activateBeforeTurn = true;

        public override bool isActive => true;
        public override CreatureStackEffectType type => CreatureStackEffectType.MechanicsHighlighted;

        /// <summary>
        /// The empty second argument leaves out the rare animation while the temporary pose is
        /// shown.
        /// </summary>
        public override void Activate() => target.creature.SetIdleAnimation(builder.idle1, "");

        public override void Deactivate()
        {
            StandUp();
            base.Deactivate();
        }

        /// <summary>
        /// Damage restores the animations but doesn't end the effect, so Deactivate later sets the
        /// same ones again. StandUp must therefore stay repeatable.
        /// </summary>
        public override void OnDamageTaken(
            CreatureStack? source, ActionBase? action, int value, bool critical, AnimationSequence? sequence) =>
            StandUp();

        private void StandUp() => target.creature.SetIdleAnimation(builder.idle0, builder.rareAnimation);
    }
}
