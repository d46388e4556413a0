/*
 * Tests accounts with an email address: registration, signing in from elsewhere, the limit on
 * wrong passwords and the delayed deletion. Register creates a player at level 5 with the fixed
 * address and password, and Login gives the matching arguments for a second player. Ask is for
 * requests that should succeed, while Refused returns the error code of one that should not. Time
 * passes only through Clock.Skip, and Server.Tick has to follow before the server carries out what
 * has become due.
 */
namespace Hexbanner.Server.Tests;

public sealed class EmailAccountTests : ServerTest
{
    private const string Email = "aldwin@hexbanner.example";
    private const string Password = "seven patches";

    private static (string, object)[] Login(string password = Password, string email = Email) =>
        [("email", email), ("password", password), ("i", "other")];

    private TestPlayer Register()
    {
        // Level 5 marks the save, so that a later sign-in can be told from a new game.
        var player = Join(level: 5);
        Assert.True(player.Ask("registerEmail", ("name", "Aldwin"), ("email", Email), ("password", Password)).Bool("success"));
        return player;
    }

    [Fact]
    public void SigningInElsewhereContinuesTheGameAndEndsTheFirstSession()
    {
        var first = Register();
        Assert.Equal((1, Email), (first.Status.Int("registration"), first.Status.String("userEmail")));
        // Once an address is registered, the guest's token alone no longer signs in.
        Assert.Equal("invalid_registration", first.Refused("authenticate", ("token", first.Token), ("i", "x")));
        // The address is sent in capitals to show that case doesn't matter. The new player gets
        // level 5 from the account instead of his own save.
        var reply = Join().Ask("authenticateEmail", Login(email: Email.ToUpperInvariant()));
        Assert.Equal(5, reply.Object("data").Int("level"));
        Assert.Equal("not_authenticated", first.Refused("getStatus"));
        // He is told why. A game whose session the server doesn't know at all signs in again by itself.
        Assert.Equal([false, true], new[] { first.Session, new string('0', 56) }.Select(session =>
            Server.Answer("getStatus", new Form { Texts = { ["session"] = session } }, "").Object("error").Object("extra").Bool("isLost")));
    }

    [Fact]
    public void ARegistrationCanBeRepeatedWhenTheReplyWasLost()
    {
        var player = Register();
        // The same data again counts as a repeated request and succeeds; a different password
        // makes it a new registration, which is refused.
        Assert.True(player.Ask("registerEmail", ("name", "Aldwin"), ("email", Email), ("password", Password)).Bool("success"));
        Assert.Equal("already_registered", player.Refused("registerEmail", ("email", Email), ("password", "another one")));
    }

    /// <summary>
    /// Each row has a single bad value, so the code can only come from that one. "Aldwin" and the
    /// fixed address are bad because Register has taken them before.
    /// </summary>
    [Theory]
    [InlineData("Aldwin", "a@hexbanner.example", Password, "name_occupied")]
    [InlineData("Al", "a@hexbanner.example", Password, "invalid_name")]
    [InlineData("<b>Aldwin", "a@hexbanner.example", Password, "invalid_name")]
    [InlineData("Berta", Email, Password, "email_in_use")]
    [InlineData("Berta", "no address", Password, "invalid_email")]
    [InlineData("Berta", "a@hexbanner.example", "short", "invalid_password")]
    public void InvalidRegistrationDataIsRefused(string name, string email, string password, string code)
    {
        Register();
        Assert.Equal(code, Join().Refused("registerEmail", ("name", name), ("email", email), ("password", password)));
        // The check in advance must give the same code as the registration, or the player would
        // learn of the problem too late.
        Assert.Equal(code, Join().Refused("checkEmail", ("name", name), ("email", email), ("password", password)));
    }

    [Fact]
    public void TenWrongPasswordsBlockFurtherTriesForAWhile()
    {
        Register();
        var thief = Join();
        for (var i = 0; i < 10; i++)
            Assert.Equal("invalid_password", thief.Refused("authenticateEmail", Login("guess " + i)));
        // Even the right password is refused now, so the block can't be used to find out whether a
        // guess was right.
        Assert.Equal("too_often", thief.Refused("authenticateEmail", Login()));
        // After 16 minutes the block has ended and the right password works again.
        Clock.Skip(TimeSpan.FromMinutes(16));
        thief.Ask("authenticateEmail", Login());
    }

    [Fact]
    public void AccountDeletionIsDelayedAndCanBeCancelled()
    {
        var player = Register();
        player.Ask("deleteAccount", ("regType", 1));
        Clock.Skip(TimeSpan.FromDays(13));
        Server.Tick();
        // Deletion takes 14 days; after 13 of them one day is left, which is 86400 seconds. The
        // request in the condition runs before Status is read.
        Assert.Equal(86400, player.Ask("getStatus") is not null ? player.Status.Int("deleteAccountTimer") : 0);
        player.Ask("cancelAccountDeletion");
        // By now 26 days have passed since the first request, so the account would be gone if the
        // cancellation hadn't worked.
        Clock.Skip(TimeSpan.FromDays(13));
        Server.Tick();
        player.Ask("deleteAccount", ("regType", 1));
        // The second request starts a full delay of its own, and this time it runs out.
        Clock.Skip(TimeSpan.FromDays(14));
        Server.Tick();
        Assert.Equal("not_authenticated", player.Refused("getStatus"));
        Assert.Equal("not_found", Join().Refused("authenticateEmail", Login()));
        // Another device with the game must not create the account again, as it would if the server had lost it.
        Assert.Equal([true, false], new[] { "nobody@hexbanner.example", Email }.Select(email =>
            Server.Answer("authenticateEmail", new Form { Texts = { ["email"] = email } }, "").Object("error").Object("extra").Bool("isLost")));
    }

    /// <summary>The game's own server is closed with the game.</summary>
    [Fact]
    public void AnAccountDeletionThatWasDueWhileTheServerWasClosedCanStillBeCancelled()
    {
        var player = Register();
        player.Ask("deleteAccount", ("regType", 1));
        // The deletion was due after 14 days, but no Tick ran, so it is still pending when the
        // server starts again.
        Clock.Skip(TimeSpan.FromDays(20));
        // The new server shares the database and the clock with the old one, as after a restart.
        using var restarted = new GameServer(Server.Db, Clock, seed: new byte[16]) { Log = Server.Log };
        // The first Tick must not carry out the overdue deletion at once, or the player would have
        // no chance to cancel it.
        restarted.Tick();
        player.MoveTo(restarted);
        player.Ask("cancelAccountDeletion");
    }
}
