/*
 * Takes accounts through registration, sign-in and silent login with VK, Facebook and Google
 * against the real server, while SampleNetworks plays the plugins and the token check. A case
 * usually starts with BeginWith, whose gold total later tells which game was loaded, and then runs
 * a provider operation to its end with Run. Moving to another device or restarting comes before a
 * new Connect, which installs fresh networks. Results are read from the operation, the player's
 * cache and any alert.
 */
namespace Hexbanner.Tests;

/// <summary>Social network accounts with the real server.</summary>
public sealed class SocialProviderTests : OnlineTest
{
    private const int Vk = RegisterProvider.Vk, Fb = RegisterProvider.Fb, Google = RegisterProvider.Google;

    private SampleNetworks networks = null!;

    private static AlertPopup? alert => EngineObject.FindObjectOfType<AlertPopup>();

    private static RegisterProvider Find(int id) => RegisterProvider.GetRegisterProvider(id, false);

    /// <summary>
    /// A new instance has no open session and signs in as Aldwin by default, like a device on which
    /// nobody has signed in yet. The server must exist before this call.
    /// </summary>
    private void Connect() => server!.SignInCheck = networks = new SampleNetworks();

    /// <summary>Starts a guest's game with an amount of gold by which it can be identified.</summary>
    private int BeginWith(int gold)
    {
        Begin();
        Connect();
        player.AddGold(gold);
        player.Save(true);
        Save();
        // The total is returned, not the amount added, because later checks compare it with the
        // whole of the player's gold.
        return player.gold;
    }

    private static RegisterProviderOperation Register(int id) => Run(Find(id).Register(MakeHost()));

    /// <summary>
    /// Twelve seconds outlast the Google time limit, so even a sign-in that gets no reply has
    /// completed when the operation is returned.
    /// </summary>
    private static RegisterProviderOperation Run(RegisterProviderOperation operation)
    {
        // Google Play Games has ten seconds to reply.
        RunSeconds(12);
        return operation;
    }

    [Theory]
    [InlineData(Vk)]
    [InlineData(Fb)]
    [InlineData(Google)]
    public void AGameRegisteredAtASocialNetworkContinuesOnAnotherDevice(int id)
    {
        var gold = BeginWith(777);
        Assert.True(Register(id).IsSuccessful);
        // Registration drops the guest's remote token; the network account identifies the player
        // from then on.
        Assert.Equal((id, null), (player.cache.registerType, player.cache.remoteToken));

        MoveToOtherDevice();
        Connect();
        Assert.True(Run(Find(id).Authenticate(MakeHost(), RegType.NewGame)).IsSuccessful);
        Assert.Equal((gold, id), (player.gold, player.cache.registerType));
    }

    [Fact]
    public void AGuestWhoJoinsTheCommunityKeepsHisGame()
    {
        var gold = BeginWith(777);
        // This flag makes the lobby register the guest at VK by itself and then go on to the main
        // scene.
        LobbyScreen.sJoinGroup = true;
        Scenes.Load("lobby");
        RunSeconds(12);
        Assert.Equal((Vk, gold, "main"), (player.cache.registerType, player.gold, Scenes.current));
    }

    /// <summary>
    /// "a guess" lacks the prefix that the simulated check requires, so the server rejects it and
    /// the player is told. A null token is a cancelled sign-in: VK and Facebook report it and stay
    /// quiet, while Google sends nothing, so the wait runs out and an alert appears.
    /// </summary>
    [Theory]
    [InlineData(Vk, "a guess", true)]
    [InlineData(Fb, "a guess", true)]
    [InlineData(Google, "a guess", true)]
    [InlineData(Vk, null, false)]
    [InlineData(Fb, null, false)]
    [InlineData(Google, null, true)]
    public void AFailedOrCancelledSocialRegistrationLeavesTheGuestAccountUnchanged(int id, string? token, bool isTold)
    {
        var gold = BeginWith(777);
        networks.next = token;
        var operation = Register(id);
        Assert.Equal(isTold, alert != null);
        alert?.Close();
        RunSeconds(1);
        Assert.Equal((true, false), (operation.IsCompleted, operation.IsSuccessful));
        Assert.Equal((RegisterProvider.Guest, gold), (player.cache.registerType, player.gold));
        Assert.NotNull(player.cache.remoteToken);
    }

