/*
 * Tests sessions of guests and the checks on saves. A player signs in with his token and gets a
 * session, which a later sign-in replaces. The tests swap Session and Installation on the same
 * TestPlayer to act as an older session or a second device, so they must set them back before
 * going on.
 */
namespace Hexbanner.Server.Tests;

public class SessionTests : ServerTest
{
    [Fact]
    public void AGuestSignsInWithHisTokenAndGetsHisSave()
    {
        var player = Join(level: 3);
        Assert.Equal(player.Status.String("userId"), player.Document.Long("userId").ToString());
        player.Document["gold"] = 77;
        player.Save();
        Clock.Skip(TimeSpan.FromMinutes(2));
        var old = player.Session;
        player.Authenticate();
        Assert.Equal((77, 3), (player.Document.Int("gold"), player.Document.Int("level")));
        Assert.NotEqual(old, player.Session);
        var current = player.Session;
        // The earlier session is put back for one request, to show that the new sign-in has ended
        // it.
        player.Session = old;
        Assert.Equal("not_authenticated", player.Refused("getStatus"));
        player.Session = current;
        player.Ask("continueGame");
    }

    [Fact]
    public void SigningInWhileAnotherDevicePlaysAsksBeforeEndingItsSession()
    {
        var player = Join();
        var first = player.Session;
        var home = player.Installation;
        player.Installation = "another";
        // The same token is used from another installation, so the session in first is no longer
        // the current one.
        player.Authenticate();
        player.Installation = home;
        Assert.Equal(
            "prev_session", player.Refused("authenticate", ("token", player.Token), ("i", home), ("oldSession", first)));
        // The refusal has ended nothing: the player still holds the other device's session, and it
        // still works.
        player.Ask("getStatus");
        // Without the old session the sign-in is taken as the player's decision and goes through.
        // Naming the session that is still current raises no question either.
        player.Authenticate();
        player.Authenticate(oldSession: player.Session);
    }

    [Fact]
    public void AnOutdatedOrInvalidSaveIsRefused()
    {
        var player = Join();
        // This payload is made before the save below and is therefore out of date when it is sent.
        var older = player.Payload(player.Document);
        player.Save();
        Assert.Equal("not_authenticated", player.Refused("save", ("data", older)));
        // The document is sent as bare JSON here, without the form that Payload gives it.
        Assert.Equal("invalid_input", player.Refused("save", ("data", player.Document.ToJson())));
        Assert.Equal("invalid_input", player.Refused("save"));
        Assert.Equal("invalid_input", player.Refused("save", ("data", player.Payload(new JObject { ["level"] = 0 }))));
        // A level given as text is refused like a level of 0, but it also leaves an error in the
        // log, which TakeErrors fetches.
        Assert.Equal("invalid_input", player.Refused("save", ("data", player.Payload(new JObject { ["level"] = "5" }))));
        Assert.Contains("wrong type", TakeErrors(), StringComparison.Ordinal);
        Assert.Equal(
            "invalid_version", player.Refused("save", ("data", player.Payload(new JObject { ["version"] = 58, ["level"] = 1 }))));
        Assert.Equal("unknown_action", player.Refused("rm"));
        // Signing in fetches the stored save again, which none of the refused ones may have
        // replaced.
        player.Authenticate();
        Assert.Equal(2, player.Document.Int("logCounter"));
    }
}
