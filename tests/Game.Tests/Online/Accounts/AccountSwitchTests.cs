using Hexbanner.Server;
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>Two players take turns on one device. Each must find his game as he left it.</summary>
public sealed class AccountSwitchTests : OnlineTest
{
    private const string Password = "seven patches";

    /// <summary>The gold of each player by his name.</summary>
    private readonly Dictionary<string, int> gold = [];

    public enum Progress
    {
        /// <summary>The server gets it with the next save.</summary>
        Important,

        /// <summary>It is only saved on this device.</summary>
        Small,

        /// <summary>It isn't saved until something else is.</summary>
        Unsaved,
    }

    public enum Trouble
    {
        None,

        /// <summary>The server can't be reached during the sign-out.</summary>
        ServerDown,

        /// <summary>The server receives the next save, but can't be reached from then on.</summary>
        ReplyLost,

        /// <summary>The game is killed, starts without the server, and the player signs out there.</summary>
        KilledWithoutServer,

        /// <summary>The game is killed when the server has received the last save.</summary>
        KilledAtSignOut,

        /// <summary>The game is killed when the server has accepted the next player's password.</summary>
        KilledAtSignIn,
    }

    [Theory]
    [InlineData(Progress.Important, Trouble.None)]
    [InlineData(Progress.Small, Trouble.None)]
    [InlineData(Progress.Unsaved, Trouble.None)]
    [InlineData(Progress.Important, Trouble.ServerDown)]
    [InlineData(Progress.Small, Trouble.ServerDown)]
    [InlineData(Progress.Unsaved, Trouble.ServerDown)]
    [InlineData(Progress.Important, Trouble.ReplyLost)]
    [InlineData(Progress.Small, Trouble.ReplyLost)]
    [InlineData(Progress.Important, Trouble.KilledWithoutServer)]
    [InlineData(Progress.Small, Trouble.KilledWithoutServer)]
    [InlineData(Progress.Small, Trouble.KilledAtSignOut)]
    [InlineData(Progress.Small, Trouble.KilledAtSignIn)]
    public void EachPlayerFindsHisGameAsHeLeftIt(Progress progress, Trouble trouble)
    {
        Register("Aldwin");
        Register("Bertha");
        Scenes.Load("lobby");
        foreach (var name in (string[])["Aldwin", "Bertha", "Aldwin", "Bertha"])
        {
            SignIn(name, trouble);
            Assert.Equal((name, gold[name]), (player.cache.name, player.gold));
            Play(progress);
            if (trouble == Trouble.ReplyLost)
            {
                network.Next("save", NetworkError.LoseReply);
                Play(Progress.Important);
                StopServer();
                Play(progress);
            }
            if (trouble == Trouble.KilledWithoutServer)
            {
                StopServer();
                Start();
                WaitForCity();
                Play(progress);
            }
            SignOut(trouble);
        }
    }

    /// <summary>
    /// Aldwin signs in on another device, and Bertha on this one before he returns. He only loses what he did here if he has also played
    /// there.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ASignInElsewhereLosesNothingUnlessTheGameIsContinuedThere(bool isContinued)
    {
        Register("Aldwin");
        Register("Bertha");
        Scenes.Load("lobby");
        SignIn("Aldwin", Trouble.None);
        Play(Progress.Small);
        Finish(Remote.AuthenticateEmail("aldwin@hexbanner.example", Password, null));
        if (isContinued)
            gold["Aldwin"] = PlayElsewhere();
        player.Save(important: true);
        WaitFor<AlertPopup>(alert => alert.message == Localization.GetMessage("LobbyScreen.AnotherDeviceEnter")).Close();
        WaitForLobby(lobby => lobby.panel3);

        Click(LobbyScreen.current.continuee);
        Fill("Bertha");
        WaitForCity();
        Assert.Equal(("Bertha", gold["Bertha"]), (player.cache.name, player.gold));
        SignOut(Trouble.None);
        SignIn("Aldwin", Trouble.None);
        Assert.Equal(("Aldwin", gold["Aldwin"]), (player.cache.name, player.gold));
        if (isContinued)
            WaitFor<AlertPopup>(alert => alert.message == Localization.GetMessage("SaveNotice.OtherDevice"));
    }

    /// <summary>The disk has no space to keep Aldwin's game for him while Bertha plays.</summary>
    [Fact]
    public void AGameThatCannotBePutAwayIsNotOverwritten()
    {
        Register("Aldwin");
        Register("Bertha");
        Scenes.Load("lobby");
        SignIn("Aldwin", Trouble.None);
        Play(Progress.Small);
        var obstacle = Path.ChangeExtension(Directory.GetFiles(App.saveFolder, "Data*-Full.dat").Single(), null)
            .Replace("-Full", $"-Kept{player.userId}.dat.new", StringComparison.Ordinal);
        Directory.CreateDirectory(Path.Combine(obstacle, "in the way"));
        SignOut(Trouble.ServerDown);
        SignIn("Bertha", Trouble.None);
        Assert.Equal(("Bertha", gold["Bertha"]), (player.cache.name, player.gold));
        WaitFor<AlertPopup>().Close();
        Play(Progress.Important);
        Directory.Delete(obstacle, recursive: true);
        SignOut(Trouble.None);
        foreach (var name in (string[])["Aldwin", "Bertha"])
        {
            SignIn(name, Trouble.None);
            Assert.Equal((name, gold[name]), (player.cache.name, player.gold));
            SignOut(Trouble.None);
        }
    }

