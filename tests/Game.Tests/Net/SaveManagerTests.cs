/*
 * Checks the way of a save from the player's change to the disk, to the server and back after a
 * restart. Saves are processed one after another, so many tests hold back a reply and change the
 * player, sign out or quit in between. Save and SaveManager.Save start the saving, answer or
 * Accept decides what the server says, and received keeps what it got. Restart shows what was
 * really stored, because the player is read again.
 */
using System.Text;

namespace Hexbanner.Tests;

public class SaveManagerTests : SessionTest
{
    /// <summary>
    /// Single throws unless there is exactly one full save, so using this also checks the number of
    /// files.
    /// </summary>
    private static string saveFile => Directory.GetFiles(App.saveFolder, "Data*-Full.dat").Single();

    /// <summary>
    /// Writes through FileStorage, so that the file can be decrypted and only its content is
    /// unusual.
    /// </summary>
    private static void ReplaceSave(string document) => new FileStorage(App.saveFolder).Write(
        Path.GetFileNameWithoutExtension(saveFile), (value, json) => JValue.WriteJson(value, json), JValue.FromJson(document));

    [Fact]
    public void ThePlayerIsTheSameAfterARestart()
    {
        player.AddGold(234);
        player.AddItem(Item.Find("Ring"), 3, ItemSource.Chest);
        player.LogAction("test", null);
        // The server isn't reachable yet. The save is on disk nevertheless, as the restart shows.
        Assert.Equal(SaveManagerSaveResultStatus.Offline, Save().Status);
        var before = player.WriteJson();
        Assert.Equal(PlayerLoginResult.OK, Restart());
        // The player starts with 1000 gold, so 234 more make 1234.
        Assert.Equal((1234, 3, "session"), (player.gold, player.GetItem(Item.Find("Ring"))!.amount, Remote.remoteSessionToken));
        Assert.Equal(before.Array("unitsAvailable")!.ToJson(), player.WriteJson().Array("unitsAvailable")!.ToJson());
        Accept();
        Save();
        // The log entries from before the restart were never delivered, so they must go with the
        // first save that the server accepts.
        Assert.Contains("\"start\"", received[0].String("log"), StringComparison.Ordinal);
        Assert.Contains("\"test\"", received[0].String("log"), StringComparison.Ordinal);
    }

    [Fact]
    public void OnlyImportantSavesAreSentToTheServer()
    {
        Accept();
        Assert.Equal(SaveManagerSaveResultStatus.OK, Save().Status);
        var quiet = Save();
        // Nothing important has changed since the last save, so a local one is all that is needed
        // and counts as success.
        Assert.Equal((SaveManagerSaveResultStatus.LocalOnly, true, 1), (quiet.Status, quiet.IsSuccessful, received.Count));
        player.Save(true);
        var local = Save(isLocalSave: true);
        // The same status is no success here, because an important change still waits for the
        // server. It stays due, and the next save sends it without a new mark.
        Assert.Equal((SaveManagerSaveResultStatus.LocalOnly, false, 1), (local.Status, local.IsSuccessful, received.Count));
        Assert.Equal(SaveManagerSaveResultStatus.OK, Save().Status);
        // Six days after the last save to the server, even an unimportant one is sent. Its failure
        // is then reported as too long a time offline.
        player.lastTimeSaveUtc = Clock.utcNow.AddDays(-6);
        answer = (_, _, request) => request.Fail(new RemoteError("no_host"));
        Assert.Equal(SaveManagerSaveResultStatus.ExceedTimeOffline, Save().Status);
    }

