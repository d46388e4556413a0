/*
 * Switches a creature's default attack between physical and magical damage while the effect is
 * active. Activate remembers the old type and overwrites it in the action itself; Deactivate
 * writes it back, so the two must run in pairs.
 */
namespace Hexbanner;

/// <summary>Swaps the damage type of a stack's attack: physical damage becomes magical, and any other becomes physical.</summary>
public sealed class DamageTypeEffect : DescribedEffectBuilder
{
    public const string Id = "DamageType";

    public string groupId = "";
    /// <summary>
    /// Only its sign is used here, for the cookie's indication; the swap doesn't depend on it.
    /// </summary>
    public float bonus = 0.1f;
    public int turns = 2;
    public bool activateBeforeTurn;

    protected internal override string defaultId => Id;
    protected internal override string? effectId => groupId != "" ? groupId : base.effectId;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { turnsLeft = turns, indication = Indications.BySign(bonus) };

    public sealed class Cookie(DamageTypeEffect data) : CumulativeCookie<DamageTypeEffect>(data);

    public sealed class Effect : BuiltEffect<DamageTypeEffect, Cookie>
    {
        /// <summary>
        /// Holds the type from before the swap, and means something only after Activate has run.
        /// </summary>
        public ActionDamageType _initialType;

        public Effect(DamageTypeEffect builder) : base(builder) => activateBeforeTurn = builder.activateBeforeTurn;

        public override CreatureStackEffectIndication GetIndication() => CreatureStackEffectIndication.Positive;

        // Changes the attack itself, so that it also applies to retaliations.
        public override void Activate()
        {
            if (!HasDamage(target.creature.defaultAction))
                return;
            // A reference into the action: with a plain copy, the assignment below would change
            // only a local variable.
            ref var type = ref DamageTypeOf(target.creature.defaultAction);
            _initialType = type;
            type = type == ActionDamageType.Physical ? ActionDamageType.Magical : ActionDamageType.Physical;
        }

        public override void Deactivate()
        {
            // The same test as in Activate, so an action that was never swapped isn't written to.
            if (HasDamage(target.creature.defaultAction))
                DamageTypeOf(target.creature.defaultAction) = _initialType;
        }

        private static bool HasDamage(ActionBase? action) => action is ActionMelee or ActionRanged;

        /// <summary>
        /// Call it only after HasDamage, because the cast fails for any other kind of action.
        /// </summary>
        private static ref ActionDamageType DamageTypeOf(ActionBase? action)
        {
            if (action is ActionMelee melee)
                return ref melee.damage.type;
            return ref ((ActionRanged)action!).damage.type;
        }
    }
}
