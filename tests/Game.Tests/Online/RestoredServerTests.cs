using Hexbanner.Server;

namespace Hexbanner.Tests;

/// <summary>
/// The server's database was damaged, and an older backup has taken its place, or its administrator has put back an older copy of the folder.
/// </summary>
public sealed class RestoredServerTests : OnlineTest
{
    private const string Email = "aldwin@hexbanner.example", Password = "seven patches";

    /// <summary>What the backup is older than.</summary>
    public enum Age { LastSave, LastSession, Registration, Account }

    [Theory]
    [InlineData(Age.LastSave, false, null)]
    [InlineData(Age.LastSave, true, null)]
    [InlineData(Age.LastSession, false, null)]
    [InlineData(Age.LastSession, true, null)]
    [InlineData(Age.Registration, false, "SaveNotice.NewAccount")]
    [InlineData(Age.Registration, true, "SaveNotice.NewAccount")]
    [InlineData(Age.Account, false, "SaveNotice.NewAccount")]
    [InlineData(Age.Account, true, "SaveNotice.NewAccount")]
    public void TheGameOnThisDeviceGoesOn(Age age, bool isCopy, string? notice)
    {
        var backup = online.BackUp();
        Begin();
        Play();
        if (age == Age.LastSession)
        {
            Replace(ref backup);
            var signIn = Remote.Authenticate(null);
            Finish(signIn);
            Finish(player.Login(signIn));
        }
        if (age == Age.Registration)
            Register();
        if (age == Age.LastSave)
            Replace(ref backup);
        Play();
        var gold = player.gold;

        if (isCopy)
            online.PutBack(backup);
        else
            online.Restore(backup);
        Start();
        var message = notice is null ? null : WaitFor<AlertPopup>(alert => alert.message == Localization.GetMessage(notice));
        Assert.Equal(gold, player.gold);
        Assert.Equal(age == Age.Registration ? "Aldwin" : player.cache.name, player.cache.name);
        player.AddGold(1);
        player.Save(true);
        Assert.Equal(SaveManagerSaveResultStatus.OK, Save().Status);
        Assert.Equal(gold + 1, ReadStoredSave().Int("gold"));
        if (message is not null)
            message.Close();
    }

    /// <summary>Nobody has to begin anew because his game is too long for the server. A copy isn't as old as a game of 30 years.</summary>
    [Theory]
    [InlineData(5, true)]
    [InlineData(30, false)]
    public void AGameOfManyYearsComesBack(int years, bool isCopy)
    {
        var backup = online.BackUp();
        SampleGame.isVeteran = true;
        SampleGame.Open(player);
        player.isOnline = false;
        CreateAccount();
        Clock.Skip(TimeSpan.FromDays(2));
        // The numbers of parcels are as long as those that a server gives them after years.
        player._parcelsConsumed.AddRange(Enumerable.Range(1, years * 365 * 5).Select(parcel => 100_000_000 + 17_280 * parcel));
        Play();
        var gold = player.gold;
        Assert.Equal(gold, ReadStoredSave().Int("gold"));
        if (isCopy)
            online.PutBack(backup);
        else
            online.Restore(backup);
        Start();
        Play();
        Assert.Equal((gold + 100, years * 365 * 5), (ReadStoredSave().Int("gold"), ReadStoredSave().Array("parcelsConsumed").Count()));
    }

    /// <summary>The administrator finds a newer copy, in which the player has his first account again.</summary>
    [Fact]
    public void TheGameGoesOnAfterTwoCopies()
    {
        var oldest = online.BackUp();
        Begin();
        Finish(Remote.RegisterEmail("Aldwin", Email, Password));
        EmailRegisterProvider.Save(Password);
        Play();
        var newer = online.BackUp();
        foreach (var copy in new[] { oldest, newer })
        {
            Play();
            var gold = player.gold;
            online.PutBack(copy);
            Start();
            Assert.Equal(gold, player.gold);
        }
    }

    /// <summary>Parcels that are sent after an older copy was put back have numbers that the game doesn't know.</summary>
    [Fact]
    public void ParcelsArriveAfterAnOlderCopyWasPutBack()
    {
        Begin();
        var copy = online.BackUp();
        for (var parcel = 0; parcel < 3; parcel++)
            Receive();
        Clock.Skip(TimeSpan.FromMinutes(10));
        online.PutBack(copy);
        Start();
        Receive();

        void Receive()
        {
            var (diamonds, account) = (player.diamonds, Account.Find(server!, player.userId)!);
            Parcels.Send(
                new Call(server!, new Form(), account, ""), account, new JObject { ["type"] = (int)ParcelItemType.Diamonds, ["amount"] = 10 });
            player.CheckParcels(false);
            Assert.True(HeadlessHost.RunUntil(() => player.diamonds == diamonds + 10, 1000));
            Save();
        }
    }

    /// <summary>The server crashes and comes back with the backup while a registered player is in the city.</summary>
    [Theory]
    [InlineData(Age.LastSession, null)]
    [InlineData(Age.Account, "SaveNotice.NewAccount")]
    public void APlayerInTheCityGoesOnByHimself(Age age, string? notice)
    {
        var backup = online.BackUp();
        Begin();
        Register();
        if (age == Age.LastSession)
        {
            Replace(ref backup);
            var signIn = Remote.AuthenticateEmail(Email, Password, null);
            Finish(signIn);
            Finish(player.Login(signIn));
        }
        Start();
        WaitForCity();
        Play();
        var gold = player.gold;

        online.Restore(backup);
        var session = Remote.remoteSessionToken;
        player.Save(important: true);
        Assert.True(HeadlessHost.RunUntil(() => Remote.remoteSessionToken is { } token && token != session));
        WaitForCity();
        Assert.Equal((gold, "Aldwin", true), (player.gold, player.cache.name, player.cache.isRegistered));
        if (notice is not null)
            WaitFor<AlertPopup>(alert => alert.message == Localization.GetMessage(notice)).Close();
        Assert.True(HeadlessHost.RunUntil(() => ReadStoredSave().Int("gold") == gold));
        var nextSignIn = Remote.AuthenticateEmail(Email, Password, null);
        Finish(nextSignIn);
        Assert.Equal(RemoteRequestStatus.OK, nextSignIn.status);
    }

