/*
 * Raises a stack's speed and doubles the damage of its attacks, with an animation at the start of
 * each strengthened action. Speed depends on the number of cookies, but the doubling doesn't.
 */
namespace Hexbanner;

/// <summary>Doubles the stack's damage and makes it faster until its turn begins or ends.</summary>
public sealed class GoblinBottleEffect : DescribedEffectBuilder
{
    public const string Id = "GoblinBottle";

    public AnimationBase? attackAnimation;
    public bool activateBeforeTurn;

    protected internal override string defaultId => Id;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { indication = CreatureStackEffectIndication.Both };

    public sealed class Cookie(GoblinBottleEffect data) : CumulativeCookie<GoblinBottleEffect>(data);

    public sealed class Effect : BuiltEffect<GoblinBottleEffect, Cookie>
    {
        public Effect(GoblinBottleEffect builder) : base(builder) => activateBeforeTurn = builder.activateBeforeTurn;

        public override CreatureStackEffectIndication GetIndication() => CreatureStackEffectIndication.Positive;

        /// <summary>
        /// One point of speed per cookie, so three bottles give +3.
        /// </summary>
        public override void Affect(CreatureAttributes attributes) => attributes.speed += cookies.Count;

        public override void AffectDealtDamageValue(
            ActionBase? action, CreatureStack? target, bool critical, ActionDamageType type, ref int value)
        {
            // Doubles once, however many cookies there are: 30 becomes 60 with one bottle or
            // three.
            if (IsStrengthened(action))
                value *= 2;
        }

        public override void OnActionAnimationStart(ActionBase action, AnimationSequence? sequence)
        {
            if (IsStrengthened(action))
                sequence.PlayOn(target, builder.attackAnimation);
        }

        /// <summary>
        /// Decides for both damage and animation, so that they stay in step. Melee and ranged
        /// actions count, as does the default action of any kind; ThornRoots is recognised by its
        /// class name.
        /// </summary>
        private bool IsStrengthened(ActionBase? action) => action != null
            && (action is ActionMelee or ActionRanged || action == target.creature.defaultAction
                || action.className == "ThornRoots");
    }
}
