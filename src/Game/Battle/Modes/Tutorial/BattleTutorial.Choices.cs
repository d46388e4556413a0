namespace Hexbanner;

// States that wait for a certain input of the player and block everything else.
public sealed partial class BattleTutorial
{
    /// <param name="target">The tile that must be clicked; null for any.</param>
    /// <param name="releaseImmediately">Ends the state with the decision instead of after the action.</param>
    public static BattleTutorialState WaitForUser(BattleDecisionType type, FieldTile? target, bool releaseImmediately) =>
        new WaitForUserActionState(type, target, releaseImmediately);

    /// <summary>Waits until the player has selected an ability, before he picks its target.</summary>
    public static BattleTutorialState WaitForUserSelect(BattleDecisionType type, ActionBase action) =>
        new WaitForUserSelectState(type, action);

    private sealed class WaitForUserActionState(BattleDecisionType action, FieldTile? target, bool releaseImmediately)
        : BattleTutorialState
    {
        private bool _set;

        /// <summary>The first report can still belong to the input that ended the previous state.</summary>
        private bool _switched;

        public override bool ProcessPhase(BattleScene scene, BattleTutorialPhase phase, out bool done)
        {
            _switched = true;
            if (phase == BattleTutorialPhase.Decided && IsExpected(scene.decision.type, scene.decision.GetTarget(scene)))
                _set = true;
            else if (phase == BattleTutorialPhase.Decided)
                scene.SetDecision(BattleDecision.None);
            done = _set && (releaseImmediately || phase == BattleTutorialPhase.ActionEnd);
            return false;
        }

        public override bool ProcessDecisionPhase(
            BattleScene scene, BattleTutorialDecisionPhase phase, ref BattlePlayerDecision decision, out bool done)
        {
            switch (phase)
            {
                case BattleTutorialDecisionPhase.SelectEnd:
                    decision.cancel |= !IsExpected(decision.type, decision.target);
                    // A click on an enemy behind the tile also moves there, but would store an attack that skips the next steps.
                    WaitingForPlayerActionState.instance.ForgetStoredDecision();
                    break;
                case BattleTutorialDecisionPhase.SelectSwitch:
                    decision.cancel |= _switched;
                    break;
                case BattleTutorialDecisionPhase.SpecialPopupStart:
                    scene.skipPhase = true;
                    break;
            }
            _switched = true;
            done = false;
            return false;
        }

        private bool IsExpected(BattleDecisionType type, FieldTile? tile) => type == action && (target is null || tile == target);
    }

    private sealed class WaitForUserSelectState(BattleDecisionType type, ActionBase action) : BattleTutorialState
    {
        public override bool ProcessDecisionPhase(
            BattleScene scene, BattleTutorialDecisionPhase phase, ref BattlePlayerDecision decision, out bool done)
        {
            var isChoice = phase is BattleTutorialDecisionPhase.SelectSwitch or BattleTutorialDecisionPhase.SelectEnd;
            done = isChoice && decision.type == type && decision.action == action;
            decision.cancel |= isChoice && !done;
            if (phase == BattleTutorialDecisionPhase.SpecialPopupStart && type != BattleDecisionType.SpellAction)
                scene.skipPhase = true;
            return false;
        }
    }
}
