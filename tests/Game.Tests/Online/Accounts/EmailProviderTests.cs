/*
 * Plays registration, sign-in, renaming and loss of a session by filling in the game's own forms
 * and letting game time run between clicks. Helpers open a form, enter the shared address and
 * password and hand back the provider's operation for the test to judge. Several tests then kill
 * the game, change the device, lose a request or stop the server, and check what the cache and the
 * screens show afterwards. Forms and messages need time to appear, so each click is followed by a
 * run or a wait before the next object is looked up.
 */
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>E-mail accounts with the real server, used through the forms.</summary>
public sealed class EmailProviderTests : OnlineTest
{
    private const string Email = "aldwin@hexbanner.example";
    private const string Password = "seven patches";

    private static RegisterProvider provider => RegisterProvider.GetRegisterProvider(RegisterProvider.Email, false);

    /// <summary>
    /// Needs a registration that ends in a message, which it closes; a refusal shown inside the
    /// form needs other handling.
    /// </summary>
    private static RegisterProviderOperation Register()
    {
        var operation = provider.Register(MakeHost());
        RunSeconds(1);
        Fill(EngineObject.FindObjectOfType<RegisterEmailPopup>()!);
        RunSeconds(1);
        EngineObject.FindObjectOfType<AlertPopup>()!.Close();
        RunSeconds(1);
        return operation;
    }

    /// <summary>
    /// Returns right after the click, so the caller has to wait for the outcome.
    /// </summary>
    private static void Fill(RegisterEmailPopup form)
    {
        form._nameInput.text = "Aldwin";
        form._emailInput.text = Email;
        form._passwordInput.text = form._passwordConfirmationInput.text = Password;
        Click(form._registerButton);
    }

    private static RegisterProviderOperation SignIn(string password)
    {
        var operation = provider.Authenticate(MakeHost(), RegType.Register);
        RunSeconds(1);
        var form = EngineObject.FindObjectOfType<AuthenticateEmailPopup>()!;
        // The spaces around the address must not keep the player from signing in.
        form.Configure(" " + Email + " ");
        form._passwordInput.text = password;
        Click(form.loginButton);
        RunSeconds(2);
        // The operation may still be open: after a wrong password it isn't completed, as the
        // player can try again.
        return operation;
    }

    [Fact]
    public void AGameRegisteredByEmailContinuesOnAnotherDevice()
    {
        Begin();
        player.AddGold(777);
        player.Save(true);
        Save();
        // Compared at the end on the other device, which can only have this amount from the
        // server.
        var gold = player.gold;
        Assert.True(Register().IsSuccessful);
        Assert.Equal((Email, true), (player.cache.remoteEmail, player.cache.isRegistered));

        MoveToOtherDevice();
        Assert.False(SignIn("a guess").IsCompleted);
        // A password that was refused must not be stored.
        Assert.Null(player.cache.encryptedPassword);
        // The form of the failed attempt is still open, and the next sign-in could find it instead
        // of its own.
        foreach (var popup in EngineObject.FindObjectsOfType<Popup>())
            popup.Close();
        RunSeconds(1);
        Assert.True(SignIn(Password).IsSuccessful);
        Assert.Equal(gold, player.gold);
    }

    /// <summary>The e-mail address was taken during the tutorial, so the player stays a guest, whom only his token signs in.</summary>
    [Fact]
    public void ANewGameKeepsItsTokenIfItIsKilledWhileARefusedRegistrationIsShown()
    {
        Configure();
        // Has to be set before the scene runs, so that choosing a faction also tries to register
        // by e-mail.
        NewGameScreen.s_idProvider = RegisterProvider.Email;
        Scenes.Load("new_game");
        RunSeconds(2);
        Click(EngineObject.FindObjectOfType<NewGameScreen>()!.knightsButton);
        Assert.Equal(Localization.GetMessage("EmailRegisterProvider.CantRegister"), WaitFor<AlertPopup>().message);
        var token = player.cache.remoteToken;
        Kill();
        Assert.True(HeadlessHost.RunUntil(() => player.isLoaded, 10));
        Assert.Equal(token, player.cache.remoteToken);
        // Without this, two missing tokens would pass as equal.
        Assert.NotNull(token);
    }

