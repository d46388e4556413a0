/*
 * Offers the server's variables for battles, duels, team fights and connections as typed
 * properties. Nothing is stored here: each getter looks its value up or calculates it on access,
 * so a new status takes effect at the next use. PlayerDuelSettings builds its rewards and its
 * cooldown on several of them.
 */
namespace Hexbanner;

public sealed partial class PlayerCacheVars
{
    // Battles and their AI.
    public int aiBattleMinRound => Int(4);
    public float aiBattleGoldFactor => Float(0.5f);
    public float freeManaAfterWin => Float(0.3f);
    public float remoteSpeedModeFactor => Float(1);
    public int runeCostBase => Int(1);
    public int runeCostProgression => Int();
    public bool showEnemyRunes => Bool();
    public bool showEnemyRating => Bool();
    public bool disableForceHelpState => Bool(true);
    public float storyHelpLeadFactor => Float(0.8f);
    public int storyHelpLowLevel => Int(15);
    public int storyHelpMidLevel => Int(25);
    public bool clanHelpAvailable => Bool();
    public int raidbossCooldownMinutesPerDiamond => Int(10);
    public int storyBattleLevelRestriction => Int(5);

    // Duels.
    public float fullLeadershipToGold => Float(0.05f);
    /// <summary>
    /// A factor of the extra gold for a live duel, so 0 removes that extra entirely.
    /// </summary>
    public float onlineLossCoeff => Float();
    public float startCoeffGold => Float(0.4f);
    /// <summary>
    /// Subtracted for each counted duel. With 0.4 and 0.02 the gold factor is 0.3 after five duels
    /// and 0 after 20, which is also MaxCountWin.
    /// </summary>
    public float deltaDecreaseCoeffGold => Float(0.02f);
    /// <summary>
    /// Applied before the loss per duel: 100 points with a factor of 2 and five counted duels give
    /// 0.75 * 200 = 150.
    /// </summary>
    public float duelXPFactor => Float(2);
    /// <summary>
    /// Seconds until one duel is forgotten. With 3600, a time of 7300 forgets two and keeps 100; 0
    /// or less stops the forgetting.
    /// </summary>
    public float cooldownWin => Float(3600);
    public float onlinePvpCoeff => Float(1);
    public float onlineArenaCoeff => Float(2);
    public float onlineHuntCoeff => Float(4);
    public float eventmainGoldFactor => Float(2);
    public float raidXPFactor => Float(4);
    public bool needFullArmy => Bool();
    public int fullArmyAmount => Int(5);
    public JArray? leadershipTrim => Array();
    public int medalsToUnlock => Int(10);
    public int maxAmountMedals => Int(2);
    /// <summary>
    /// Derived, so it follows maxAmountMedals: 2 gives 3.
    /// </summary>
    public int medalsOfVictory => maxAmountMedals + 1;
    public int duelStarsMode => Int();
    public int ladderMaxItems => Int(500);
    public int huntMinLevel => Int(50);
    public float huntHeroChangeCost => Float(3.3f);
    public float huntRankDecreaseFactor => Float(0.5f);
    public int currentSeason => Int();
    public JArray? seasonBonus => Array();
    public bool pvpWeakIcon => Bool();
    public string? pvpColor => Text();

    // Team fights; cooldowns in seconds.
    public float teamFightCooldownBattle => Float(7200);
    public float teamFightCooldownCancel => Float(1200);
    public float teamFightGoldFactor => Float(1);
    public float teamFightPointsFactor => Float(0.1f);
    public bool teamFightOnlineKills => Bool(true);
    public bool teamFightMessageAvailable => Bool();

    // The connection of live duels; times in seconds.
    public int attemptsToReconnect => Int(1);
    public float waitTimeReconnectSeconds => Float(5);
    public float waitPlayerIssueTimeout => Float(16);
    public float pingInterval => Float(10);
    public float pingTimeout => Float(65);
    public JArray? commandsToDeliver => Array();
}
