/*
 * Holds the states with which the spell lesson follows the player's decision. They return false in
 * each phase, so they never pause the battle; they end through done, and the two that guide a
 * choice set cancel to reject what doesn't fit the step.
 */
using static Hexbanner.BattleTutorialDecisionPhase;

namespace Hexbanner;

public sealed partial class SpellTutorial
{
    /// <summary>Waits until the player has to decide for one of his stacks.</summary>
    private sealed class WaitForSelectState : BattleTutorialState
    {
        public override bool ProcessDecisionPhase(
            BattleScene scene, BattleTutorialDecisionPhase phase, ref BattlePlayerDecision decision, out bool done)
        {
            done = phase == SelectStart && scene.actingSide.side == PlayerSide.Player;
            return false;
        }
    }

    private sealed class WaitForOpenSpellsState : BattleTutorialState
    {
        public override bool ProcessDecisionPhase(
            BattleScene scene, BattleTutorialDecisionPhase phase, ref BattlePlayerDecision decision, out bool done)
        {
            done = phase == SpecialPopupStart;
            // Rejects each decision phase but the opening of the popup; the |= keeps a rejection
            // that was already set.
            decision.cancel |= !done;
            return false;
        }
    }

    /// <summary>Keeps the spell book open until the player selects this spell.</summary>
    private sealed class WaitForSpellSelectState(Spell spell) : BattleTutorialState
    {
        public override bool ProcessDecisionPhase(
            BattleScene scene, BattleTutorialDecisionPhase phase, ref BattlePlayerDecision decision, out bool done)
        {
            var isRight = decision.type == BattleDecisionType.SpellAction
                && decision.action != null && decision.action.className == spell.className;
            // The pattern spans both phases: selecting another spell is rejected, and so is
            // closing the book without the right one.
            decision.cancel |= !isRight && phase is SelectSwitch or SpecialPopupEnd;
            done = isRight && phase == SelectSwitch;
            return false;
        }
    }
}
