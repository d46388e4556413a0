using System.Collections;

namespace Hexbanner;

public abstract partial class CompositeMultiTargetedSpell
{
    /// <summary>The moment of the main animation at which those on the targets start.</summary>
    public string perTargetAnimationTrigger = "";

    /// <summary>Shown on every target.</summary>
    public AnimationBase? perTargetAnimation;

    private MultiTargetRun? _run;
    private bool[] _needApply = [];

    public override IEnumerator Logic(FieldTile? target)
    {
        StartAction(target);
        _targets.Clear();
        GetTargets(_targets);
        LogTargets();
        _needApply = new bool[_targets.Count];
        _run = new MultiTargetRun(this, _targets, perTargetAnimation, perTargetAnimationTrigger);
        PreAnimate(target);
        yield return _run.Play(Request);
        FinishAction();
    }

    /// <summary>Applies the spell to a target as soon as all before it have had their turn.</summary>
    private void Request(int index, TargetMoment moment)
    {
        if (moment != TargetMoment.End)
            BattleScene.current.log?.Log(new JObject
            {
                ["t"] = moment == TargetMoment.MainAnimation ? "spellRandomIndex" : "spellRandomIndex2",
                ["idx"] = index,
            });
        _needApply[index] = true;
        for (var i = 0; i < _targets.Count && _needApply[i]; i++)
        {
            if (_run!.applied[i])
                continue;
            _run.applied[i] = true;
            TryApply(_targets[i]);
        }
    }
}
