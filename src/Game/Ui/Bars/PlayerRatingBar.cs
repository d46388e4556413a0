/*
 * Shows the duel rating and updates it when the remote status or the level changes, since either
 * can also decide whether the bar is visible.
 */
namespace Hexbanner;

/// <summary>The rating in duels, for players who have unlocked them.</summary>
public class PlayerRatingBar : HidingBar
{
    private const int MinLevel = 6;

    /// <summary>
    /// When the bar is hidden, HidingBar moves container by 60 and last by -120.
    /// </summary>
    protected override float hiddenShift => 60;

    protected override void WhenStarted() => Show(Player.current);

    protected override void WhenEnabled()
    {
        Player.current.onRemoteStatusChanged.AddListener(Show);
        Player.current.onLevelChanged.AddListener(Show);
    }

    protected override void WhenDisabled()
    {
        Player.current.onRemoteStatusChanged.RemoveListener(Show);
        Player.current.onLevelChanged.RemoveListener(Show);
    }

    private void Show(Player player)
    {
        amountText.text = Tables.FormatAmount(player.cache.rating);
        SetVisible(player.level >= MinLevel && !string.IsNullOrEmpty(player.cache.name) && player.cache.registerType != 0);
    }
}
