namespace Hexbanner;

// States that control the course of the battle.
public sealed partial class BattleTutorial
{
    /// <summary>Skips the turns of all other stacks until it is the turn of this one.</summary>
    public static BattleTutorialState SkipUntil(CreatureStack stack, BattleTutorialPhase phase = BattleTutorialPhase.TurnStart) =>
        new SkipUntilState(stack, phase, null);

    public static BattleTutorialState SkipUntil(CreatureStack stack, BattleTutorialDecisionPhase phase) =>
        new SkipUntilState(stack, null, phase);

    /// <summary>Lets the battle run normally until the stack reaches the phase.</summary>
    public static BattleTutorialState WaitUntil(CreatureStack stack, BattleTutorialDecisionPhase phase) =>
        new WaitUntilState(stack, null, phase);

    /// <summary>Pauses the battle for a number of seconds.</summary>
    public static BattleTutorialState Wait(float time) => new WaitState(time);

    /// <summary>Makes the decision for the next stack. If its turn goes on after that, its own side decides again.</summary>
    public static BattleTutorialState Command(BattleDecision decision) => new CommandState(decision);

    /// <summary>
    /// The state also ends when the stack dies, because its turn would never come. Tutorials must check for that.
    /// </summary>
    private class WaitUntilState(
        CreatureStack targetStack, BattleTutorialPhase? targetPhase, BattleTutorialDecisionPhase? targetDecisionPhase)
        : BattleTutorialState
    {
        public override bool isFreePlay => true;

        protected bool IsTurnOfTarget(BattleScene scene) => scene.currentStack == targetStack;

        public override bool ProcessPhase(BattleScene scene, BattleTutorialPhase phase, out bool done)
        {
            done = targetStack.isDead || (phase == targetPhase && IsTurnOfTarget(scene));
            return false;
        }

        public override bool ProcessDecisionPhase(
            BattleScene scene, BattleTutorialDecisionPhase phase, ref BattlePlayerDecision decision, out bool done)
        {
            done = phase == targetDecisionPhase && IsTurnOfTarget(scene);
            return false;
        }
    }

    private sealed class SkipUntilState(
        CreatureStack targetStack, BattleTutorialPhase? targetPhase, BattleTutorialDecisionPhase? targetDecisionPhase)
        : WaitUntilState(targetStack, targetPhase, targetDecisionPhase)
    {
        public override bool isFreePlay => false;

        public override bool ProcessPhase(BattleScene scene, BattleTutorialPhase phase, out bool done)
        {
            base.ProcessPhase(scene, phase, out done);
            if (!done && phase == BattleTutorialPhase.TurnStart && !IsTurnOfTarget(scene))
                scene.skipPhase = true;
            return false;
        }
    }

    private sealed class WaitState(float timeLeft) : BattleTutorialPause
    {
        protected override bool IsOver() => (timeLeft -= Time.delta) <= 0;
    }

    private sealed class CommandState(BattleDecision command) : BattleTutorialState
    {
        private bool _set;

        public override bool ProcessPhase(BattleScene scene, BattleTutorialPhase phase, out bool done)
        {
            done = _set && phase == BattleTutorialPhase.TurnStart;
            if (!_set && phase is BattleTutorialPhase.Decide or BattleTutorialPhase.Decided)
                Issue(scene, skip: phase == BattleTutorialPhase.Decide);
            return false;
        }

        public override bool ProcessDecisionPhase(
            BattleScene scene, BattleTutorialDecisionPhase phase, ref BattlePlayerDecision decision, out bool done)
        {
            done = _set || phase is not (BattleTutorialDecisionPhase.SelectStart or BattleTutorialDecisionPhase.SelectEnd);
            if (!done)
                Issue(scene, skip: true);
            return false;
        }

        private void Issue(BattleScene scene, bool skip)
        {
            scene.SetDecision(command);
            scene.skipPhase |= skip;
            _set = true;
        }
    }
}
