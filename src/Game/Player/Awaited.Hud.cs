// What the battle's screens show of the player, until the player model lands itself: delete this file then.
namespace Hexbanner;

public sealed partial class PlayerCacheVars
{
    public bool showEnemyRunes => values.Bool("showEnemyRunes", false);
    public bool showEnemyRating => values.Bool("showEnemyRating", true);
    public int duelStarsMode => values.Int("duelStarsMode");
    public int maxAmountMedals => values.Int("maxAmountMedals", 2);
}

public sealed partial class Player
{
    public bool onlineArenaBattle;
    public bool onlineHuntBattle;
    public int medalsReported;

    public void AddDiamonds(int amount) => diamonds += amount;

    public int ShouldLevelUp()
    {
        var reached = level;
        while (reached < Tables.Levels.Length - 1 && xp >= Tables.Levels[reached].XP)
            reached++;
        return reached - level;
    }
}

