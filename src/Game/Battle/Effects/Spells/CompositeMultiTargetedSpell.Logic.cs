/*
 * Runs the spell as a coroutine: it collects and logs the targets, prepares the steps, then lets a
 * MultiTargetRun play the animations and call back with the index of a target to apply.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class CompositeMultiTargetedSpell
{
    /// <summary>The event of the main animation that starts the animations on the targets.</summary>
    public string perTargetAnimationTrigger = "";

    /// <summary>Played on every target.</summary>
    public AnimationBase? perTargetAnimation;

    public override IEnumerator Logic(FieldTile? target)
    {
        StartAction(target);
        // The list is reused by every cast and GetTargets appends to it, so old targets must go
        // first.
        _targets.Clear();
        GetTargets(_targets);
        LogTargets();
        var run = new MultiTargetRun(this, _targets, perTargetAnimation, perTargetAnimationTrigger);
        PreAnimate(target);
        yield return run.Play((index, moment) =>
        {
            LogRequest(index, moment);
            run.TryApplyIndex(index);
        });
        FinishAction();
    }

    private static void LogRequest(int index, TargetMoment moment)
    {
        // The end of the run isn't logged; the main animation and other moments get different
        // entry types.
        if (moment != TargetMoment.End)
            BattleScene.current.log?.Log(new JObject
            {
                ["t"] = moment == TargetMoment.MainAnimation ? "spellRandomIndex" : "spellRandomIndex2",
                ["idx"] = index,
            });
    }
}
