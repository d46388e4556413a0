namespace Hexbanner;

// The steps that wait for the person, and let nothing else through.
public sealed partial class BattleTutorial
{
    /// <param name="target">Null allows any.</param>
    /// <param name="releaseImmediately">The lesson goes on when it is decided, and not only when it is done.</param>
    public static BattleTutorialState WaitForUser(BattleDecisionType type, FieldTile? target, bool releaseImmediately) =>
        new WaitForUserActionState(type, target, releaseImmediately);

    /// <summary>Until the person has taken up an ability, and is about to aim it.</summary>
    public static BattleTutorialState WaitForUserSelect(BattleDecisionType type, ActionBase action) =>
        new WaitForUserSelectState(type, action);

    private sealed class WaitForUserActionState(BattleDecisionType action, FieldTile? target, bool releaseImmediately)
        : BattleTutorialState
    {
        private bool _set;

        /// <summary>The first report may still be the switch with which the step before has ended.</summary>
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
                    // A tap on an enemy behind the tile leads there too, but the blow would run ahead of the lesson.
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
