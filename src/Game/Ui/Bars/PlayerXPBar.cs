namespace Hexbanner;

/// <summary>The player's level, and the progress towards the next one.</summary>
public class PlayerXPBar : Component
{
    public QvTextMesh levelText;
    public QvTextMesh xpText;
    public QvCroppedSprite xpFill;

    /// <summary>Abbreviates long numbers to thousands.</summary>
    public static string ChangeTextXp(string text) => text.Length < 7 ? text : text[..^3] + "K";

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
        xpText.text = $"{ChangeTextXp(player.xp.ToString())}/{ChangeTextXp(to.ToString())}";
        Kit.SetShare(xpFill, to > from ? (player.xp - from) / (float)(to - from) : 1);
    }
}
