using System.Collections;

namespace Hexbanner;

public abstract partial class CompositeMultiTargetedSpell
{
    /// <summary>The moment of the main animation at which those on the targets start.</summary>
    public string perTargetAnimationTrigger = "";

    /// <summary>Shown on every target.</summary>
    public AnimationBase? perTargetAnimation;

    private readonly List<SubTarget> _subTargets = [];

    /// <summary>One target of the cast in progress.</summary>
    private sealed class SubTarget(FieldTile tile)
    {
        public readonly FieldTile tile = tile;
        public AnimationSequence? sequence;
        public AnimationBase? animation;
        public bool applied;
        public bool needApply;
    }

    public override IEnumerator Logic(FieldTile? target)
    {
        StartAction(target);
        _targets.Clear();
        GetTargets(_targets);
        LogTargets();
        _subTargets.Clear();
        foreach (var tile in _targets)
            _subTargets.Add(new(tile));
        PreAnimate(target);
        if (startActionAnimation is not null)
        {
            animationSequence!.Play(startActionAnimation, owner, target);
            for (var steps = FollowAnimations(animationSequence); steps.MoveNext();)
                yield return steps.Current;
        }
        if (ApplyRest(null))
            while (!animationSequence!.CheckFinished())
                yield return null;
        FinishAction();
    }

    /// <summary>Applies the spell at the moments that the animations give, until all of them are done.</summary>
    private IEnumerator FollowAnimations(AnimationSequence main)
    {
        var hasApplied = false;
        var hasStarted = false;
        while (true)
        {
            if (!(hasApplied && hasStarted) && main.ScanEvents())
                for (var i = main.currentEvents.Count - 1; i >= 0 && !(hasApplied && hasStarted); i--)
                {
                    var name = main.currentEvents[i];
                    if (!hasApplied && name == actionAnimationEvent)
                    {
                        hasApplied = true;
                        ApplyRest("spellRandomIndex");
                    }
                    if (hasStarted || perTargetAnimation == null || name != perTargetAnimationTrigger)
                        continue;
                    hasStarted = true;
                    while (QvTextureManager.current.isLoading || QvSoundManager.current.isLoading)
                        yield return null;
                    foreach (var sub in _subTargets)
                        StartAnimation(sub);
                }
            var isDone = true;
            for (var i = 0; i < _subTargets.Count; i++)
                isDone &= FollowAnimation(i);
            if (main.CheckFinished() && isDone)
                yield break;
            yield return null;
        }
    }

    private void StartAnimation(SubTarget sub)
    {
        sub.sequence = AnimationSequence.Acquire();
        sub.animation = AnimationBase.GetAnimation(perTargetAnimation);
        sub.sequence.Play(sub.animation, owner, sub.tile);
    }

    /// <summary>True when nothing plays on the target any more.</summary>
    private bool FollowAnimation(int index)
    {
        var sub = _subTargets[index];
        if (sub.sequence is null)
            return true;
        if (!sub.applied && SignalsApply(sub.sequence))
            Request(index, "spellRandomIndex2");
        if (!sub.sequence.CheckFinished())
            return false;
        sub.sequence.Release();
        sub.sequence = null;
        // What was copied for this target alone goes with it.
        if (sub.animation != perTargetAnimation && sub.animation != null)
            Destroy(sub.animation.gameObject);
        sub.animation = null;
        return true;
    }

    /// <summary>Asks for every target that is still to come; false when there is none.</summary>
    private bool ApplyRest(string? logEntry)
    {
        var found = false;
        for (var i = 0; i < _subTargets.Count; i++)
            if (!_subTargets[i].applied)
            {
                found = true;
                Request(i, logEntry);
            }
        return found;
    }

    /// <summary>Applies the spell to a target as soon as all before it have had their turn.</summary>
    private void Request(int index, string? logEntry)
    {
        if (logEntry is not null)
            BattleScene.current.log?.Log(new JObject { ["t"] = logEntry, ["idx"] = index });
        _subTargets[index].needApply = true;
        foreach (var sub in _subTargets)
        {
            if (sub.applied)
                continue;
            if (!sub.needApply)
                return;
            sub.applied = true;
            TryApply(sub.tile);
        }
    }
}