    [Fact]
    public void ChangesDuringASaveAreSentWithTheNext()
    {
        PendingCall? waiting = null;
        answer = (_, form, request) =>
        {
            received.Add(form);
            waiting = request;
        };
        // The first save contains this report and event. The second pair below is added while that
        // save is pending and must outlive its confirmation.
        player.ReportAdditionalContent("0", "first", true, 1);
        player.ReportMainEvent(["Bear"], 0, [], null, 0, null, 1);
        var first = SaveManager.Save(player, false);
        player.ReportAdditionalContent("0", "second", true, 1);
        player.ReportMainEvent(["Archer"], 0, [], null, 0, null, 1);
        player.AddGold(1);
        var second = SaveManager.Save(player, false);
        player.AddGold(1);
        // A pending save to the server isn't changed to a local one by a local save.
        Assert.Same(second, SaveManager.Save(player, isLocalSave: true));
        // A save is a snapshot, even if the player changes while it is pending.
        player.AddGold(1);
        player.worldMapData["later"] = true;

        waiting!.Answer(new JObject());
        Assert.True(HeadlessHost.RunUntil(() => first.IsCompleted && received.Count == 2, 10));
        var data = JValue.FromJson(received[1].String("data"));
        // Three coins were added after the first save, but the second contains two: the local save
        // renewed its snapshot after the second coin, and the third came later.
        Assert.Equal((1002, false), (data.Int("gold"), data.Object("worldMapData").Bool("later")));
        // The reply to the first save removes only the entries that it contained. The numbers of
        // the events continue, so the remaining one has number 1.
        Assert.Single(player._additionalContentData);
        Assert.Equal(1, player._eventmainData[0].Int("num"));
        // The handler has meanwhile replaced the waiting call, so this answers the second save.
        waiting.Answer(new JObject());
        Assert.True(HeadlessHost.RunUntil(() => second.IsCompleted, 10));
        Assert.Empty(player._additionalContentData);
        Assert.Empty(player._eventmainData);
    }

    /// <summary>The player receives something while the server is slow, and then the game is closed or killed.</summary>
    [Fact]
    public void ChangesDuringASaveAreOnDiskWhenTheGameIsKilled()
    {
        answer = (_, _, _) => { };
        SaveManager.Save(player, false);
        player.AddGold(5);
        // The first save is still unanswered and the gold was added after it. Quitting must write
        // the newer state without waiting for the server: 1000 + 5.
        World.Quit();
        Restart();
        Assert.Equal(1005, player.gold);
    }

    [Fact]
    public void BattleReportsAreNumberedAndContainTheResult()
    {
        player.cache.eventmainId = 3;
        player._sandWinStreak = 110;
        // The lists are joined with commas and encoded as Base64. An empty list and null both give
        // an empty text.
        player.ReportMainEvent(["Bear", "Archer"], 2, [], ["1", "40"], 7, null, 60);
        player.ReportAdditionalContent("1", "1_2", true, 87);
        Assert.Equal(
            """[{"num":0,"t":60,"val":"QmVhcixBcmNoZXI=","val2":"Mg==","val3":"","val4":"MSw0MA==","val5":"Nw==","val6":""}]""",
            player._eventmainData.ToJson());
        // True has become 1, and 110 is the win streak set above, which isn't among the arguments.
        Assert.Equal(
            "1,1_2,1,110,87",
            Encoding.UTF8.GetString(Convert.FromBase64String(player._additionalContentData[0].String("val")!)));
        // Another event id starts a new list: the report of the earlier event is dropped, and the
        // numbers begin at 0 again.
        player.cache.eventmainId = 4;
        player.ReportMainEvent([], 0, [], null, 0, null, 0);
        Assert.Equal(0, Assert.Single(player._eventmainData).Int("num"));
    }

    [Fact]
    public void ASaveThatIsReceivedAfterTheSignOutChangesNothing()
    {
        PendingCall? waiting = null;
        answer = (_, _, request) => waiting = request;
        var first = SaveManager.Save(player, false);
        // The first save is on its way and this one waits behind it when the player signs out.
        var second = SaveManager.Save(player, false);
        Finish(player.Logout(RemoveMode.SaveDelete));
        Remote.SetRemoteSession("somebody else");
        var time = player.lastTimeSaveUtc;
        // From here on no request may be sent, because the waiting save would write the old player
        // into the new session.
        answer = (_, _, _) => Assert.Fail("The old player went to the new session.");
        waiting!.Answer(new JObject());
        Assert.True(HeadlessHost.RunUntil(() => first.IsCompleted && second.IsCompleted, 10));
        // The first save did reach the server and is successful. The second was given up, and the
        // late reply changes neither the time nor the deleted files.
        Assert.Equal((true, SaveManagerSaveResultStatus.NotSaved), (first.IsSuccessful, second.Status));
        Assert.Equal(time, player.lastTimeSaveUtc);
        Assert.Empty(Directory.GetFiles(App.saveFolder, "Data*-Full.dat"));
    }

