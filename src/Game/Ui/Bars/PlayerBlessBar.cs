/*
 * Shows the blessing's level and points, and follows the player's events while the bar is enabled.
 * WhenStarted fills it once, because the events only report later changes.
 */
namespace Hexbanner;

/// <summary>The level of the blessing, and the progress towards the next one.</summary>
public class PlayerBlessBar : Component
{
    private static readonly Color activeColor = new Color32(80, 44, 0);

    public QvTextMesh? levelText;
    public QvTextMesh xpText;
    public QvCroppedSprite xpFill;

    protected override void WhenStarted()
    {
        ShowPoints(Player.current);
        ShowLevel(Player.current);
    }

    protected override void WhenEnabled()
    {
        Player.current.onBlessLevelChanged.AddListener(ShowLevel);
        Player.current.onBlessPointsChanged.AddListener(ShowPoints);
    }

    /// <summary>
    /// Removes the same two methods that WhenEnabled added; a disabled bar would otherwise still be
    /// called.
    /// </summary>
    protected override void WhenDisabled()
    {
        Player.current.onBlessLevelChanged.RemoveListener(ShowLevel);
        Player.current.onBlessPointsChanged.RemoveListener(ShowPoints);
    }

    private void ShowLevel(Player player)
    {
        // The level text is optional; a bar without it still shows the progress.
        if (levelText != null)
        {
            levelText.text = Tables.GetBlessLevel(-1).ToString();
            levelText.color = player.blessing.hasBlessing ? activeColor : Color.white;
        }
        // A new level moves both bounds of the progress, so the points must be drawn again even if
        // their number is the same.
        ShowPoints(player);
    }

    private void ShowPoints(Player player)
    {
        var from = Tables.GetPointsByBlessLevel(Tables.GetBlessLevel(-1) - 1);
        var to = Tables.GetPointsByBlessLevel(Tables.GetNextBlessLevel());
        PlayerXPBar.ShowProgress(xpText, xpFill, player.cache.blessPoints, from, to);
    }
}
