// Helped battles, until they land themselves: delete this file then.
namespace Hexbanner;

public class HelpCampaignBattleConfiguration(NetworkConnection connection, JValue session)
    : RaidbossBattleConfiguration(connection, session)
{
    public string campaign = "", battle = "";
}
