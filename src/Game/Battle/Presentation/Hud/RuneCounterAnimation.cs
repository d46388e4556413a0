/*
 * Adds delta to the number on the spell book button, kept between 0 and the runes of the user's
 * player. Without a player, UI or button nothing happens.
 */
namespace Hexbanner;

/// <summary>Animates the mana shown on the spell book button.</summary>
public sealed class RuneCounterAnimation : AnimationBase
{
    public string signalEvent = "";
    public int delta;

    public override string? currentEvent => signalEvent;

    public override void Play()
    {
        var scene = BattleScene.current;
        if (scene.userPlayer != null && scene.ui != null && scene.ui.rageButton is { } button && button != null)
            button.value = Math.Clamp(button.value + delta, 0, scene.userPlayer.runes);
    }
}
