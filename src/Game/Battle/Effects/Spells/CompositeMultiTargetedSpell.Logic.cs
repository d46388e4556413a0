using System.Collections;

namespace Hexbanner;

public abstract partial class CompositeMultiTargetedSpell
{
    /// <summary>The moment of the main animation at which those on the targets start.</summary>
    public string perTargetAnimationTrigger = "";

    /// <summary>Shown on every target.</summary>
    public AnimationBase? perTargetAnimation;

    public override IEnumerator Logic(FieldTile? target)
    {
        StartAction(target);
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
        if (moment != TargetMoment.End)
            BattleScene.current.log?.Log(new JObject
            {
                ["t"] = moment == TargetMoment.MainAnimation ? "spellRandomIndex" : "spellRandomIndex2",
                ["idx"] = index,
            });
    }
}
