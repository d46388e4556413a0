/*
 * Gives the rules of events, the battle pass, chests, blessings and automatic battles. Every read
 * goes to raw through the typed helpers, which return the default for a missing value or one of
 * another type. Numbers read by Int or Float also fall back when they are negative, so a caller
 * never gets a negative factor, cost or time from them.
 */
namespace Hexbanner;

public sealed partial class PlayerCacheVars
{
    // Events, battle pass and tasks.
    public bool eventmainPointsOnlineOnly => Bool(true);
    public float eventmainPointsForLeadership => Float(0.01f);
    public bool patrolPointsOnlineOnly => Bool(true);
    public float patrolPointsForLeadership => Float(0.01f);
    public int battlepassMinLevel => Int(7);
    /// <summary>
    /// Read as a mode, so a negative number reaches the caller instead of becoming 0.
    /// </summary>
    public int battlepassPremiumAccess => Mode();
    public bool battlepassAvailable => Bool(true);
    public int battlepassExtraPointsAvailable => Int(300);
    public float taskDiamondCostTimeFactor => Float(10);
    public int taskDiamondCostLeast => Int(0);

    // Chests; the experience that each kind gives, as a factor.
    public float xpEliteChest => Float(0.5f);
    public float xpPremiumChest => Float(3);
    public float xpDuelChest => Float(0.3f);
    public float xpHuntChest => Float(0.5f);
    public float xpArenaChest => Float(0.6f);
    public float xpClanChest => Float(1.5f);
    public int freeChestResDropStartLevel => Int(6, "FreeChestResDropStartLevel");
    /// <summary>
    /// With the defaults, eight increments of 0.05 lead from 0.3 to the maximum of 0.7.
    /// </summary>
    public float freeChestResDropProbabilityStart => Float(0.3f, "FreeChestResDropProbabilityStart");
    public float freeChestResDropProbabilityInc => Float(0.05f, "FreeChestResDropProbabilityInc");
    public float freeChestResDropProbabilityMax => Float(0.7f, "FreeChestResDropProbabilityMax");
    public int chestNormalCostGoldLimit => Int(50000, "ChestNormalCostGoldLimit");
    public int chestNormalCostDiamonds => Int(30, "ChestNormalCostDiamonds");
    public float chestDuelCooldown => Float(72000);
    public bool warriorChestAvailable => Bool();
    public float creatureChestMinGold => Float();

    // Blessing and free automatic battles; times in seconds.
    public JArray? blessLevels => Array();
    public JArray? blessBonus => Array();
    /// <summary>
    /// The default is 90 days: 90 × 86400 = 7776000.
    /// </summary>
    public float maxTimeBlessing => Float(7776000);
    public bool subsIosAvailable => Bool();
    public bool subsAndroidAvailable => Bool();
    public bool subsSteamAvailable => Bool();
    /// <summary>
    /// The default of 10800 seconds is 3 hours.
    /// </summary>
    public float autobattleReloadPeriod => Float(10800);
    public int autobattleFreeAttemptCount => Int(2);
}
