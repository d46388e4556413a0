namespace Hexbanner.Server;

/// <summary>What members hear of each other. The parts are the client's: "Berit#Join", "Berit#Promote#Aldo#3".</summary>
internal static class ClanNews
{
    public static void Tell(GameServer server, long clan, params ReadOnlySpan<string> parts)
    {
    }
}
