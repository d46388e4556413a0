/*
 * Checks which provider serves an account type, how an unknown type fails, when the guest token
 * ends, and how plugin messages and callbacks find their way. The tests set the player's cache or
 * call the managers directly and need no reply from a server. They expect each result at once,
 * without running a frame.
 */
namespace Hexbanner.Tests;

public class RegisterProviderTests : PopupTest
{
    /// <summary>
    /// Only Facebook accounts with a reserved login are led to the email provider, and only if the
    /// caller asks for this check. Ids without a provider give the "unknown" one instead of null.
    /// </summary>
    [Theory]
    [InlineData(RegisterProvider.Fb, true, 1, "email")]
    [InlineData(RegisterProvider.Fb, true, 0, "fb")]
    [InlineData(RegisterProvider.Fb, false, 1, "fb")]
    [InlineData(RegisterProvider.Google, true, 1, "google")]
    [InlineData(-1, false, 0, "unknown")]
    [InlineData(7, true, 1, "unknown")]
    public void ASocialAccountWithAReserveEmailSignsInThroughIt(int id, bool checkReserved, int reserved, string code)
    {
        Player.current.cache.reservedLogin = reserved;
        Assert.Equal(code, RegisterProvider.GetRegisterProvider(id, checkReserved).trackingCode);
    }

    [Fact]
    public void TheOperationsOfAnUnknownAccountTypeFailAtOnce()
    {
        var host = new GameObject("host").AddComponent<TestScreen>();
        var missing = RegisterProvider.GetRegisterProvider(7, false);
        // Each operation is already completed when it is returned, so a caller that waits for it
        // can't hang.
        foreach (var operation in (RegisterProviderOperation[])
            [missing.NewGame(host), missing.QuickLogin(host, null), missing.GetInvitees(), missing.GetPhotoUser(host)])
            Assert.Equal((true, false), (operation.IsCompleted, operation.IsSuccessful));
    }

    [Fact]
    public void RegisteringDeletesTheGuestToken()
    {
        var cache = Player.current.cache;
        cache.remoteToken = "token";
        cache.StatusFromJson(new JObject { ["userId"] = 5, ["registration"] = 0 }, update: true);
        Assert.Equal("token", cache.remoteToken);
        // The token is needed as long as the player is a guest. A status with registration 1 ends
        // that, while 0 leaves the token alone.
        cache.StatusFromJson(new JObject { ["registration"] = 1 }, update: true);
        Assert.Null(cache.remoteToken);
    }

    [Fact]
    public void PluginMessagesReachTheirReceiverAndCallbacksRunOnce()
    {
        var extras = PlatformExtrasManager.current;
        NativePluginManager.Deliver("PlatformExtras", "_ReportSignIn_GoogleID", "42");
        // The id alone doesn't count as a sign-in; that takes the separate message below.
        Assert.Equal(("42", false), (extras.data.googleId, extras.isSignedGames));
        NativePluginManager.Deliver("PlatformExtras", "_ReportSignIn", "");
        Assert.True(extras.isSignedGames);

        // Extracting a callback also removes it. A plugin that replies twice with the same id
        // finds nothing the second time.
        NativePluginManager.StoreCallback("7", () => "done");
        Assert.Equal("done", NativePluginManager.ExtractCallback<Func<string>>("7")!());
        Assert.Null(NativePluginManager.ExtractCallback<Func<string>>("7"));
    }
}
