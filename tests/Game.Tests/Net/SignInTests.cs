/*
 * Drives the player's session through sign-in, new game, sign-out and restart, and checks what
 * state each step leaves behind. Sign-ins get their reply from a handler that the login helper
 * installs just before the call, so each test decides what the server says. The other tests first
 * put leftovers into the player, the cache or the action log, then run one step and compare what
 * remains.
 */
namespace Hexbanner.Tests;

public class SignInTests : SessionTest
{
    /// <summary>
    /// Takes the JSON of the "result" part only; the status with user id 7 is the same for every
    /// reply. The handler must be in place before the login starts, and the result is read only
    /// once the call has finished.
    /// </summary>
    private PlayerLoginResult Login(string result)
    {
        answer = (_, _, call) =>
            call.Answer(new JObject { ["status"] = new JObject { ["userId"] = "7" }, ["result"] = JValue.FromJson(result) });
        var login = player.Login(Remote.MakeUnsecureAuth("authenticate"));
        Finish(login);
        return login.Result;
    }

    /// <summary>
    /// A missing session counts as offline, data that isn't an object as an unknown error, and
    /// version 58 asks for an update. In the last two cases gold 7 is readable but the items or
    /// offers aren't, and the player must still end with gold 0.
    /// </summary>
    [Theory]
    [InlineData("""{"session": "s", "data": {"level": 5, "gold": 7}, "timeElapsed": 120}""", PlayerLoginResult.OK)]
    [InlineData("""{"data": {"level": 5}}""", PlayerLoginResult.Offline)]
    [InlineData("""{"session": "s", "data": 5}""", PlayerLoginResult.UnknownError)]
    [InlineData("""{"session": "s", "data": {"version": 58, "level": 5}}""", PlayerLoginResult.UpdateRequired)]
    [InlineData("""{"session": "s", "data": {"level": 5, "gold": 7, "items": {}}}""", PlayerLoginResult.ReadError)]
    [InlineData("""{"session": "s", "data": {"level": 5, "gold": 7, "offers": 5}}""", PlayerLoginResult.ReadError)]
    public void AfterAFailedSignInThePlayerIsEmpty(string reply, PlayerLoginResult expected)
    {
        Assert.Equal(expected, Login(reply));
        Assert.Equal(expected == PlayerLoginResult.ReadError, log.Exists(line => line.Contains("can't be read", StringComparison.Ordinal)));
        var isIn = expected == PlayerLoginResult.OK;
        Assert.Equal(
            (isIn, isIn, isIn ? 7 : 0, isIn ? "s" : null),
            (player.isOnline, player.hasContent, player.gold, Remote.remoteSessionToken));
        // The user id comes from the status, not from the result.
        if (isIn)
            Assert.Equal("7", player.cache.userId);
    }

    [Fact]
    public void TimersAdvanceByTheTimeSinceTheSave()
    {
        player.cache.vars.raw = new JObject();
        Login("""{"session": "s", "data": {"level": 5, "reserveEmailTimer": 500}, "timeElapsed": 120}""");
        // The timer loses the elapsed time the server reports: 500 - 120 = 380.
        Assert.Equal(380, player.reserveEmailTimer, 1f);
        var written = Clock.utcNow.AddSeconds(-100).ToString("O");
        // Here the server reports 0 seconds, so the age of the save has to count: 500 - 100 = 400.
        // The wider tolerance allows for time passing between taking the clock and reading the
        // timer.
        Login($$"""{"session": "s", "data": {"level": 5, "reserveEmailTimer": 500, "timestampUtc": "{{written}}"}, "timeElapsed": 0}""");
        Assert.Equal(400, player.reserveEmailTimer, 3f);
    }

    [Fact]
    public void ANewGameStartsWithNothingOfTheLastOne()
    {
        // Everything up to the new game leaves traces of an old one, each different from its
        // starting value.
        player.ReportAdditionalContent("0", "node", true, 5);
        player.ReportMainEvent([], 0, [], null, 0, null, 0);
        player._campaignWinStreak = 150;
        player._timeLastCampaignWin = 50;
        player.teamFightBattleTimer = 60;
        player.seasonId = 4;
        player.reachedMaxLevel = 30;
        player.huntAttemptTimer = 70;
        player.AddItem(Item.Find("Ring"), ItemSource.Chest);
        Begin();
        Assert.Equal((1, 1000, 50), (player.level, player.gold, player.diamonds));
        // The win streak starts at 100, not at 0 like the rest.
        Assert.Equal((100, 0f, 0f, 0, 0, 0f), (
            player._campaignWinStreak, player._timeLastCampaignWin, player.teamFightBattleTimer, player.seasonId, player.reachedMaxLevel,
            player.huntAttemptTimer));
        Assert.Empty(player._eventmainData);
        Assert.Empty(player._additionalContentData);
        Assert.Empty(player.items);
        Assert.Equal(CreatureFaction.Knights, player.faction);
        // The first two units each fill 200 leadership, so one that costs 10 would come 20 strong.
        foreach (var unit in player.unitsAvailable.Take(2))
            Assert.Equal(200 / CreatureMetadata.Find(unit.name)!.leadership, unit.amount);
        Assert.Equal(2, player.GetPickedUnitCount());
        Assert.NotNull(player.GetPickedUnit(1));
        Assert.NotNull(player.GetPickedUnit(2));
    }

    [Fact]
    public void SigningOutForgetsAsMuchAsItIsTold()
    {
        player.cache.remoteToken = "token";
        Accept();
        Save();
        Finish(player.Logout(RemoveMode.None));
        Assert.Equal((false, false, "token"), (player.isOnline, player.hasContent, player.cache.remoteToken));
        // The files must exist here, or finding none after the second sign-out would prove
        // nothing.
        Assert.Equal(2, Directory.GetFiles(App.saveFolder, "Data*.dat").Length);
        Finish(player.Logout(RemoveMode.SaveCacheDelete));
        Assert.Null(player.cache.remoteToken);
        Assert.Empty(Directory.GetFiles(App.saveFolder, "Data*.dat"));
    }

    [Fact]
    public void TheAccountIsThereAfterARestart()
    {
        player.cache.remoteToken = "token";
        SaveManager.SaveCache(player);
        World.Reset();
        Assert.Equal((true, "token"), (player.isLoaded, player.cache.remoteToken));
        // This name is only in memory. It is gone after the restart because the cache is read
        // anew.
        player.cache.name = "somebody";
        Finish(player.Restart());
        Assert.Equal((true, null), (player.isLoaded, player.cache.name));
    }

    [Fact]
    public void OnlyTheLatestSaveClearsTheActionLog()
    {
        player.LogDump(out var first);
        player.LogAction("more", null);
        var both = player.LogDump(out var second);
        // An action was logged after the first dump, so clearing with its mark must leave the log
        // whole.
        player.LogDumpClear(first);
        Assert.Equal(both, player.LogDump(out second));
        player.LogDumpClear(second);
        Assert.Equal("", player.LogDump(out _));
    }
}
