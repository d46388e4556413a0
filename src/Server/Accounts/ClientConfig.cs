namespace Hexbanner.Server;

internal static class ClientConfig
{
    /// <summary>The first request of every client: versions, links and the rules for accounts.</summary>
    [Action("config", Open = true)]
    private static JObject Get(Call call) => call.Server.Rules["config"];
}
