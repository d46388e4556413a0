/*
 * Shows on an ability's button how long it still rests, and when it is ready again. ShowCooldown
 * picks the state: resting, just recovered, or neither. It either sets the shade and the hourglass
 * at once or starts a coroutine that moves them. Running animations are gathered in the caller's
 * wait object, which finishes after the longest of them. The shade shrinks by cropping it from the
 * top, and ShadeIfUnavailable brings it back in full for an action that can't be used for another
 * reason.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class ActionButton
{
    public const float CooldownContinueAnimationTime = 0.23f;
    public const float CooldownEndAnimationTime = 0.1f;

    public QvSprite hourglass;
    public Transform hourglassTransform;

    /// <summary>A shade over the icon, whose height shows the remaining cooldown.</summary>
    public QvCroppedSprite cooldown;

    /// <summary>Played when the action is available again.</summary>
    public ParticleReference accent;

    public ParticleReference? silence;

    private static BattleSceneUI? ui => BattleScene.current.ui;

    /// <summary>
    /// Makes the durations zero: the loops of the cooldown animations are skipped, and just their
    /// final state is set.
    /// </summary>
    private static bool isFast => ui != null && ui.speedButton.isSelected;

    private void ShowSilence(bool isOwn)
    {
        if (silence == null)
            return;
        // When isOwn is false, the action isn't read, so it may be null then. Otherwise it must be
        // set.
        if (isOwn && !action!.isLocked && !isDisabled && action.owner != null
            && action.owner.knownAttributes.Has(CreatureAttributes.Silence))
            silence.Play();
        else
            silence.Stop();
    }

    private void HideCooldown() => (hourglass.opacity, cooldown.opacity) = (0, 0);

    private void ShowCooldown(int charges, ref object? wait)
    {
        // The share of the cooldown that remains, with 1 for all of it. The action must be set.
        var left = action!.GetCooldown();
        // Without charges, the end of the cooldown changes nothing for the player, so the resting
        // state isn't shown.
        if (left > 0 && charges != 0)
        {
            panel.opacity = 1;
            hourglass.opacity = 1;
            cooldown.opacity = 1;
            counterText.opacity = 0;
            if (action.shouldNotify && action.cooldownDelta > 0)
                Animate(CooldownContinueRoutine(left, action.cooldownDelta), ref wait);
            else
                CropShade(1 - left);
        }
        else if (action.shouldNotify && action.cooldownDelta > 0)
            Animate(CooldownEndRoutine(charges, action.cooldownDelta), ref wait);
        else
        {
            // Must come before the shading, which may make the shade visible again.
            HideCooldown();
            ShadeIfUnavailable();
            if (action.shouldNotify && charges != 0)
                Animate(PlayAccent(), ref wait);
        }
    }

    /// <summary>Another button of the stack may be animated too, and last longer.</summary>
    private void Animate(IEnumerator steps, ref object? wait)
    {
        var animation = StartCoroutine(steps);
        // All the animations are already running, so waiting for one after the other takes as long
        // as the longest. A third one wraps the pair of the first two.
        wait = wait is null ? animation : StartCoroutine(WaitForBoth(wait, animation));
    }

    private static IEnumerator WaitForBoth(object first, object second)
    {
        yield return first;
        yield return second;
    }

    /// <summary>Actions without charges or blocked ones stay shaded.</summary>
    private void ShadeIfUnavailable()
    {
        if (action == null || action.IsAvailable())
            return;
        // A crop of 0 leaves the shade at its full height.
        cooldown.opacity = 1;
        SetCrop(0);
    }

    /// <param name="passed">The share of the cooldown that has passed.</param>
    private int CropOf(float passed) => (int)MathF.Floor(cooldown.GetSpriteArea().height * passed);

    private void CropShade(float passed) => SetCrop(CropOf(passed));

    private void SetCrop(int top)
    {
        // Skips the update while the rounded row stays the same, as it does in many frames of a
        // slow animation.
        if (cooldown.crop.top == top)
            return;
        cooldown.crop.top = top;
        cooldown.UpdateCrop();
    }

    /// <summary>One turn of the cooldown has passed, but more remain.</summary>
    private IEnumerator CooldownContinueRoutine(float left, float delta)
    {
        // With left 0.5 and delta 0.25, the passed share grows from 0.25 to 0.5; a shade 80 high
        // is then cropped from 20 to 40.
        var (from, to) = (CropOf(1 - left - delta), CropOf(1 - left));
        var duration = isFast ? 0 : CooldownContinueAnimationTime;
        for (var time = 0f; time < duration; time += Time.delta)
        {
            hourglassTransform.localAngle = -180 * (1 - time / duration);
            SetCrop(QvUtilities.LerpInt(from, to, time / duration));
            yield return null;
        }
        // The loop stops before its share reaches 1, or doesn't run at all at duration 0, so the
        // end state is set here.
        hourglassTransform.localAngle = 0;
        SetCrop(to);
    }

    private IEnumerator CooldownEndRoutine(int charges, float delta)
    {
        cooldown.opacity = 1;
        // A crop by the full height leaves nothing of the shade.
        var (from, to) = (CropOf(1 - delta), CropOf(1));
        var duration = isFast ? 0 : CooldownEndAnimationTime;
        for (var time = 0f; time < duration; time += Time.delta)
        {
            ShowEnding(charges, time / duration);
            SetCrop(QvUtilities.LerpInt(from, to, time / duration));
            yield return null;
        }
        ShowEnding(charges, 1);
        // The order matters: the finished shade is hidden first, and then shown in full if the
        // action still can't be used.
        cooldown.opacity = 0;
        ShadeIfUnavailable();
        if (charges != 0)
            yield return CelebrateReadiness();
    }

    private void ShowEnding(int charges, float part)
    {
        hourglass.opacity = 1 - part;
        // A negative count has no number to show, so the whole panel fades out. Otherwise the
        // panel stays and the counter fades in.
        if (charges < 0)
            panel.opacity = 1 - part;
        else
            counterText.opacity = part;
    }

    /// <summary>Always played at the player's preferred animation speed. Afterwards he decides at normal speed.</summary>
    private IEnumerator CelebrateReadiness()
    {
        // Kept in a local variable, so that the speed is restored on the same scene even if the
        // current one has changed by then.
        var scene = BattleScene.current;
        scene.BeginAction();
        try
        {
            yield return null;
            yield return PlayAccent();
        }
        finally
        {
            // Restores the speed even when the button was destroyed meanwhile.
            scene.RestoreSpeed();
        }
    }

    private IEnumerator PlayAccent()
    {
        accent.Play();
        // The effect has to end by itself: a looping one would hold up everything that waits for
        // this animation.
        while (accent.IsAlive())
            yield return null;
        accent.Stop();
    }
}