    public enum Place { Lobby, SignOut, PasswordForm, SignedOut }

    /// <summary>The same, but he comes to the lobby then, or signs out there, or enters his password, or has signed out before.</summary>
    [Theory]
    [InlineData(Place.Lobby)]
    [InlineData(Place.SignOut)]
    [InlineData(Place.PasswordForm)]
    [InlineData(Place.SignedOut)]
    public void APlayerInTheLobbyGoesOnToo(Place place)
    {
        var backup = online.BackUp();
        Begin();
        // The server ignores white space and case.
        Register(" Aldwin@Hexbanner.example");
        Play();
        var gold = player.gold;
        if (place == Place.PasswordForm)
            Finish(player.Logout(RemoveMode.None));
        if (place == Place.Lobby)
        {
            online.Restore(backup);
            player.Save(important: true);
            Save();
            Scenes.Load("lobby");
        }
        else
        {
            Scenes.Load("lobby");
            WaitForLobby(lobby => lobby.panel3);
            if (place == Place.SignedOut)
                SignOut();
            online.Restore(backup);
        }
        if (place == Place.SignOut)
        {
            Click(LobbyScreen.current.contLogout);
            Click(WaitFor<PromptPopup>().yesButton);
        }
        if (place == Place.SignedOut)
        {
            Click(LobbyScreen.current.playAsVK);
            foreach (var (email, password) in new[] { (Email, "eight patches"), ("bertha@hexbanner.example", Password) })
            {
                Enter(email, password);
                WaitFor<AlertPopup>(alert => alert.message == Localization.GetMessage("AuthenticateEmailPopup.UserExist")).Close();
            }
        }
        if (place is Place.PasswordForm or Place.SignedOut)
            Enter(Email, Password);
        WaitForCity();
        Assert.Equal((gold, "Aldwin", true), (player.gold, player.cache.name, player.cache.isRegistered));
        WaitFor<AlertPopup>(alert => alert.message == Localization.GetMessage("SaveNotice.NewAccount"));
    }

    /// <summary>The server's reply about the new account is unusable. The player tries again later, with the same game.</summary>
    [Fact]
    public void NothingIsLostIfTheNewAccountCannotBeOpened()
    {
        var backup = online.BackUp();
        Begin();
        Play();
        var gold = player.gold;
        online.Restore(backup);
        Kill();
        network.Clear();
        var answer = network.answer!;
        network.answer = (path, type, body) => path == "/newGame"
            ? (200, "application/json", """{"result": {"session": ""}}"""u8.ToArray())
            : answer(path, type, body);
        Startup.OpenFirstScene();
        WaitFor<AlertPopup>(alert => alert.message == Localization.GetMessage("LobbyScreen.CantEnterTheGame")).Close();
        network.answer = answer;
        Start();
        Assert.Equal(gold, player.gold);
    }

    /// <summary>Then only the backup is left, and he is told.</summary>
    [Fact]
    public void APlayerWithoutHisGameOnThisDeviceIsToldThatSomethingIsMissing()
    {
        Begin();
        Play();
        var gold = player.gold;
        var backup = online.BackUp();
        Play();
        foreach (var file in Directory.GetFiles(App.saveFolder, "Data*-Full*"))
            File.Delete(file);
        Clock.Skip(TimeSpan.FromMinutes(1));
        online.Restore(backup);
        Start();
        WaitFor<AlertPopup>(alert => alert.message == Localization.GetMessage("SaveNotice.OlderServerCopy"));
        Assert.Equal(gold, player.gold);
    }

    /// <summary>The file with the secrets of this device is lost, but the server has the key of the saves.</summary>
    [Fact]
    public void AGuestGoesOnWithoutTheSecretsOfHisDevice()
    {
        Begin();
        Play();
        var (gold, token) = (player.gold, player.cache.remoteToken);
        foreach (var file in Directory.GetFiles(App.saveFolder, "secrets.json*"))
            File.Delete(file);
        // The secrets in memory are only read again for another path, so this one leads to the same folder.
        App.saveFolder += "/";
        Start();
        Assert.Equal((gold, token), (player.gold, player.cache.remoteToken));
    }

    private void Replace(ref Database backup)
    {
        backup.Dispose();
        backup = online.BackUp();
    }

    private static void Register(string email = Email)
    {
        Finish(Remote.RegisterEmail("Aldwin", email, Password));
        EmailRegisterProvider.Save(Password);
    }

    private static void SignOut()
    {
        Click(LobbyScreen.current.contLogout);
        Click(WaitFor<PromptPopup>().yesButton);
        WaitForLobby(lobby => lobby.panel1);
    }

    private static void Enter(string email, string password)
    {
        var form = WaitFor<AuthenticateEmailPopup>();
        (form._emailInput.text, form._passwordInput.text) = (email, password);
        Click(form.loginButton);
    }

    private static void WaitForCity() =>
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == "main" && player.isOnline && CityScreen.current is { controlsLocked: false }));

    private static void Play()
    {
        player.AddGold(100);
        player.LogAction("test", null);
        player.Save(true);
        Save();
    }

    private void Start()
    {
        Kill();
        network.Clear();
        Startup.OpenFirstScene();
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current is "main" or "lobby" && player.isOnline));
    }
}
