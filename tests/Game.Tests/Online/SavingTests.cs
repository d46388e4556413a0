/*
 * Plays saves, orders and gifts between the game and a server in memory, and checks that nothing
 * is lost or counted twice. A typical test begins a game, changes it and saves, lets something go
 * wrong, such as a lost reply, a stopped server or a damaged file, and then compares the gold in
 * the game or in the server's copy. A new game has 1000 gold, so 1005 means that a gain of 5 was
 * kept once. A network error must be planned before the request that it is to hit. Restart signs
 * in with the files on disk, whereas loading a scene lets the game find its own way back.
 */
using Hexbanner.Server;
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>Saves and orders between the real game and the real server, with network errors and restarts.</summary>
public class OnlineSavingTests : OnlineTest
{
    [Fact]
    public void ANewGameIsKnownToTheServerAndGoesOnAfterARestart()
    {
        Begin();
        Assert.Equal(player.cache.userId, player.userId.ToString());
        Assert.Equal(server!.Rules["vars"].Int("aiBattleMinRound"), player.cache.vars.aiBattleMinRound);
        player.AddGold(5);
        player.Save(true);
        Assert.Equal(SaveManagerSaveResultStatus.OK, Save().Status);
        Restart();
        Assert.Equal(1005, player.gold);
        player.Save(true);
        Assert.Equal(SaveManagerSaveResultStatus.OK, Save().Status);
    }

    [Fact]
    public void AGameLoadedFromTheServerIsSavedToDiskAtOnce()
    {
        Begin();
        player.AddGold(5);
        // Otherwise the daily refresh would save the player.
        player.unitRefill._updateOnUtc = Clock.utcNow.AddDays(1);
        player.Save(true);
        Save();
        foreach (var file in Directory.GetFiles(App.saveFolder, "*-Full.dat*"))
            File.Delete(file);
        var request = Remote.Authenticate(null);
        Finish(request);
        Finish((System.Collections.IEnumerator)player.Login(request));
        // Without the server, the restart depends on the disk. The old files were deleted, so the
        // gold must be in a file that was written by signing in.
        StopServer();
        Restart();
        Assert.Equal(1005, player.gold);
    }

    [Theory]
    [InlineData(null)]
    [InlineData(NetworkError.LoseRequest)]
    [InlineData(NetworkError.LoseReply)]
    [InlineData(NetworkError.Silence)]
    [InlineData(NetworkError.Twice)]
    [InlineData(NetworkError.Late)]
    public void AChestFromTheServerIsPaidAndReceivedOnce(NetworkError? fault)
    {
        Begin();
        player.AddGold(100);
        if (fault is { } planned)
            network.Next("save", planned);
        // The player has 1000 + 100 gold, pays 100 and gets 7, which makes 1007. A chest that is
        // paid but never received would leave 1000, one received twice 1014, and one that is free
        // 1107.
        var order = ExchangeOrder.Place(new ChestOperation(
            ExchangeOperation.GetTimestamp(), ChestType.Free, new(GameCurrency.Gold, 100), 0, -1, [new ChestResultGold(7)]));
        Finish(order);
        Assert.True(order.isPaid);
        Restart();
        Save();
        Run(2);
        Assert.Equal(1007, player.gold);
        // The order must be settled for good: neither a new server with the same database nor
        // another start of the game may carry it out again.
        RestartServer();
        Restart();
        player.Save(true);
        Save();
        Assert.Equal(1007, player.gold);
    }