    /// <summary>The server has had all of Aldwin's game at his sign-out, but has an older one at his next sign-in.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGameGoesOnIfAnOlderServerComesBackAfterTheSignOut(bool isCopy)
    {
        Register("Aldwin");
        Scenes.Load("lobby");
        var backup = online.BackUp();
        SignIn("Aldwin", Trouble.None);
        Play(Progress.Important);
        SignOut(Trouble.None);
        if (isCopy)
            online.PutBack(backup);
        else
            online.Restore(backup);
        SignIn("Aldwin", Trouble.None);
        Assert.Equal(gold["Aldwin"], player.gold);
    }

    /// <summary>A guest begins anew, or a player has his account deleted.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void NothingStaysOfAGameThatItsOwnerGivesUp(bool isRegistered)
    {
        if (isRegistered)
        {
            Register("Aldwin");
            Scenes.Load("lobby");
            SignIn("Aldwin", Trouble.None);
            Play(Progress.Important);
            Finish(Remote.DeleteAccount(RegisterProvider.Email));
            LobbyScreen.Logout(RemoveMode.SaveDelete, null);
            WaitForLobby(lobby => lobby.panel3);
        }
        else
        {
            Begin();
            Scenes.Load("lobby");
            WaitForLobby(lobby => lobby.panel2);
            Click(LobbyScreen.current.logout);
            foreach (var question in (string[])["LostGuestProgress", "LostGuestProgressAgreement"])
            {
                var prompt = WaitFor<PromptPopup>(prompt => prompt.message == Localization.GetMessageFormat("LobbyScreen." + question, 1));
                RunSeconds(1);
                Click(prompt.yesButton);
            }
            WaitForLobby(lobby => lobby.panel1);
        }
        Assert.Empty(Directory.GetFiles(App.saveFolder, "Data-*-*"));
    }

    /// <summary>Stores a save of another device, and returns its gold.</summary>
    private int PlayElsewhere()
    {
        var account = Account.Find(server!, player.userId)!;
        var document = JValue.FromJson(player.WriteJson().ToJson()).Object()!;
        document.Object("variables")!["savedBy"] = "another device";
        document["gold"] = 7;
        document["timestampUtc"] = Clock.utcNow;
        document["logCounter"] = document.Int("logCounter") + 1;
        server!.Run("A save", () => SaveDocument.Store(new Call(server!, new Form(), account, ""), document, extra: null));
        return 7;
    }

    private void Register(string name)
    {
        Begin();
        Finish(Remote.RegisterEmail(name, name + "@hexbanner.example", Password));
        gold[name] = player.gold;
        Finish(player.Logout(RemoveMode.SaveCacheDelete));
    }

    private void Play(Progress progress)
    {
        player.AddGold(5);
        gold[player.cache.name!] = player.gold;
        if (progress != Progress.Unsaved)
            player.Save(progress == Progress.Important);
        RunSeconds(1);
    }

    private void SignOut(Trouble trouble)
    {
        Loader.LoadLevel("lobby");
        WaitForLobby(lobby => lobby.panel3);
        if (trouble == Trouble.ServerDown)
            StopServer();
        Click(LobbyScreen.current.contLogout);
        var question = WaitFor<PromptPopup>();
        if (trouble == Trouble.KilledAtSignOut)
            network.Next("save", NetworkError.LoseReply);
        Click(question.yesButton);
        if (trouble is Trouble.ServerDown or Trouble.ReplyLost or Trouble.KilledWithoutServer)
        {
            Assert.True(HeadlessHost.RunUntil(() => question == null));
            Click(WaitFor<PromptPopup>().yesButton);
        }
        if (trouble == Trouble.KilledAtSignOut)
        {
            Start();
            WaitForCity();
            SignOut(Trouble.None);
            return;
        }
        WaitForLobby(lobby => lobby.panel1);
        if (server is null)
            RestartServer();
    }

    private void SignIn(string name, Trouble trouble)
    {
        WaitForLobby(lobby => lobby.panel1);
        Click(LobbyScreen.current.playAsVK);
        if (trouble == Trouble.KilledAtSignIn)
            network.Next("authenticateEmail", NetworkError.LoseReply);
        Fill(name);
        if (trouble == Trouble.KilledAtSignIn)
        {
            Start();
            SignIn(name, Trouble.None);
            return;
        }
        WaitForCity();
    }

    private static void Fill(string name)
    {
        var form = WaitFor<AuthenticateEmailPopup>();
        form._emailInput.text = name + "@hexbanner.example";
        form._passwordInput.text = Password;
        Click(form.loginButton);
    }

    private static void WaitForCity() =>
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == "main" && player.isOnline && CityScreen.current is { controlsLocked: false }));

    private void Start()
    {
        Kill();
        network.Clear();
        Startup.OpenFirstScene();
    }
}
