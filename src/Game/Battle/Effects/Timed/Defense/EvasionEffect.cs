/*
 * Rolls a chance before the stack receives an action and, on success, turns the result into an
 * evasion. The attributes aren't changed.
 */
namespace Hexbanner;

/// <summary>Gives a stack a chance to evade hostile actions.</summary>
public sealed class EvasionEffect : DescribedEffectBuilder
{
    public const string Id = "Evasion";

    public float evasionProbability = 0.5f;
    public int turns = 2;

    protected internal override string defaultId => Id;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public override CreatureStackEffectCookie CreateEffectCookie() =>
        new Cookie(this) { turnsLeft = turns, indication = CreatureStackEffectIndication.Positive };

    public sealed class Cookie(EvasionEffect data) : CumulativeCookie<EvasionEffect>(data);

    public sealed class Effect(EvasionEffect builder) : QuietEffect<EvasionEffect, Cookie>(builder)
    {
        public override void BeforeReceiveAction(
            CreatureStack? source, ActionBase? action, ref ActionState state, AnimationSequence? sequence)
        {
            // An action that has already missed or been evaded keeps its result. Actions without a
            // source or from the stack's own side can't be evaded.
            if (state.result != ActionResult.Apply || source == null || source.player == target.player)
                return;
            // One probability is picked among the applications, so there is a single roll however
            // many there are.
            var probability = Strongest(static cookie => cookie.data.evasionProbability);
            if (Chance.Roll(probability))
                state.result = ActionResult.Evasion;
        }
    }
}