    [Theory]
    [InlineData(null)]
    [InlineData(NetworkError.LoseReply)]
    [InlineData(NetworkError.Twice)]
    public void RecruitsComeOnceWithANewLevel(NetworkError? fault)
    {
        Begin();
        var peasants = player.GetAvaliableUnit("Peasant")!.amount;
        player.level = 6;
        player.Save(true);
        if (fault is { } planned)
            network.Next("save", planned);
        Save();
        // After a lost reply the game doesn't know that the server has seen level 6, and reports
        // it once more. That must not bring the recruits a second time.
        player.Save(true);
        Save();
        for (var visit = 0; visit < 3; visit++)
        {
            player.CheckParcels(true);
            RunSeconds(2);
            foreach (var popup in EngineObject.FindObjectsOfType<Popup>())
                popup.Close();
            RunSeconds(20);
        }
        // Four levels with recruits, and three gifts.
        Assert.Equal((22, 4), (player.GetAvaliableUnit("Peasant")!.amount - peasants, player._parcelsConsumed.Count));
        Assert.Equal(0, server!.Db.Number("select count(*) from parcel where taken is null"));
    }

    /// <summary>The game can be loaded from the server as long as the account's token can be read.</summary>
    [Fact]
    public void AGameWhoseFilesAreDamagedComesBackFromTheServer()
    {
        Begin();
        player.AddGold(500);
        player.Save(true);
        Assert.Equal(SaveManagerSaveResultStatus.OK, Save().Status);
        // The pattern also matches files with something after the ending, so no intact copy of the
        // full save is left on disk. The other files stay, as the token is needed to sign in.
        foreach (var file in Directory.GetFiles(App.saveFolder, "*-Full.dat*"))
            File.WriteAllText(file, "damage");
        Kill();
        Scenes.Load("loader");
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == "lobby" && player.isOnline));
        Assert.Equal(1500, player.gold);
        Assert.NotEmpty(Directory.GetFiles(App.saveFolder, "*.damaged*"));
    }

    /// <summary>Then the file is older than the server's copy. It must neither go on nor seem to be from another device.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AGameGoesOnAfterTheDiskHasRefusedItsLastSave(bool isLogged)
    {
        Begin();
        // Otherwise the daily refresh would save the player.
        player.unitRefill._updateOnUtc = Clock.utcNow.AddDays(1);
        player.Save(true);
        Save();
        // A folder now has the name of the save file with ".new" added, so no file can be written
        // there. The folder inside it keeps it from being empty, and Parent is the outer one,
        // which is deleted later.
        var obstacle = Directory.CreateDirectory(Directory.GetFiles(App.saveFolder, "*-Full.dat").Single() + ".new/in the way").Parent!;
        player.AddGold(500);
        if (isLogged)
            player.LogAction("test", null);
        player.Save(true);
        // The save counts as successful because the server has accepted it, although the disk
        // still holds the game with 1000 gold.
        Assert.Equal(SaveManagerSaveResultStatus.OK, Save().Status);
        Kill();
        obstacle.Delete(recursive: true);
        Scenes.Load("loader");
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == "lobby" && player.isOnline));
        Assert.Equal(1500, player.gold);
        player.Save(true);
        Assert.Equal(SaveManagerSaveResultStatus.OK, Save().Status);
        Assert.Null(EngineObject.FindObjectOfType<AlertPopup>());
    }

    /// <summary>Saves of earlier versions don't name the installation that wrote them.</summary>
    [Fact]
    public void WhatWasPlayedSinceALostReplyIsKeptAfterAnUpdate()
    {
        Begin();
        // The server stores this save, but the game sees it as offline and can't tell whether it
        // arrived.
        network.Next("save", NetworkError.LoseReply);
        player.LogAction("test", null);
        player.Save(true);
        Assert.Equal(SaveManagerSaveResultStatus.Offline, Save().Status);
        var sent = ReadStoredSave();
        Forget(sent);
        // The save goes back into the database without its number and its installation, so the
        // server holds 1000 gold in the older form.
        server!.Run("A save", () => SaveDocument.Store(new Call(server!, new Form(), Account.Find(server!, player.userId)!, ""), sent, extra: null));
        Clock.Skip(TimeSpan.FromMinutes(1));
        player.AddGold(500);
        // This save stays on the disk, so the 500 gold are unknown to the server. The game must
        // recognise its file as the continuation, or it would end with 1000.
        SaveManager.Save(player, isLocalSave: true);
        Kill();
        var name = Path.GetFileNameWithoutExtension(Directory.GetFiles(App.saveFolder, "*-Full.dat").Single());
        var storage = new FileStorage(App.saveFolder);
        var file = JValue.ReadJson(storage.Read(name).Data!).Object()!;
        Forget(file.Object("save")!);
        file.Remove("serverCopy");
        storage.Write(name, static (value, writer) => JValue.WriteJson(value, writer), file);

        Scenes.Load("loader");
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == "main" && player.isOnline));
        Assert.Equal(1500, player.gold);
        Assert.Null(EngineObject.FindObjectOfType<AlertPopup>());

        static void Forget(JObject document)
        {
            document.Object("variables")!.Remove("saveNumber");
            document.Object("variables")!.Remove("savedBy");
        }
    }

    /// <summary>The save on the server is newer than the one on disk, and must not be overwritten.</summary>
    [Fact]
    public void AnOlderSaveDoesNotReplaceTheServersGame()
    {
        Begin();
        player.LogAction("first", null);
        Save();
        // The bytes are kept in memory while the game goes on to 1500 gold. Writing them back
        // later puts the disk one save behind the server.
        var older = Directory.GetFiles(App.saveFolder, "*-Full.dat").ToDictionary(file => file, File.ReadAllBytes);
        player.AddGold(500);
        player.LogAction("second", null);
        Save();
        foreach (var (file, bytes) in older)
            File.WriteAllBytes(file, bytes);
        Restart();
        player.Save(true);
        // The server refuses the save that continues from the older file, and its copy keeps the
        // 1500 gold.
        Assert.Equal(SaveManagerSaveResultStatus.NotAuthenticated, Save().Status);
        var request = Remote.Authenticate(null);
        Finish(request);
        Assert.Equal(1500, request.result.Object("data").Int("gold"));
    }

    /// <summary>Somebody else at the same address has sent far too many requests for the configuration.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AGameStartsWithoutTheConfigurationIfTheServerRefusesIt(bool hasSaveHere)
    {
        Begin();
        player.AddGold(5);
        player.Save(important: true);
        Save();
        SaveManager.Save(player, isLocalSave: true);
        // Without a save on this device, the game has to come from the server, and the missing
        // configuration must not prevent that either.
        if (!hasSaveHere)
            SaveManager.Delete(player);
        Kill();
        network.Clear();
        var answer = network.answer!;
        network.answer = (path, type, body) => path == "/config"
            ? (200, "application/json", """{"error": {"code": "too_often"}}"""u8.ToArray())
            : answer(path, type, body);
        Startup.OpenFirstScene();
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current is "main" or "lobby" && player.isOnline));
        Scenes.Load("main");
        Assert.True(HeadlessHost.RunUntil(() => CityScreen.current is { isIdleEffective: true }));
        player.AddGold(5);
        player.Save(important: true);
        // Nothing waits for the save here: the city has to send it by itself within this time. The
        // server then has 1000 + 5 + 5 gold.
        RunSeconds(30);
        Assert.Equal(1010, ReadStoredSave().Int("gold"));
        // A start without a configuration would be repeated after each save.
        Assert.Single(network.arrived, "config");
    }

    [Fact]
    public void TheGameGoesOnWithoutTheServerAndCatchesUp()
    {
        Begin();
        StopServer();
        player.AddGold(5);
        player.Save(true);
        Assert.Equal(SaveManagerSaveResultStatus.Offline, Save().Status);
        // The server is still stopped at this point, so the game goes on from the disk. The next
        // save, after the server's return, brings it the 5 gold that it missed.
        Restart();
        RestartServer();
        Assert.Equal(SaveManagerSaveResultStatus.OK, Save().Status);
        var request = Remote.Authenticate(null);
        Finish(request);
        Assert.Equal(1005, request.result.Object("data").Int("gold"));
    }
}
