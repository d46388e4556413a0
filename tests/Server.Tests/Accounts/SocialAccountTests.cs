/*
 * Checks how a player ties a game to a social network account or an e-mail address and opens it
 * again from another device. The tests drive the server through players made by `Join`, with `Ask`
 * for requests that must succeed and `Refused` for the expected error code. `Connect` puts a fake
 * sign-in check into the server, and network tokens are refused until that is done. `Token` builds
 * the form fields that the chosen network's requests carry, so one theory can cover all three
 * networks.
 */
namespace Hexbanner.Server.Tests;

public sealed class SocialAccountTests : ServerTest
{
    private const int Vk = 2, Facebook = 3, Google = 6;

    /// <summary>Accepts tokens that begin with "token of".</summary>
    private sealed class FakeSignInCheck : ISignInCheck
    {
        /// <summary>
        /// "token of Aldwin" yields the owner "Aldwin", while "a guess" yields null, which the
        /// server answers with `invalid_token`. The registration number and the identity are
        /// ignored, so a test can't tell from here whether they were passed correctly.
        /// </summary>
        public string? FindOwner(int registration, string token, string identity) =>
            token.StartsWith("token of ") ? token["token of ".Length..] : null;
    }

    private void Connect() => Server.SignInCheck = new FakeSignInCheck();

    private static (string Name, object Value)[] Token(int company, string owner) => company switch
    {
        Vk => [("VKtoken", owner)],
        Facebook => [("FBtoken", owner), ("authToken", "")],
        _ => [("googleToken", owner), ("googleId", "7")],
    };

    [Theory]
    [InlineData(Vk, "registerVK", "authenticateVK", "vk_in_use")]
    [InlineData(Facebook, "registerFB", "authenticateFB", "fb_in_use")]
    [InlineData(Google, "registerGoogle", "authenticatePlatformGoogle", "google_in_use")]
    public void ANetworkTokenRegistersAndOpensOnlyItsOwnersGame(int company, string register, string authenticate, string inUse)
    {
        var player = Join(level: 5);
        // Has to run before `Connect`, because it expects the refusal of a server without a
        // sign-in check.
        Assert.Equal("prohibited_reg_type", player.Refused(register, Token(company, "token of Aldwin")));
        Connect();
        Assert.Equal("invalid_token", player.Refused(register, Token(company, "a guess")));
        Assert.Equal("invalid_credentials", Join().Refused(authenticate, Token(company, "token of Aldwin")));

        player.Ask(register, Token(company, "token of Aldwin"));
        Assert.Equal(company, player.Status.Int("registration"));
        // Once registered, the game no longer opens with the player's own token.
        Assert.Equal("invalid_registration", player.Refused("authenticate", ("token", player.Token), ("i", "x")));
        Assert.Equal(inUse, Join().Refused(register, Token(company, "token of Aldwin")));
        Assert.Equal("already_registered", player.Refused(register, Token(company, "token of Berta")));
        // A new device gets the stored level 5, which proves that the old game was opened and not
        // a fresh one. This sign-in also ends the session of the first device, as the last
        // assertion shows.
        Assert.Equal(5, Join().Ask(authenticate, Token(company, "token of Aldwin")).Object("data").Int("level"));
        Assert.Equal("not_authenticated", player.Refused("getStatus"));
    }

    [Fact]
    public void AFacebookLoginTokenOpensTheAccountUntilTheNextSignIn()
    {
        Connect();
        var player = Join(level: 5);
        (string, object) known = ("i", player.Installation), user = ("user", "Berta");
        var first = player.Ask("registerFB", [known, .. Token(Facebook, "token of Aldwin")]).String("loginToken")!;
        // Both network tokens are empty, so the login token from the registration has to open the
        // account, sent along with the installation it was issued to.
        var reply = Join().Ask("authenticateFB", ("FBtoken", ""), ("authToken", ""), ("loginToken", first), known, user);
        Assert.Equal(5, reply.Object("data").Int("level"));
        Assert.Equal("invalid_token", Join().Refused("authenticateFB", ("FBtoken", ""), ("authToken", ""), ("loginToken", first), user));
    }

    [Fact]
    public void AReserveEmailAddressIsASecondLoginOfASocialAccount()
    {
        Connect();
        var player = Join(level: 5);
        player.Ask("registerVK", Token(Vk, "token of Aldwin"));
        Assert.Equal("not_found_social", player.Refused("checkEmailStatus", ("regType", Vk)));
        player.Ask("reserveEmail", ("email", "aldwin@hexbanner.example"));
        player.Ask("checkEmailStatus", ("regType", Vk));
        Assert.True(player.Status.Bool("reserveEmail"));
        Assert.Equal("aldwin@hexbanner.example", player.Status.String("userEmail"));
    }

    [Theory]
    [InlineData("Aldwin", "Aldwin")]
    [InlineData("<b>Aldwin</b>", null)]
    [InlineData("Berta", null)]
    public void AValidPlayerNameOfTheGamesServiceIsTakenOver(string name, string? expected)
    {
        Connect();
        Join().Ask("registerGoogle", [("googleName", "Berta"), .. Token(Google, "token of Berta")]);
        var player = Join();
        player.Ask("getStatus");
        var madeUp = player.Status.String("name");
        player.Ask("registerGoogle", [("googleName", name), .. Token(Google, "token of Aldwin")]);
        // A null expectation stands for the name the player had before. Markup is rejected, and
        // "Berta" is already taken by the player registered first.
        Assert.Equal(expected ?? madeUp, player.Status.String("name"));
    }
}