    /// <summary>The server creates the account together with the game, so until then only this device knows of it.</summary>
    [Fact]
    public void ARegistrationBeforeTheFirstGameSurvivesKills()
    {
        Scenes.Load("lobby");
        WaitForLobby(lobby => lobby.panel1);
        Click(LobbyScreen.current.playAsVK);
        Click(WaitFor<AuthenticateEmailPopup>().registerButton);
        Fill(WaitFor<RegisterEmailPopup>());
        WaitFor<AlertPopup>().Close();
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == StartTutorial.SceneName));
        Kill();

        Startup.OpenFirstScene();
        // The third panel with the name shows that the registration was kept through the kill,
        // though no game exists yet.
        WaitForLobby(lobby => lobby.panel3);
        Assert.Equal("Aldwin", LobbyScreen.current.nameText.text);
        Click(LobbyScreen.current.continuee);
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == StartTutorial.SceneName));
        Scenes.Load(NewGameScreen.SceneName);
        RunSeconds(2);
        // Set just before the click that sends the registration, so that this request is the one
        // lost.
        network.Next("registerEmail", NetworkError.LoseRequest);
        Click(NewGameScreen.current.knightsButton);
        Assert.Equal(Localization.GetMessage("EmailRegisterProvider.CantRegister"), WaitFor<AlertPopup>().message);
        Kill();

        // The game has begun without its account, which the next start creates.
        Startup.OpenFirstScene();
        // The player first appears as a guest. The registration is then made up for without any
        // input, and the panel changes once the message is closed.
        WaitForLobby(lobby => lobby.panel2);
        var done = WaitFor<AlertPopup>();
        Assert.Equal(Localization.GetMessage("EmailRegisterProvider.RegistrationComplete"), done.message);
        done.Close();
        WaitForLobby(lobby => lobby.panel3);
        // With the account created, nothing may be left waiting in the cache, or it would be
        // registered again.
        Assert.Equal(("Aldwin", true, null), (player.cache.name, player.cache.isRegistered, player.cache.newAccount));
        // Asks the server directly, which proves that the account exists there with this password
        // and not just on the device.
        var entry = Remote.AuthenticateEmail(Email, Password, null);
        Finish(entry);
        Assert.Equal(RemoteRequestStatus.OK, entry.status);
    }

    /// <summary>A guest began a game on a second device by mistake. Only the title screen leads to his own.</summary>
    [Fact]
    public void AGuestWhoseAddressHasAnotherGameStaysOnTheTitleScreen()
    {
        Begin();
        Assert.True(Register().IsSuccessful);
        MoveToOtherDevice();
        Begin();
        // Makes the title screen open the registration form by itself, so it is set before the
        // scene loads.
        LobbyScreen.sOfferRegistration = true;
        Scenes.Load("lobby");
        var form = WaitFor<RegisterEmailPopup>();
        Fill(form);
        // The refusal appears as a text in the form, not as a message of its own.
        Assert.True(HeadlessHost.RunUntil(() => form._errorText.opacity == 1));
        Click(form._closeButton);
        // Leaves time for a wrong change of scene to happen before the check.
        RunSeconds(5);
        Assert.Equal("lobby", Scenes.current);
        Assert.Equal(1, LobbyScreen.current.panel2.opacity);
    }

    [Fact]
    public void ANameWithATypoIsCorrectedInTheAccountWindow()
    {
        Begin();
        Configure();
        Register();
        RunSeconds(5);
        var account = Popup.Spawn(Popup.Prototype<SocialPopup>());
        RunSeconds(2);
        Click(account._changeNickButton);
        var form = WaitFor<ChangeNicknamePopup>();
        Assert.Equal("Aldwin", form.nickname.text);
        // The typed text replaces the old name instead of adding to it, and the line break submits
        // the form.
        InputFeed.Type("Baldwin\n");
        WaitFor<AlertPopup>().Close();
        RunSeconds(1);
        // The button to change the name is gone once it has been used.
        Assert.Equal(("Baldwin", false), (account._nameUser.text, account._changeNickButton.gameObject.activeSelf));
    }

    [Fact]
    public void TheFirstDeviceShowsAMessageWhenASecondOneEndsItsSession()
    {
        Begin();
        Configure();
        Register();
        RunSeconds(5);
        Assert.Equal("main", Scenes.current);
        // A sign-in from elsewhere: this game keeps its old session token.
        Finish(Remote.AuthenticateEmail(Email, Password, null));
        // The first device learns that its session has ended only when it next talks to the
        // server, here through an important save.
        player.Save(true);
        var notice = WaitFor<AlertPopup>();
        Assert.Equal(Localization.GetMessage("LobbyScreen.AnotherDeviceEnter"), notice.message);
        notice.Close();
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == "lobby" && !player.isOnline));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void TheStoredPasswordSignsInAndIsKeptWhileTheServerIsDown(bool isServerUp)
    {
        Begin();
        Register();
        var stored = player.cache.encryptedPassword;
        Assert.DoesNotContain(Password, File.ReadAllText(Directory.GetFiles(App.saveFolder, "*", SearchOption.AllDirectories)[0]));
        Kill();
        Assert.True(HeadlessHost.RunUntil(() => player.isLoaded, 10));
        // Stopped only after the game has loaded, so that just the quick sign-in meets the missing
        // server.
        if (!isServerUp)
            StopServer();
        var login = provider.QuickLogin(MakeHost(), null);
        Finish(login);
        // Without the server the sign-in fails, but the stored password must stay the same for a
        // later try.
        Assert.Equal((isServerUp, stored), (login.IsSuccessful, player.cache.encryptedPassword));
    }
}
