using System.Collections;

namespace Hexbanner;

// The words in which scripts are written. What returns steps is yielded and waited for, or goes on beside the script
// with Begin.
public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>What happens at a moment that a clip tells.</summary>
    private readonly record struct Cue(string moment, Func<IEnumerator?> begin);

    /// <summary>For the loop of a script: another scene begins.</summary>
    private bool NextPass()
    {
        passes++;
        return true;
    }

    private static WaitSeconds Wait(float seconds) => new(seconds);

    /// <summary>These go on beside the script.</summary>
    private void Begin(params ReadOnlySpan<IEnumerator> routines)
    {
        foreach (var steps in routines)
            StartCoroutine(steps);
    }

    /// <summary>Shows a change from 0 to 1, which is always reached.</summary>
    private static IEnumerator Change(float seconds, Action<float> show)
    {
        for (var time = 0f; time < seconds; time += Time.delta)
        {
            show(time / seconds);
            yield return null;
        }
        show(1);
    }

    /// <summary>Creatures, signs and whatever else has an opacity.</summary>
    private static IEnumerator FadeIn(float seconds, params Component[] who) =>
        Change(seconds, part => SetOpacity(who, part));

    private static IEnumerator FadeOut(float seconds, params Component[] who) =>
        Change(seconds, part => SetOpacity(who, 1 - part));

    private static void SetOpacity(Component[] who, float value)
    {
        foreach (var each in who)
            (each is Creature creature ? FindOuterNode(creature) : (IQvOpaque)each).opacity = value;
    }

    private static void Place(Component who, Vector3 at) => who.transform.localPosition = at;

    private static IEnumerator Slide(Component what, Vector3 from, Vector3 to, float seconds) =>
        Change(seconds, part => Place(what, Vector3.Lerp(from, to, part)));

    /// <summary>Walks at its own speed, and stands there. It looks where it goes.</summary>
    /// <param name="pace">How much faster than usual.</param>
    private static IEnumerator Walk(Creature who, Vector3 to, float pace = 1) =>
        Stroll(who, to, Math.Abs(to.X - who.transform.localPosition.X) / (who.moveSpeed * pace));

    /// <summary>Walks for a given time.</summary>
    private static IEnumerator Stroll(Creature who, Vector3 to, float seconds)
    {
        var from = who.transform.localPosition;
        var way = to.X - from.X;
        if (way != 0 && seconds > 0)
        {
            who.Look(left: way < 0);
            who.SetMoving();
            who.SetFps(who.moveFps * Math.Abs(way) / seconds / who.moveSpeed);
            yield return Slide(who, from, to, seconds);
            who.SetIdle();
        }
        Place(who, to);
    }

    /// <summary>Walks away from the others, and turns to them again.</summary>
    private static IEnumerator StepBack(Creature who, Vector3 to, float pace = 1)
    {
        yield return Walk(who, to, pace);
        who.Look(left: to.X > 0);
    }

    /// <summary>Brings a creature back to life at its place; it still has to fade in.</summary>
    private static void Revive(Creature who, Vector3 at)
    {
        who.SetAlive();
        // Whoever stands farther up stands behind the others.
        Place(who, at with { Z = at.Z + at.Y / 50 });
    }

    /// <summary>Plays a clip once. What it lacks is left out.</summary>
    private static IEnumerator Act(Creature who, string clip, params Cue[] cues)
    {
        if (who.FindClip(clip) is not { } found)
        {
            Log.Error($"A showcase asks for {clip} of {who.metadata.className}, which doesn't exist.");
            yield break;
        }
        foreach (var cue in cues)
            if (!found.sequences[0].frames.Any(frame => frame.labels.Contains(cue.moment)))
                Log.Error($"A showcase waits for \"{cue.moment}\" in {clip} of {who.metadata.className}, which doesn't come.");
        yield return Watch(who.SetAction(clip), cues);
    }

    private static IEnumerator Watch(IAnimation? animation, params Cue[] cues)
    {
        if (animation.Retain() is not { } watched)
            yield break;
        try
        {
            while (!watched.isFinished)
            {
                var moment = watched.currentEvent;
                foreach (var cue in cues)
                    if (cue.moment == moment && cue.begin() is { } steps)
                        yield return steps;
                yield return null;
            }
        }
        finally
        {
            watched.Release();
        }
    }

    /// <summary>Sets these off once, at a moment of a clip, and doesn't wait for them.</summary>
    private Cue On(string moment, params IEnumerator[] routines) => new(moment, () =>
    {
        Begin(routines);
        return null;
    });

    private static Cue On(string moment, Action act) => new(moment, () =>
    {
        act();
        return null;
    });

    /// <summary>The script doesn't hear of anything else in the clip until these steps are done.</summary>
    private static Cue Hold(string moment, IEnumerator steps) => new(moment, () => steps);
}
