// Helped battles, until they land themselves: delete this file then.
namespace Hexbanner;

public abstract class HelpCampaignBattleConfiguration : RaidbossBattleConfiguration { public string campaign = "", battle = ""; }
