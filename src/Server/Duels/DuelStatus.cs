namespace Hexbanner.Server;

/// <summary>The data of the duels screen.</summary>
internal static class DuelStatus
{
    private const int MinLevelOfArena = 14;

    [Action("getDuelStatus")]
    private static JObject Get(Call call)
    {
        var defenses = Defenses.Read(call);
        return new()
        {
            ["showOnline"] = true,
            ["goldFactor"] = call.Server.Rules["match"].Double("goldFactor"),
            ["arenaAvailable"] = call.Account.Level >= MinLevelOfArena,
            // The defences may just have changed the rating.
            ["ladder"] = Ladder.DescribeNeighbours(call.For(Account.Find(call.Server, call.Account.Id)!)),
            ["defenses"] = defenses,
        };
    }
}
