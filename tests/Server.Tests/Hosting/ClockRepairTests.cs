namespace Hexbanner.Server.Tests;

/// <summary>The clock of the server was ahead by a year for a while.</summary>
public class ClockRepairTests : ServerTest
{
    private static readonly TimeSpan year = TimeSpan.FromDays(365);

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void NobodyWaitsForAYear(bool isRestarted)
    {
        var clan = JoinClan(2);
        Server.Db.Run("update account set rating = 5000");
        Server.Tick();
        Clock.Skip(year);
        Server.Tick();
        while (clan[0].TryAsk("postClanMessage", ("body", "Hello"), ("from", 0)) is null)
            Clock.Skip(TimeSpan.FromSeconds(0.1));
        clan[0].Ask("clanSendResourceRequest", ("itemId", Items(clan[0])));
        var waits = Waits(clan[0]);
        Clock.Skip(TimeSpan.FromMinutes(5) - year);
        if (isRestarted)
            clan[0].MoveTo(new GameServer(Server.Db, Clock, seed: new byte[16]));
        else
            Server.Tick();
        // Nobody knows how much time has really passed, so the usual waiting times begin again.
        Clock.Skip(TimeSpan.FromMinutes(1));
        clan[0].Ask("postClanMessage", ("body", "Hello"), ("from", 0));
        Assert.InRange(Waits(clan[0]), 0, waits);
    }

    private static int Waits(TestPlayer player) => player.Ask("getClanMessages", ("from", 0)).Int("timeToAskResource");

    private static string Items(TestPlayer player) =>
        player.Ask("getAskResources").Array("items")!.First(item => item.String("resId") != "creature").String("id")!;
}
