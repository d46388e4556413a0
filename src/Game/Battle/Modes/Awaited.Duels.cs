// The kinds of live duel that battles tell apart, until they land themselves: delete this file then.
namespace Hexbanner;

public sealed class PvpBattleScriptBase { public JArray kills = new(); }

public abstract class PvpBattleConfiguration : BattleConfiguration
{
    /// <summary>
    /// Null is possible, so check it before reading the kills.
    /// </summary>
    public PvpBattleScriptBase? script;
    public bool isDisconnected;

    public void ReportStats(
        JArray kills, int consumedMana, int spendDiamonds, int currentRound, int boughtMana, float enemyLossFactor, int teamPoints) { }
}

/// <summary>
/// This and the next five types inherit PvpBattleConfiguration, so a type test for that base
/// matches them too. Test for the specific kind first.
/// </summary>
public abstract class RaidbossBattleConfiguration : PvpBattleConfiguration;
public abstract class TeamFightPvpBattleConfiguration : PvpBattleConfiguration;
public abstract class TeamPvpBattleConfiguration : PvpBattleConfiguration;
public abstract class FriendlyPvpBattleConfiguration : PvpBattleConfiguration;
public abstract class OnlinePointsPvpBattleConfiguration : PvpBattleConfiguration;
public abstract class PatrolPvpBattleConfiguration : PvpBattleConfiguration;
/// <summary>
/// Derives from BattleConfiguration directly, so tests for PvpBattleConfiguration don't match it.
/// </summary>
public abstract class DuelBattleConfiguration : BattleConfiguration;
public abstract class CampaignBattleConfiguration : BattleConfiguration
{
    public string campaign = "", battle = "";
    public JObject? campaignParams;
    public bool isAdditionalContent;
}
/// <summary>
/// Counts as a raid boss battle and thus as PvP, not as a CampaignBattleConfiguration. It therefore
/// declares its own campaign and battle fields.
/// </summary>
public abstract class HelpCampaignBattleConfiguration : RaidbossBattleConfiguration { public string campaign = "", battle = ""; }
