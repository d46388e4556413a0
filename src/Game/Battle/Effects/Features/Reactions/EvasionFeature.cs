/*
 * Turns an incoming hit into a miss with a given probability. BeforeReceiveAction rolls only for
 * attacks that pass CanEvade, and only if two counters allow it: one advances before each turn of
 * the stack, the other with each eligible attack. An evasion stores both, which blocks another one
 * until the next turn and for the attack that follows.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>May evade an attack: at most once between two of its turns, and never twice in a row.</summary>
public sealed class EvasionFeature : CreatureFeature
{
    public float evasionProbability = 0.5f;
    public int minLevel = 1;
    public int maxLevel = 3;
    public AnimationBase? animation;

    public override CreatureStackEffect CreateEffect() => new Effect(this);

    public sealed class Effect : CreatureFeatureEffect<EvasionFeature>
    {
        /// <summary>
        /// Far enough below 0 that neither check mistakes the start of the battle for a recent
        /// evasion.
        /// </summary>
        private const int Never = -100;

        private int _actionCount;
        private int _actionActivate = Never;
        private int _roundCount;
        private int _roundActivate = Never;

        public Effect(EvasionFeature data) : base(data) => activateBeforeTurn = true;

        public override IEnumerator? OnBeforeNewTurn(AnimationSequence? sequence)
        {
            _roundCount++;
            return null;
        }

        public override void BeforeReceiveAction(
            CreatureStack? source, ActionBase? action, ref ActionState state, AnimationSequence? sequence)
        {
            if (state.result != ActionResult.Apply || source == null || !CanEvade(source, action))
                return;
            // After evading attack 4, the counter stands at 5 for the next one, and 5 - 4 <= 1
            // blocks it even in a new turn.
            var hasEvaded = _roundCount == _roundActivate || _actionCount - _actionActivate <= 1;
            if (!hasEvaded && Chance.Roll(data.evasionProbability))
            {
                _roundActivate = _roundCount;
                _actionActivate = _actionCount;
                state.result = ActionResult.Evasion;
                sequence.PlayOn(target, data.animation);
            }
            // Blocked attacks count too, or the difference would stay at 1 and prevent evasion for
            // good.
            _actionCount++;
        }

        private bool CanEvade(CreatureStack source, ActionBase? action)
        {
            if (source.player == target.player || data.evasionProbability <= 0
                || !source.creature.metadata.level.IsWithin(data.minLevel, data.maxLevel))
                return false;
            var attributes = target.GetEffectiveAttributes();
            return !attributes.Has(CreatureAttributes.CantMove) && !attributes.Has(CreatureAttributes.SkipTurn)
                && action is (ActionRanged or ActionMelee) and not ActionWaveSplashImp;
        }
    }
}