    [Fact]
    public void ASaveCanBeSteppedWithoutFrames()
    {
        PendingCall? waiting = null;
        answer = (_, _, request) => waiting = request;
        var save = SaveManager.Save(player, false);
        // True means that the save still waits for its reply. The step after the answer finishes
        // it and returns false, without any frame in between.
        Assert.True(SaveManager.StepProcess());
        waiting!.Answer(new JObject());
        Assert.False(SaveManager.StepProcess());
        Assert.Equal(SaveManagerSaveResultStatus.OK, save.Status);
        Accept();
        player.Save(true);
        Assert.Equal(SaveManagerSaveResultStatus.OK, Save().Status);
    }

    [Fact]
    public void AnExceptionInOneSaveDoesNotStopTheNext()
    {
        // The listener throws in the middle of saving. That save must end as failed, or those
        // behind it would wait forever.
        SaveManager.OnStatusChanged += Break;
        Assert.False(Save().IsSuccessful);
        Assert.Contains("broken", TakeErrors(), StringComparison.Ordinal);
        // The event is static, so the listener has to be removed before the next save, and for the
        // sake of later tests.
        SaveManager.OnStatusChanged -= Break;
        Accept();
        Assert.Equal(SaveManagerSaveResultStatus.OK, Save().Status);

        static void Break(RemoteRequestSecure request) => throw new InvalidOperationException("broken");
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(512, true)]
    [InlineData(512, false)]
    public void ADamagedFileIsKeptAside(int place, bool hasRest)
    {
        Save(isLocalSave: true);
        var bytes = File.ReadAllBytes(saveFile);
        // Either 512 bytes in the file are set to zero, or the file ends after the first 512. The
        // save must be longer than 1024 bytes for the second case to leave something behind the
        // gap.
        if (hasRest)
            bytes.AsSpan(place, 512).Clear();
        else
            bytes = bytes[..place];
        File.WriteAllBytes(saveFile, bytes);
        // The path is remembered because saveFile may find no file after the restart, when the
        // damaged one has been put aside.
        var file = saveFile;
        Assert.Equal(PlayerLoginResult.Offline, Restart());
        Assert.Equal(bytes, File.ReadAllBytes(file + ".damaged"));
    }

    [Theory]
    [InlineData(null, 1001)]
    [InlineData("""{"session": "session", "save": {"level": 5, "items": {}}}""", 1002)]
    public void AnUnreadableSaveIsReplacedByThePreviousOneWithAMessage(string? document, int gold)
    {
        player.AddGold(1);
        Save(isLocalSave: true);
        player.AddGold(1);
        Save(isLocalSave: true);
        // The direct write replaces only the newest file, so the previous save with 1001 gold
        // remains. ReplaceSave writes like a normal save, which makes the one with 1002 the
        // previous one.
        if (document is null)
            File.WriteAllText(saveFile, "damage");
        else
            ReplaceSave(document);
        Assert.Equal((PlayerLoginResult.OK, gold), (Restart(), player.gold));
        new GameObject("camera").AddComponent<Camera>();
        TestScreen.Open();
        RunSeconds(1);
        Assert.Equal(Localization.GetMessage("SaveNotice.OlderSave"), EngineObject.FindObjectOfType<AlertPopup>()!.message);
        // Saving after the recovery must give a readable newest file again, so that the next
        // restart doesn't fall back further.
        Save(isLocalSave: true);
        Assert.Equal((PlayerLoginResult.OK, gold), (Restart(), player.gold));
    }

    [Fact]
    public void TheSaveKeyIsReadFromTheOlderFileIfTheNewestIsMissing()
    {
        Save(isLocalSave: true);
        // Storing another secret writes the file a second time. The older file then already
        // contains the key of the saves.
        ProtectedStore.SetString("another", "secret");
        ProtectedStore.Save();
        File.Delete(Path.Combine(App.saveFolder, "secrets.json"));
        // This is the same folder with a different text, so that the secrets are read from the
        // disk again and not from memory.
        App.saveFolder += "/";
        Assert.Equal(PlayerLoginResult.OK, Restart());
    }

