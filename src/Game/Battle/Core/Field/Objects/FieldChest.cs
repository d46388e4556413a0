/*
 * Opens a chest once a stack reaches it, handing out rewards and effects and then fading the chest
 * away. Activate isn't an iterator, so leaving the field, sound, rewards, achievements and effects
 * all happen during the call, in that order. Only FadeOut is left to the returned enumerator,
 * which finally passes the destruction to the animation sequence. Subclasses can hook in through
 * CheckAchievements and ApplyEffects.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>A chest on the field: gold and resources for the player, effects for the stack that opens it.</summary>
public class FieldChest : Activatable
{
    private const float FadeSeconds = 0.5f;

    public QvSprite? sprite;
    public QvOpacityController? opacityController;
    public string openedAnimation = "";
    public AnimationBase? targetAnimation;
    public string openSound = "";

    /// <summary>The height above the tile at which the reward is shown.</summary>
    public float visualHeight;

    public BattleReward[]? rewards;
    public ActionEffect[]? effects;

    private QvSound? _openSound;

    /// <summary>Also tells how much gold is inside, since opening the chest costs a turn.</summary>
    public override string helpText => rewards?.Sum(reward => reward.gold) is > 0 and var gold
        ? $"{base.helpText} {Localization.GetMessageFormat("Placeables.GoldInside", gold)}" : base.helpText;

    protected override void WhenCreated()
    {
        base.WhenCreated();
        // The handle is kept until WhenDestroyed releases it, so each request is matched by one
        // release.
        _openSound = QvSoundManager.current.RequestSound(openSound);
    }

    protected override void WhenDestroyed() => QvSoundManager.current.ReleaseSound(_openSound);

    public override IEnumerator? Activate(AnimationSequence animationSequence, CreatureStack? activator)
    {
        // Remembered before LeaveField takes the chest off the field, because the coins are shown
        // above this tile afterwards.
        var place = tile;
        LeaveField();
        if (sprite != null)
            sprite.Play(openedAnimation);
        QvSoundManager.current.PlaySound(_openSound);
        if (activator != null)
            animationSequence.PlayOn(activator, targetAnimation);
        GiveRewards(place, activator);
        CheckAchievements();
        ApplyEffects(animationSequence, activator);
        return FadeOut(animationSequence);
    }

    /// <summary>The reward is shown for every side, but only the player's own side receives it.</summary>
    private void GiveRewards(FieldTile place, CreatureStack? activator)
    {
        // Without an activator or its player nobody keeps the reward, though the coins still
        // appear.
        var keeps = activator != null && activator.player != null && activator.player.side == PlayerSide.Player;
        foreach (var reward in rewards ?? [])
        {
            if (keeps)
                BattleScene.current.AddReward(reward);
            if (reward.gold > 0)
                ShowCoins(place, reward.gold);
        }
    }

    private void ShowCoins(FieldTile place, int gold)
    {
        if (Resources.Load<FieldTileIndicator>("Indicators/CoinsIndicator") is not { } template)
            return;
        var indicator = Instantiate(template);
        if (indicator.value is { } label)
            label.text = Tables.FormatAmount(gold);
        place.AddIndicator(indicator, visualHeight);
    }

    /// <summary>
    /// Called at each opening, whichever side the activator is on, after the rewards and before the
    /// effects.
    /// </summary>
    public virtual void CheckAchievements() { }

    public virtual void ApplyEffects(AnimationSequence animationSequence, CreatureStack? activator) =>
        ApplyEach(animationSequence, activator);

    /// <summary>True when at least one effect was applied.</summary>
    protected bool ApplyEach(AnimationSequence animationSequence, CreatureStack? activator)
    {
        var hasAny = false;
        // The stack is checked again before each effect, so once one of them kills it, the rest
        // are skipped. The |= doesn't short-circuit, so a success doesn't keep later effects from
        // being applied.
        foreach (var effect in effects ?? [])
            if (activator != null && !activator.isDead)
                hasAny |= effect.Apply(null, activator, 1, animationSequence) is not null;
        return hasAny;
    }

    private IEnumerator FadeOut(AnimationSequence animationSequence)
    {
        var wasOpen = sprite != null && sprite.startSprite == openedAnimation;
        yield return new WaitSeconds(wasOpen ? 0.2f : 1);
        // The controller takes precedence over the sprite; with neither, the fade is skipped and
        // only the wait remains.
        IQvOpaque? visual = opacityController != null ? opacityController : sprite;
        for (var left = FadeSeconds; left > 0 && visual is not null; left -= Time.delta)
        {
            // Falls from 1 towards 0: with 0.375 of the 0.5 seconds left, the opacity is 0.75.
            visual.opacity = left / FadeSeconds;
            yield return null;
        }
        // The loop ends before it would show 0, so the last value is set here.
        if (visual is not null)
            visual.opacity = 0;
        animationSequence.Finished(_ => Destroy(gameObject));
    }
}
