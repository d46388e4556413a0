using System.Collections;

namespace Hexbanner;

/// <summary>The event at which a target of several is applied.</summary>
internal enum TargetMoment { MainAnimation, OwnAnimation, End }

/// <summary>
/// One use of an action on several tiles, each of which may have its own animation. A tile is applied at the first event of the
/// main animation or of its own one, at the latest when both have ended.
/// </summary>
internal sealed class MultiTargetRun(
    AnimatedActionBase action, IReadOnlyList<FieldTile> tiles, AnimationBase? perTargetAnimation,
    string perTargetAnimationTrigger)
{
    private readonly (AnimationSequence? Sequence, AnimationBase? Animation)[] _playing =
        new (AnimationSequence?, AnimationBase?)[tiles.Count];

    private readonly bool[] _needApply = new bool[tiles.Count];

    /// <summary>The tiles that were applied already. The action sets them.</summary>
    public bool[] applied { get; } = new bool[tiles.Count];

    /// <summary>
    /// Applies the action to a tile as soon as all tiles before it were applied. The order mustn't depend on animations: both
    /// devices of a duel must consume the same random numbers.
    /// </summary>
    public void TryApplyIndex(int index)
    {
        _needApply[index] = true;
        for (var i = 0; i < tiles.Count && _needApply[i]; i++)
        {
            if (applied[i])
                continue;
            applied[i] = true;
            action.TryApply(tiles[i]);
        }
    }

    /// <summary>Plays the animations, and calls back for every tile at its event.</summary>
    public IEnumerator Play(Action<int, TargetMoment> request)
    {
        var main = action.animationSequence!;
        var hasApplied = false;
        var hasStarted = perTargetAnimation == null;
        main.Play(action.startActionAnimation, action.owner, action.targetTile);
        while (action.startActionAnimation is not null)
        {
            if (!(hasApplied && hasStarted) && main.ScanEvents())
            {
                if (!hasApplied && main.currentEvents.Contains(action.actionAnimationEvent))
                {
                    hasApplied = true;
                    RequestRest(request, TargetMoment.MainAnimation);
                }
                if (!hasStarted && main.currentEvents.Contains(perTargetAnimationTrigger))
                {
                    hasStarted = true;
                    yield return StartAnimations();
                }
            }
            var isDone = FollowAnimations(request);
            if (main.CheckFinished() && isDone)
                break;
            yield return null;
        }
        RequestRest(request, TargetMoment.End);
        while (!main.CheckFinished())
            yield return null;
    }

    private void RequestRest(Action<int, TargetMoment> request, TargetMoment moment)
    {
        for (var i = 0; i < tiles.Count; i++)
            if (!applied[i])
                request(i, moment);
    }

    private IEnumerator StartAnimations()
    {
        while (Utilities.areAssetsLoading)
            yield return null;
        for (var i = 0; i < tiles.Count; i++)
        {
            var sequence = AnimationSequence.Acquire();
            var animation = AnimationBase.GetAnimation(perTargetAnimation);
            sequence.Play(animation, action.owner, tiles[i]);
            _playing[i] = (sequence, animation);
        }
    }

    /// <summary>True when no animation is playing on any tile.</summary>
    private bool FollowAnimations(Action<int, TargetMoment> request)
    {
        var isDone = true;
        for (var i = 0; i < tiles.Count; i++)
            isDone &= FollowAnimation(i, request);
        return isDone;
    }

    private bool FollowAnimation(int index, Action<int, TargetMoment> request)
    {
        var (sequence, animation) = _playing[index];
        if (sequence is null)
            return true;
        if (!applied[index] && action.SignalsApply(sequence))
            request(index, TargetMoment.OwnAnimation);
        if (!sequence.CheckFinished())
            return false;
        sequence.Release();
        // Destroys the copy that was made for this tile.
        if (animation != perTargetAnimation && animation != null)
            EngineObject.Destroy(animation.gameObject);
        _playing[index] = default;
        return true;
    }
}