    /// <summary>The disk is full at the first start, so the key of the saves can't be stored.</summary>
    [Fact]
    public void NothingIsSavedIfTheKeyCannotBeStored()
    {
        // A folder that isn't empty occupies the name under which the new file is first written,
        // so the secrets can't be stored.
        Directory.CreateDirectory(Path.Combine(App.saveFolder, "secrets.json.new/in the way"));
        Assert.Equal(SaveManagerSaveResultStatus.NotSaved, Save(isLocalSave: true).Status);
        // A save encrypted with a key that isn't stored could not be read after a restart, so no
        // file may be written at all.
        Assert.Empty(Directory.GetFiles(App.saveFolder, "*.dat"));
        new GameObject("camera").AddComponent<Camera>();
        TestScreen.Open();
        RunSeconds(1);
        Assert.Contains(App.saveFolder, EngineObject.FindObjectOfType<AlertPopup>()!.message, StringComparison.Ordinal);
        Directory.Delete(Path.Combine(App.saveFolder, "secrets.json.new"), recursive: true);
        Save(isLocalSave: true);
        App.saveFolder += "/";
        Assert.Equal(PlayerLoginResult.OK, Restart());
    }

    [Fact]
    public void ASaveThatCannotBeWrittenHasFailed()
    {
        Accept();
        Save();
        // The temporary name of the save is blocked in the same way. The earlier file stays
        // untouched and is loaded below.
        Directory.CreateDirectory(saveFile + ".new/in the way");
        var save = Save();
        Assert.Equal((SaveManagerSaveResultStatus.NotSaved, false), (save.Status, save.IsSuccessful));
        Assert.Equal(PlayerLoginResult.OK, Restart());
    }

    /// <summary>
    /// The player signs in with his fifth save. The server has confirmed the third one, and has now another. The clock was set back
    /// meanwhile.
    /// </summary>
    /// <param name="writer">Null for a document of an earlier version.</param>
    /// <param name="actions">The entries of the action log that this device doesn't have.</param>
    [Theory]
    [InlineData("here", 4, 0, true, false)]
    [InlineData("here", 5, 0, true, false)]
    [InlineData("here", 6, 0, false, false)]
    [InlineData("elsewhere", 2, 0, true, false)]
    [InlineData("elsewhere", 3, 0, true, false)]
    [InlineData("elsewhere", 4, 0, false, true)]
    [InlineData("elsewhere", 6, 0, false, true)]
    [InlineData(null, 0, -1, true, false)]
    [InlineData(null, 0, 1, false, true)]
    // An earlier version on another device has passed on what it doesn't know.
    [InlineData("here", 3, 1, false, false)]
    public void TheServersCopyCountsIfTheSaveHereIsNotALaterState(string? writer, int number, int actions, bool isLater, bool isWarned)
    {
        for (var i = 1; i <= 5; i++)
        {
            // The clock goes back by an hour before each save, so later saves have earlier times.
            // The order can be found only from their numbers.
            Clock.Skip(TimeSpan.FromHours(-1));
            player.Save(important: true);
            Save(isLocalSave: true);
            if (i == 3)
                player.serverCopy = SaveStamp.Of(player.WriteJson());
        }
        // The time fits the save with the given number: number 3 gives two hours from now, when
        // the third save was made.
        var copy = new JObject
        {
            ["variables"] = new JObject { ["saveNumber"] = number, ["savedBy"] = writer == "here" ? GameConfig.installationId : writer },
            ["timestampUtc"] = Clock.utcNow.AddHours(5 - number),
            ["logCounter"] = player._logCounter + actions,
        };
        // A copy from this device is older or equal up to number 5. One from elsewhere is covered
        // up to 3, the confirmed save; from 4 on, both devices have gone on separately, so the
        // server's copy counts and the player is warned. Without a writer the log counter decides.
        // In the last case number 3 would be covered, but an additional log entry shows that the
        // copy contains something unknown here.
        Assert.Equal(isLater, SaveManager.FindNewer(player, copy) is not null);
        new GameObject("camera").AddComponent<Camera>();
        TestScreen.Open();
        RunSeconds(1);
        Assert.Equal(isWarned ? Localization.GetMessage("SaveNotice.OtherDevice") : null, EngineObject.FindObjectOfType<AlertPopup>()?.message);
    }

    [Fact]
    public void ANewerSaveWaitsForANewerGame()
    {
        Save(isLocalSave: true);
        // The version is higher than this game can read. The file isn't damaged, so it must
        // neither be put aside nor replaced by an older save.
        ReplaceSave("""{"session": "session", "save": {"version": 58, "level": 7}}""");
        Assert.Equal(PlayerLoginResult.UpdateRequired, Restart());
        Assert.True(File.Exists(saveFile));
        Assert.False(player.isOnline);
    }
}
