/*
 * Drives a figure through its states with two retained animations, an action in currentAnimation
 * and the idle one in playedIdleAnimation. Moves, damage and death go through SetAction, which
 * drops both, starts the new animation and stores what follows in whenFinished. EachFrame then
 * calls WaitForRareAnimation, which counts down to the rare animation while idle, and
 * FinishAnimation, which runs the stored continuation. isIdle keeps SetIdle from restarting a pose
 * that already plays.
 */
namespace Hexbanner;

// The animation state of a creature: it is idle, or plays one animation and then continues with the next state. When an animation
// is missing, the next state follows at once.
public abstract partial class Creature
{
    private const float DefaultRareInterval = 5;

    private Dictionary<string, AnimationBase>? customAnimationsByName;
    private IAnimation? currentAnimation;
    private IAnimation? playedIdleAnimation;
    private Action? whenFinished;

    /// <summary>Overrides <see cref="idleAnimation"/> unless empty.</summary>
    private string currentIdleAnimation = "";

    /// <summary>The current idle animation: the default one, unless an effect has set another.</summary>
    public string pose => currentIdleAnimation.IfEmpty(idleAnimation);

    /// <summary>Seconds until the next rare animation.</summary>
    private float? rareWait;

    protected bool isIdle;

    /// <summary>Plays an animation and returns it, or null when there is none; then returns to the idle one.</summary>
    public IAnimation? SetAction(string name) => SetAction(name, SetIdle);

    /// <summary>
    /// A null continuation leaves the figure in its last state until another call, as with
    /// SetMoving. When no animation is found, finished runs before this method returns, so the
    /// state may already have changed again, for example to idle.
    /// </summary>
    public IAnimation? SetAction(string name, Action? finished, float customFps = 0)
    {
        isIdle = false;
        rareWait = null;
        whenFinished = null;
        Release(ref currentAnimation);
        Release(ref playedIdleAnimation);
        currentAnimation = MakeAnimation(name, customFps).Retain();
        if (currentAnimation is not { } started)
        {
            finished?.Invoke();
            return null;
        }
        whenFinished = finished;
        started.Play();
        return started;
    }

    private IAnimation? MakeAnimation(string name, float customFps)
    {
        // Custom animations come first, but only for actions: PlayIdle calls PlayOwn directly.
        if (customAnimationsByName is null || !customAnimationsByName.TryGetValue(name, out var template))
            return PlayOwn(name, customFps);
        var custom = AnimationBase.GetAnimation(template)!;
        custom.SetOwner(stack);
        custom.SetTarget(stack != null ? stack.tile : null);
        return custom;
    }

    private IAnimation? PlayOwn(string name, float customFps = 0)
    {
        Play(name);
        // A positive customFps wins, then the rate listed for the name; 0 from both leaves the
        // figure's rate alone.
        var fps = customFps > 0 ? customFps : FindFps(name);
        if (fps > 0)
            SetFps(fps);
        return GetAnimation();
    }

    private float FindFps(string name)
    {
        foreach (var property in spriteAnimationProperties ?? [])
            if (property.name == name)
                return property.fps;
        return 0;
    }

    private static void Release(ref IAnimation? animation)
    {
        // The field is cleared before the object is released, so nothing called from Release can
        // find it there.
        var dropped = animation;
        animation = null;
        dropped.Release();
    }

    public IAnimation? SetMoving() => SetAction(moveAnimation, null, moveFps);

    public IAnimation? SetMoveStart(bool playSound)
    {
        if (playSound)
            PlaySound(requestedMoveStartSound);
        return SetAction(moveStartAnimation);
    }

    public IAnimation? SetMoveEnd(bool playSound)
    {
        if (playSound)
            PlaySound(requestedMoveEndSound);
        return SetAction(moveEndAnimation);
    }

    public IAnimation? SetDamaged() => SetAction(damagedAnimation);

    public IAnimation? SetDead(bool playSound)
    {
        // Without a death animation the look of a body is applied at once and no sound is played.
        if (string.IsNullOrEmpty(deathAnimation))
        {
            ConfigureDeadVisual();
            return null;
        }
        if (playSound)
            PlaySound(requestedDeathSound);
        return SetAction(deathAnimation, ConfigureDeadVisual);
    }

    public void SetIdle()
    {
        if (isIdle)
            return;
        isIdle = true;
        whenFinished = null;
        currentAnimation?.Stop();
        Release(ref currentAnimation);
        PlayIdle(pose);
        rareWait = null;
        // An interval of 10 and a delta of 0.2 give 8 seconds for a random value of 0, 10 for 0.5
        // and nearly 12 close to 1.
        if (!string.IsNullOrEmpty(rareAnimation))
            rareWait = (rareInterval > 0 ? rareInterval : DefaultRareInterval)
                * (rareDelta * (2 * GlobalRandom.value - 1) + 1);
    }

    private void PlayIdle(string name)
    {
        Release(ref playedIdleAnimation);
        playedIdleAnimation = PlayOwn(name).Retain();
    }

    public void SetIdleAnimation(string animation, string rareAnimation)
    {
        this.rareAnimation = rareAnimation;
        if (currentIdleAnimation == animation)
            return;
        currentIdleAnimation = animation;
        if (!isIdle)
            return;
        // SetIdle returns at once while the flag is set, so it is cleared to make the new pose
        // start.
        isIdle = false;
        SetIdle();
    }

    /// <summary>Overrides one of the figure's animations; null restores it.</summary>
    public void SetCustomAnimation(string name, AnimationBase? animation)
    {
        if (animation == null)
            customAnimationsByName?.Remove(name);
        else
            (customAnimationsByName ??= [])[name] = animation;
    }

    private void FinishAnimation()
    {
        if (currentAnimation is null || !AnimationSequence.IsDone(currentAnimation))
            return;
        Release(ref currentAnimation);
        // Taken and cleared before the call, because the continuation may start an action that
        // stores its own whenFinished.
        var next = whenFinished;
        whenFinished = null;
        next?.Invoke();
    }

    private void WaitForRareAnimation()
    {
        if (rareWait is null)
            return;
        rareWait -= Time.delta;
        // While the stack skips turns, the wait stays at or below zero, so the rare animation can
        // start as soon as the flag is gone.
        if (rareWait > 0 || (stack != null && stack.knownAttributes.Has(CreatureAttributes.SkipTurn)))
            return;
        if (!string.IsNullOrEmpty(activeRareEvent) && playedIdleAnimation?.currentEvent != activeRareEvent)
        {
            // Tries again in about one frame, so the rare animation starts only from the matching
            // event of the idle one.
            rareWait = Time.delta;
            return;
        }
        // With a null wait the countdown rests until SetIdle sets it anew. isIdle stays true here,
        // so SetIdle has no effect until that flag is cleared.
        rareWait = null;
        PlayIdle(rareAnimation);
        SetFinishedEvent();
    }
}
