using Hexbanner.Server;

namespace Hexbanner.Tests;

/// <summary>The server's database was damaged, and an older backup has taken its place.</summary>
public sealed class RestoredServerTests : OnlineTest
{
    private const string Email = "aldwin@hexbanner.example", Password = "seven patches";

    /// <summary>What the backup is older than.</summary>
    public enum Age { LastSave, LastSession, Registration, Account }

    [Theory]
    [InlineData(Age.LastSave, null)]
    [InlineData(Age.LastSession, null)]
    [InlineData(Age.Registration, "SaveNotice.NewAccount")]
    [InlineData(Age.Account, "SaveNotice.NewAccount")]
    public void TheGameOnThisDeviceGoesOn(Age age, string? notice)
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

    public enum Place { Lobby, SignOut, PasswordForm }

    /// <summary>The same, but he comes to the lobby then, or signs out there, or enters his password.</summary>
    [Theory]
    [InlineData(Place.Lobby)]
    [InlineData(Place.SignOut)]
    [InlineData(Place.PasswordForm)]
    public void APlayerInTheLobbyGoesOnToo(Place place)
    {
        var backup = online.BackUp();
        Begin();
        Register();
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
            online.Restore(backup);
        }
        if (place == Place.SignOut)
        {
            Click(LobbyScreen.current.contLogout);
            Click(WaitFor<PromptPopup>().yesButton);
        }
        if (place == Place.PasswordForm)
        {
            var form = WaitFor<AuthenticateEmailPopup>();
            form._passwordInput.text = Password;
            Click(form.loginButton);
        }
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

    private static void Register()
    {
        Finish(Remote.RegisterEmail("Aldwin", Email, Password));
        EmailRegisterProvider.Save(Password);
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
