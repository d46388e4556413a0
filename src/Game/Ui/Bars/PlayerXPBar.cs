namespace Hexbanner;

/// <summary>The player's level, and the progress towards the next one.</summary>
public class PlayerXPBar : Component
{
    public QvTextMesh levelText;
    public QvTextMesh xpText;
    public QvCroppedSprite xpFill;

    /// <summary>Abbreviates numbers from a million on, such as "1 234K".</summary>
    public static string FormatPoints(int points) =>
        points < 1_000_000 ? Tables.FormatAmount(points) : Tables.FormatAmount(points / 1000) + "K";

    /// <summary>Says how much is missing, because the bar shows the current level and its number the total.</summary>
    public static Hint Explain()
    {
        var player = Player.current;
        var next = Math.Clamp(player.level, 1, Tables.Levels.Length - 1);
        return new Hint(
            Localization.GetMessageFormat("BattleEnd.Level", player.level),
            player.isAtLastLevel ? Localization.GetMessage("PlayerXPBar.Last") : Localization.GetMessageFormat(
                "PlayerXPBar.Missing", Math.Max(0, Tables.Levels[next].XP - player.xp), player.level + 1));
    }

    protected override void WhenStarted()
    {
        ShowPoints(Player.current);
        ShowLevel(Player.current);
    }

    protected override void WhenEnabled()
    {
        Player.current.onXPChanged.AddListener(ShowPoints);
        Player.current.onLevelChanged.AddListener(ShowLevel);
    }

    protected override void WhenDisabled()
    {
        Player.current.onXPChanged.RemoveListener(ShowPoints);
        Player.current.onLevelChanged.RemoveListener(ShowLevel);
    }

    private void ShowLevel(Player player)
    {
        levelText.text = player.level.ToString();
        ShowPoints(player);
    }

    private void ShowPoints(Player player)
    {
        var level = Math.Clamp(player.level, 1, Tables.Levels.Length - 1);
        var (from, to) = (Tables.Levels[level - 1].XP, Tables.Levels[level].XP);
        ShowProgress(xpText, xpFill, player.xp, from, to);
    }

    /// <summary>Shows the points, those that the next level needs, and the share of this level that is reached.</summary>
    internal static void ShowProgress(QvTextMesh text, QvCroppedSprite fill, int points, int from, int to)
    {
        text.text = $"{FormatPoints(points)}/{FormatPoints(to)}";
        Kit.SetShare(fill, to > from ? (points - from) / (float)(to - from) : 1);
    }
}