    /// <summary>
    /// Both devices sign in as Aldwin, so the second registration meets the game that the first one
    /// bound to the account. Yes loads that game; no fails the registration and keeps the guest's
    /// own.
    /// </summary>
    [Theory]
    [InlineData(Vk, true)]
    [InlineData(Fb, true)]
    [InlineData(Vk, false)]
    [InlineData(Fb, false)]
    public void RegisteringWithANetworkAccountThatHasAnotherGameAsksWhichToKeep(int id, bool isYes)
    {
        var first = BeginWith(777);
        Register(id);
        MoveToOtherDevice();
        var second = BeginWith(555);
        var operation = Register(id);
        var prompt = EngineObject.FindObjectOfType<PromptPopup>()!;
        Click(isYes ? prompt.yesButton : prompt.noButton);
        RunSeconds(3);
        Assert.Equal((true, isYes), (operation.IsCompleted, operation.IsSuccessful));
        Assert.Equal(isYes ? first : second, player.gold);
        // Declining must also log out of the network, which clears the simulated session.
        Assert.Equal(isYes, networks.session is not null);
    }

    [Theory]
    [InlineData(Vk)]
    [InlineData(Fb)]
    public void SocialSignInWithoutAPluginFailsAtOnceWithAMessage(int id)
    {
        Begin();
        var host = MakeHost();
        // The array starts all three operations before the first pass, and no frame runs in the
        // loop, so they must already have failed by then.
        foreach (var operation in (RegisterProviderOperation[])
            [Find(id).Register(host), Find(id).Authenticate(host, RegType.NewGame), Find(id).ContinueGame(host)])
        {
            Assert.Equal((true, false), (operation.IsCompleted, operation.IsSuccessful));
            Assert.NotNull(alert);
            // Immediate removal matters here: an alert that lived until the next frame could
            // satisfy the check of the following pass.
            EngineObject.DestroyImmediate(alert!.gameObject);
        }
    }

    /// <summary>
    /// The account is bound to Aldwin. Berta's valid token belongs to someone else and gives
    /// "wipe_server", while a missing or rejected VK token gives "vk_disconnected". Facebook
    /// succeeds even without a plugin session.
    /// </summary>
    [Theory]
    [InlineData(Vk, "token of Aldwin", true, null)]
    [InlineData(Vk, null, false, "vk_disconnected")]
    [InlineData(Vk, "token of Berta", false, "wipe_server")]
    [InlineData(Vk, "a guess", false, "vk_disconnected")]
    [InlineData(Fb, null, true, null)]
    [InlineData(Google, "token of Aldwin", true, null)]
    [InlineData(Google, "a guess", false, "")]
    public void ASocialAccountSignsInSilentlyAtTheNextStart(int id, string? session, bool isSuccessful, string? error)
    {
        var gold = BeginWith(777);
        Register(id);
        Kill();
        Assert.True(HeadlessHost.RunUntil(() => player.isLoaded, 10));
        Connect();
        networks.session = session;
        // Both fields get the same token, so the outcome doesn't depend on whether a provider
        // reads the open session or signs in again.
        networks.next = session;
        Assert.Equal(isSuccessful, Run(Find(id).QuickLogin(MakeHost(), null)).IsSuccessful);
        Assert.Equal((error, isSuccessful ? gold : 0), (LobbyScreen.error, player.gold));
    }

    [Fact]
    public void AnUnreachableServerDeletesNeitherTheSaveNorTheLoginToken()
    {
        BeginWith(777);
        Register(Fb);
        var token = player.cache.encryptedFacebookLoginToken;
        Kill();
        Assert.True(HeadlessHost.RunUntil(() => player.isLoaded, 10));
        StopServer();
        Assert.False(Run(Find(Fb).QuickLogin(MakeHost(), null)).IsSuccessful);
        Assert.Equal(("fb_unknown", token), (LobbyScreen.error, player.cache.encryptedFacebookLoginToken));
        // The save is loaded afresh from storage, which proves that the failed login did not
        // delete it.
        var save = SaveManager.Load();
        Finish(save);
        Assert.True(save.HasData);
    }

    [Fact]
    public void SigningInWithAnUnknownNetworkAccountStartsANewGameBoundToIt()
    {
        Connect();
        Assert.True(Run(Find(Vk).Authenticate(MakeHost(), RegType.NewGame)).IsSuccessful);
        // Authentication succeeds although no game exists yet. The provider is remembered for the
        // new game screen, and NewGame binds the account once the game has begun.
        Assert.Equal(Vk, NewGameScreen.s_idProvider);
        Begin();
        Assert.True(Run(Find(Vk).NewGame(MakeHost())).IsSuccessful);
        Assert.Equal(Vk, player.cache.registerType);
    }
}
