namespace Hexbanner;

/// <summary>Another pose while the creature idles, until it is hit or its next turn comes.</summary>
public sealed class CustomBearEffect : CreatureStackEffectBuilder
{
    /// <summary>The creature's usual animation while it idles.</summary>
    public string idle0 = "";

    /// <summary>The one that it shows for the time being.</summary>
    public string idle1 = "";

    public string rareAnimation = "";

    protected internal override string? effectId => null;

    public override CreatureStackEffect CreateEffect() => new Effect(this);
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

        public override void Activate() => target.creature.SetIdleAnimation(builder.idle1, "");

        public override void Deactivate()
        {
            StandUp();
            base.Deactivate();
        }

        public override void OnDamageTaken(
            CreatureStack? source, ActionBase? action, int value, bool critical, AnimationSequence? sequence) =>
            StandUp();

        private void StandUp() => target.creature.SetIdleAnimation(builder.idle0, builder.rareAnimation);
    }
}
