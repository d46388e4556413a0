using System.Collections;

namespace Hexbanner;

// The building blocks of scripts. Yield a returned coroutine to wait for it, or run it in parallel with Begin.
public abstract partial class CreatureOfferAnimationPopup
{
    /// <summary>The duration of fading in or out, in seconds.</summary>
    private const float Fade = 0.5f;

    /// <summary>A reaction to an event of a clip.</summary>
    private readonly record struct Cue(string moment, Func<IEnumerator?> begin);

    /// <summary>The loop condition of a script: starts the next pass.</summary>
    private bool NextPass()
    {
        passes++;
        return true;
    }

    private static WaitSeconds Wait(float seconds) => new(seconds);

    /// <summary>Runs coroutines in parallel to the script.</summary>
    private void Begin(params ReadOnlySpan<IEnumerator> routines)
    {
        foreach (var steps in routines)
            StartCoroutine(steps);
    }

    /// <summary>Interpolates from 0 to 1; the final value is always applied.</summary>
    private static IEnumerator Change(float seconds, Action<float> show)
    {
        for (var time = 0f; time < seconds; time += Time.delta)
        {
            show(time / seconds);
            yield return null;
        }
        show(1);
    }

    /// <summary>Fades in creatures, icons and everything else that has an opacity.</summary>
    private static IEnumerator FadeIn(params Component[] who) => Change(Fade, part => SetOpacity(who, part));

    private static IEnumerator FadeOut(params Component[] who) => Change(Fade, part => SetOpacity(who, 1 - part));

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

    /// <summary>Walks for a given time in seconds.</summary>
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

    /// <summary>Walks away from the others and turns back to them.</summary>
    /// <param name="to">By default the usual position of the presented creature.</param>
    private static IEnumerator StepBack(Creature who, Vector3? to = null, float pace = 1)
    {
        var end = to ?? post;
        yield return Walk(who, end, pace);
        who.Look(left: end.X > 0);
    }

    /// <summary>
    /// The seconds in which the presented creature steps back. Some others walk as long, whatever their distance.
    /// </summary>
    private static float StepBackSeconds(Creature c) => Math.Abs(post.X) / c.moveSpeed;

    /// <summary>Resurrects creatures at their positions and fades them in together.</summary>
    private static IEnumerator Enter(params (Creature who, Vector3 at)[] all)
    {
        foreach (var (who, at) in all)
            Revive(who, at);
        yield return FadeIn([.. all.Select(each => each.who)]);
    }

    private static IEnumerator Enter(Creature who, Vector3 at) => Enter((who, at));

    /// <summary>Shows a creature at once; the clip lets it rise or grow out of the ground.</summary>
    private static IEnumerator Emerge(Creature who, Vector3 at, string clip)
    {
        Revive(who, at);
        SetOpacity([who], 1);
        yield return Act(who, clip);
    }

    /// <summary>Resurrects a creature at a position; it still has to fade in.</summary>
    private static void Revive(Creature who, Vector3 at)
    {
        who.SetAlive();
        // Creatures farther up are drawn behind the others.
        Place(who, at with { Z = at.Z + at.Y / 50 });
    }

    /// <summary>Plays a clip once. A missing clip is skipped.</summary>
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

    /// <summary>Starts coroutines once, at an event of a clip, without waiting for them.</summary>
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

    /// <summary>Delays further events of the clip until these steps are finished.</summary>
    private static Cue Hold(string moment, IEnumerator steps) => new(moment, () => steps);

    /// <summary>Runs coroutines one after the other, for events that trigger several steps.</summary>
    private static IEnumerator InOrder(params IEnumerator[] steps)
    {
        foreach (var each in steps)
            yield return each;
    }
}
