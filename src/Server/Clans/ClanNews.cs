namespace Hexbanner.Server;

/// <summary>What members hear of each other. The parts are the client's: "Berit#Join", "Berit#Promote#Aldo#3".</summary>
internal static class ClanNews
{
    public static void Tell(GameServer server, long clan, params ReadOnlySpan<string> parts)
    {
    }

    public static void TellGift(GameServer server, long clan, string from, string to, int diamonds)
    {
    }

    /// <summary>What the screens of a member tell him: the last message, and the last call for help against a boss.</summary>
    [Action("checkBossBattle")]
    private static JObject Check(Call call)
    {
        ClanMember.Playing(call);
        return new JObject();
    }
}
