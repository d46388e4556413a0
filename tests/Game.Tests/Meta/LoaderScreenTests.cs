/*
 * Each test leaves files in the save folder, sets the server's replies, starts the game and waits
 * for the scene where the start ends. StartWithImportantSave does this in a fixed order: it saves,
 * kills the game, sets the replies and opens the first scene. A test may replace the replies right
 * after it, before it lets time pass. The number of save files then shows whether the save is
 * still there.
 */
namespace Hexbanner.Tests;

/// <summary>Checks which scene opens after errors at start-up, and whether the local save is kept.</summary>
public class LoaderScreenTests : SessionTest
{
    private const string Accepted = """{"apiVersions": [17]}""";

    /// <summary>
    /// A save that was renamed no longer matches, so counting these files finds that as well as a
    /// deletion.
    /// </summary>
    private static string[] saves => Directory.GetFiles(App.saveFolder, "Data*-Full.dat");

    /// <summary>
    /// The client speaks version 17. A server with 16 is behind it and reports technical issues,
    /// one with 18 is ahead and asks for an update, as does a higher minimum version. An
    /// unreachable server still allows offline play, but a refused session leads to the lobby.
    /// </summary>
    [Theory]
    [InlineData(null, "no_host", "main", null)]
    [InlineData(null, "maintenance", "main", null)]
    [InlineData("""{"apiVersions": [16]}""", null, "update_game", "UpdateGameScreen.TechIssues")]
    [InlineData("""{"apiVersions": [18]}""", null, "update_game", "UpdateGameScreen.UpdateAvailable")]
    [InlineData("""{"apiVersions": [17], "minClientVersion": "99.0"}""", null, "update_game", "UpdateGameScreen.UpdateAvailable")]
    [InlineData(Accepted, null, "main", null)]
    [InlineData(Accepted, "no_host", "main", null)]
    [InlineData(Accepted, "invalid_input", "lobby", "LobbyScreen.CantContinueOfflineSession")]
    public void ServerErrorsDoNotDeleteTheLocalSave(string? config, string? error, string scene, string? message)
    {
        StartWithImportantSave(config, error);
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == scene));
        if (message is not null)
            Assert.True(HeadlessHost.RunUntil(() => IsSeen(Localization.GetMessage(message))));
        Assert.Single(saves);
    }

    /// <summary>
    /// The values have wrong types: a number for an object, a list for a number, and a bare number
    /// for the whole copy.
    /// </summary>
    [Theory]
    [InlineData("""{"variables": 0, "logCounter": {}}""")]
    [InlineData("""{"variables": {"saveNumber": []}}""")]
    [InlineData("-1")]
    public void TheGameStartsAlthoughItCannotReadTheStateOfTheServersCopy(string copy)
    {
        StartWithImportantSave(Accepted, null);
        // Replies to everything but "config" carry the copy. With two dollar signs only {{copy}}
        // is filled in, and single braces remain JSON.
        answer = (action, _, call) => call.Answer(new JObject
        {
            ["result"] = JValue.FromJson(action == "config" ? Accepted : $$"""{"serverCopy": {{copy}}}"""),
        });
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == "main"));
    }

    /// <summary>The sign-in decides whether this save or that of the server is newer.</summary>
    [Fact]
    public void AfterTheEndOfTheSessionThePlayerSignsInAgain()
    {
        // The token must be in the cache file before the restart, so that the game can sign in
        // with it.
        player.cache.remoteToken = "token";
        SaveManager.SaveCache(player);
        StartWithImportantSave(Accepted, null);
        answer = (action, _, call) =>
        {
            // Continuing fails with "not_authenticated", which makes the game sign in. That fails
            // with "prev_session", which leads to the question about the other device.
            if (action == "config")
                call.Answer(new JObject { ["result"] = JValue.FromJson(Accepted) });
            else
                call.Fail(new RemoteError(action == "authenticate" ? "prev_session" : "not_authenticated"));
        };
        Assert.True(HeadlessHost.RunUntil(() => EngineObject.FindObjectsOfType<PromptPopup>().Exists(
            question => question.message == Localization.GetMessage("LobbyScreen.ContinueWithAnotherDeviceEnter"))));
        Assert.Single(saves);
    }

    [Theory]
    [InlineData(4.9, "main")]
    [InlineData(5.1, "update_game")]
    public void OfflinePlayIsLimitedToFiveDays(double days, string scene)
    {
        // The clock moves on by 0.2 days while the game is closed. For 5.1 the save is 4.9 days
        // old when written and passes the limit only by the skip. For 4.9 it goes from 4.7 to 4.9
        // and stays within it.
        player.lastTimeSaveUtc = Clock.utcNow.AddDays(-days + 0.2);
        SaveManager.Save(player, isLocalSave: true);
        Kill();
        Clock.Skip(TimeSpan.FromDays(0.2));
        Startup.OpenFirstScene();
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == scene));
        Assert.Single(saves);
    }

    [Fact]
    public void TheFirstStartNeedsTheServer()
    {
        // Nothing was saved before, so there is no game to continue offline.
        Kill();
        Startup.OpenFirstScene();
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == "update_game" && IsSeen("no_host")));
        answer = (_, _, call) => call.Answer(new JObject { ["result"] = JValue.FromJson(Accepted) });
        // The button tries again, and now the server answers.
        UpdateGameScreen.current.button.DoTap();
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == "lobby"));
    }

    /// <summary>For example because it belongs to another user. Linux has a file that nobody can read.</summary>
    [Theory]
    [InlineData("Data*-Full.dat", false)]
    [InlineData("Data*-Full.dat", true)]
    // The account.
    [InlineData("Data*.dat", true)]
    public void AFileThatCannotBeReadNowIsNeitherRenamedNorReplaced(string pattern, bool isRestart)
    {
        if (!OperatingSystem.IsLinux())
            return;
        StartWithImportantSave(null, "no_host");
        if (isRestart)
        {
            // A restart is tested from a running game that has read its files once. Otherwise the
            // file is exchanged before the first start gets to it.
            Assert.True(HeadlessHost.RunUntil(() => Scenes.current == "main"));
            RunSeconds(2);
        }
        // The wider pattern also finds the full save. The account has the shorter name, so the
        // shortest match is the right one.
        var file = Directory.GetFiles(App.saveFolder, pattern).MinBy(name => name.Length)!;
        var elsewhere = Path.Combine(App.saveFolder, "elsewhere");
        File.Move(file, elsewhere);
        // The file exists and can be opened, but reading its beginning fails, which is different
        // from damaged content.
        File.CreateSymbolicLink(file, "/proc/self/mem");
        if (isRestart)
            LoaderScreen.Restart();
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == "start_trouble"));
        // Renaming is for damaged files. This one may be readable later, so it must keep its name.
        Assert.Empty(Directory.GetFiles(App.saveFolder, "*.damaged"));
        // Puts the real file in place of the link, after which the button must find everything
        // again.
        File.Move(elsewhere, file, overwrite: true);
        Run(1);
        EngineObject.FindObjectOfType<StartTroubleScreen>()!.button.DoTap();
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == "main"));
    }

    /// <param name="error">The error of "continueGame", or of "config" if that has no reply.</param>
    private void StartWithImportantSave(string? config, string? error)
    {
        player.Save(true);
        SaveManager.Save(player, isLocalSave: true);
        Kill();
        answer = (action, _, call) =>
        {
            // An error applies to every action without a reply of its own. With no error, the
            // others get an empty object.
            if (action == "config" && config is not null)
                call.Answer(new JObject { ["result"] = JValue.FromJson(config) });
            else if (error is not null)
                call.Fail(new RemoteError(error));
            else
                call.Answer([]);
        };
        Startup.OpenFirstScene();
    }

    /// <summary>
    /// An alert must have exactly this text, while a label may contain more around it.
    /// </summary>
    private static bool IsSeen(string text) => EngineObject.FindObjectsOfType<AlertPopup>().Exists(alert => alert.message == text)
        || EngineObject.FindObjectsOfType<QvTextMesh>().Exists(label => label.text?.Contains(text, StringComparison.Ordinal) == true);
}
