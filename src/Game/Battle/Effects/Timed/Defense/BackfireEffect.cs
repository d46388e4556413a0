/*
 * Reacts to damage taken by the stack: if the blow came from a living neighbour by touch, a share
 * of its value is dealt back to that neighbour as raw damage. The cookies supply the share, while
 * the builder supplies the animation and the indicator.
 */
namespace Hexbanner;

/// <summary>Returns a share of the damage to melee attackers.</summary>
public sealed class BackfireEffect : DescribedEffectBuilder
{
    public const string Id = "Backfire";

    public int turns = 2;
    public float backfireFactor;
    public AnimationBase? backfireAnimation;

    /// <summary>The indicator of the returned damage.</summary>
    public GameObject? backfireIndicator;

    protected internal override string defaultId => Id;
    protected internal override string effectId => className.IfWhiteSpace(Id);

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { indication = CreatureStackEffectIndication.Positive };

    public sealed class Cookie(BackfireEffect data) : CountingCookie<BackfireEffect>(data, data.turns);

    public sealed class Effect : QuietEffect<BackfireEffect, Cookie>
    {
        public Effect(BackfireEffect builder) : base(builder) => activateBeforeTurn = true;

        public override void OnDamageTaken(
            CreatureStack? source, ActionBase? action, int value, bool critical, AnimationSequence? sequence)
        {
            // A blow without damage returns nothing, which also keeps the minimum of 1 below from
            // applying to it.
            if (source == null || source.isDead || value < 1 || !IsTouch(source, action))
                return;
            // Applications aren't added up: one factor is picked among them.
            var factor = Strongest(static cookie => cookie.data.backfireFactor);
            if (factor <= 0)
                return;
            sequence.PlayOn(source, builder.backfireAnimation);
            // At a factor of 0.1, a blow of 30 returns 3. A blow of 3 gives 0.3, which rounds to 0
            // and is raised to 1.
            var damage = Math.Max(1, (int)Fix64.Round(value * Utilities.ToFix64(factor)));
            // Without an attacker, so that two such effects don't trigger each other endlessly.
            source.TakeRawDamage(null, null, damage, true, action == null || action.InterruptAnimation(), sequence,
                builder.backfireIndicator);
        }

        /// <summary>
        /// Damage without an action counts as touch, but the source must still stand at most one
        /// tile away.
        /// </summary>
        private bool IsTouch(CreatureStack source, ActionBase? action) =>
            (action == null || action.isTouchAttack)
            && BattleScene.current.GetDistance(source.tile, target.tile, null) <= 1;
    }
}
