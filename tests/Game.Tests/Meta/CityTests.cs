/*
 * Runs the city screen without a window, against a server whose replies the tests write. A typical
 * test prepares the player and calls Answer, then Enter loads the main scene and waits until the
 * city takes taps, and after that the test taps, lets time pass and reads icons, popups or the
 * player's state. Replies that the city needs while it opens must be set before Enter.
 * GameConfig.isConfigured is static, so the constructor sets it and Dispose clears it.
 */
namespace Hexbanner.Tests;

public class CityTests : SessionTest
{
    public CityTests() => GameConfig.isConfigured = true;

    public override void Dispose()
    {
        GameConfig.isConfigured = false;
        base.Dispose();
    }

    private static CityScreen city => CityScreen.current!;

    /// <summary>
    /// Levels[level - 1].XP is the experience at which a level begins, so level 9 reads Levels[8].
    /// Level, experience and highest level are set together, or the city would see a level-up that
    /// is due. With knowsAll the flags of the tutorial steps are set, so that none of them holds up
    /// the entry.
    /// </summary>
    private static void Enter(int level = 1, bool knowsAll = true)
    {
        player.level = level;
        player.xp = Tables.Levels[level - 1].XP;
        player.reachedMaxLevel = level;
        foreach (var flag in knowsAll ? CityScreen.stepFlags : [])
            player.variables[flag] = true;
        Scenes.Load("main");
        Assert.True(HeadlessHost.RunUntil(IsEntered, 600));
        RunSeconds(1);
    }

    /// <summary>
    /// An existing screen isn't enough: its buttons react only once they have a Tap handler.
    /// </summary>
    private static bool IsEntered() => CityScreen.current is { adventuresButton.Tap: not null };

    /// <summary>
    /// Single throws unless exactly one popup of this type is open, so a bare call works as an
    /// assertion too.
    /// </summary>
    private static T Top<T>() where T : Popup => EngineObject.FindObjectsOfType<T>().Single();

    /// <summary>
    /// The name is looked up in the mark's own bundle and the animations are compared. A hidden
    /// mark or an unknown name gives false.
    /// </summary>
    private static bool Shows(QvSprite mark, string sprite) =>
        mark.opacity == 1 && mark.spriteBundle!.FindAnimation(sprite, out var wanted) && mark.currentAnimation == wanted;

    /// <summary>Makes the server answer these actions, pings and saves. Other requests fail.</summary>
    private void Answer(params (string action, string result)[] results) => answer = (action, _, call) =>
    {
        // Without a match Array.Find returns an empty tuple, whose result is null, and the
        // fallback applies. A listed action comes first, so a test can also give its own reply to
        // "save".
        var known = Array.Find(results, entry => entry.action == action).result ?? (action is "checkPing" or "save" ? "{}" : null);
        if (known is null)
            call.Fail(new RemoteError("unknown_action"));
        else
            call.Answer(new JObject { ["result"] = JValue.FromJson(known) });
    };

    /// <summary>
    /// The first seven rows test the last level at which a building is still locked: armyButton at
    /// level 2 names level 3.
    /// </summary>
    [Theory]
    [InlineData("armyButton", 2, "CityScreen.UnitRefill", 3)]
    [InlineData("heroButton", 3, "CityScreen.CraftOpen", 4)]
    [InlineData("duelsButton", 5, "CityScreen.Duels", 6)]
    [InlineData("stoneArenaButton", 13, "Duels2Popup.ArenaWillOpens", 14)]
    [InlineData("stoneCoopButton", 6, "OnlineArenaPopup.HuntMode", 7)]
    [InlineData("tavernStoneButton", 4, "CityScreen.ThroughAdventure", 5)]
    [InlineData("clansStoneButton", 6, "CityScreen.ThroughAdventure", 7)]
    [InlineData("tasksButton", 7, "CityScreen.EventNote", 0)]
    public void LockedBuildingsTellWhichLevelUnlocksThem(string button, int level, string text, int opens)
    {
        Enter(level);
        // The rows name fields of CityScreen, so renaming one breaks this test only when it runs.
        var building = (QvButtonBase)typeof(CityScreen).GetField(button)!.GetValue(city)!;
        // A locked building has to stay enabled, because its tap shows the message.
        Assert.True(building.IsEnabled);
        building.DoTap();
        PopupTest.CloseAlert(Localization.GetMessageFormat(text, opens));
    }

    /// <summary>The city saves when the player comes home, and its controls are locked until the server has answered.</summary>
    [Theory]
    [InlineData(0.5f, true)]
    [InlineData(2, false)]
    public void ABuildingTappedDuringAShortSaveOpensAfterIt(float saveSeconds, bool opens)
    {
        Answer();
        Enter(3);
        PendingCall? save = null;
        // Replaces the plain answers after the city is open. The call is kept unanswered, so the
        // test decides when the save ends.
        answer = (action, _, call) =>
        {
            if (action == "save")
                save = call;
        };
        player.Save(true);
        Run(3);
        Assert.True(city.controlsLocked);
        // The tap goes through the input feed at the button's place on the screen, as DoTap would
        // bypass the handling of touches.
        var market = QvGraphicsCore.FindCameraFor(city.armyButton.gameObject)!.WorldToScreen(city.armyButton.transform.position);
        InputFeed.TouchDown(1, market);
        Run(3);
        InputFeed.TouchUp(1, market);
        // After 0.5 seconds the tap is still remembered and opens the shop when the reply comes.
        // After 2 seconds it has lapsed.
        RunSeconds(saveSeconds);
        Assert.Null(EngineObject.FindObjectOfType<Shop2Popup>());
        save!.Answer(new JObject { ["result"] = new JObject() });
        RunSeconds(2);
        Assert.Equal(opens, EngineObject.FindObjectOfType<Shop2Popup>() != null);
    }

    [Fact]
    public void StatusIconsShowOpenPvpModesAndWaitingChests()
    {
        // All chests of an earlier arena.
        player.chestToCollect = 2;
        // The prestige of 250 reaches both stages, so the arena has a chest. The hunt has no
        // attempts left and 60 seconds to wait, hence the clock.
        Answer(
            ("getOnlineArena", """{"extra": {"Id": "7", "Prestige": "250"}, "data": {"stages": [{"neededPrestige": 100}, {"neededPrestige": 250}]}}"""),
            ("getOnlineHunt", """{"data": {"hasAttempts": false, "huntAttemptTimer": 60, "chestAvailable": true, "allCollect": false}}"""),
            ("getBattlepassAvailable", """{"secondsLeft": 93700, "hasReward": true}"""));
        Enter(50);
        Assert.True(Shows(city.stoneArenaStatus, "magic_ball") && Shows(city.stoneHuntStatus2, "clock_cityscreen"));
        Assert.True(city.chestArenaEffect.activeSelf && city.chestHuntEffect.activeSelf && city.battlepassEffect.activeSelf);
        Assert.Equal(1, city.battlepassIndicator.opacity);
        Assert.Equal(1, city.duelIndicator.opacity);
        // 93700 seconds are one day (86400) and 7300 seconds, which is two full hours. The rest is
        // not shown.
        Assert.Equal("1d 2h", city.battlepassTimer.label.text);
        // The events are fired by hand, without opening chests, to show that the open city follows
        // them.
        player.onArenaChestConsume.Fire("");
        player.onHuntChestConsume.Fire("paw_gold");
        Assert.Equal((0, 1), (city.duelIndicator.opacity, city.stoneArenaStatus2.opacity));
    }

    /// <summary>
    /// Each row is broken in another way: "extra" is missing, the prestige is no number, or "extra"
    /// is no object.
    /// </summary>
    [Theory]
    [InlineData("""{"data": {"stages": []}}""")]
    [InlineData("""{"extra": {"Prestige": "much"}, "data": {}}""")]
    [InlineData("""{"extra": 3}""")]
    public void AnUnreadableReplyLocksItsPvpMode(string arena)
    {
        // The hunt's reply lacks its data as well, so both modes must end up locked.
        Answer(("getOnlineArena", arena), ("getOnlineHunt", "{}"));
        Enter(50);
        Assert.False(player.arenaAvailable);
        Assert.True(Shows(city.stoneArenaStatus, "lock_cityscreen") && Shows(city.stoneHuntStatus2, "lock_cityscreen"));
    }

    [Fact]
    public void TheSignForNewsOfTheClanGoesWhenTheyAreRead()
    {
        // The last message read is 5 and the newest is 7, so there is news. Setting the first to 7
        // below leaves none.
        player.cache.clans.ReadJson((JObject)JValue.FromJson("""{"id": 3, "role": 2, "lastIdMessages": 5, "maxIdMessages": 7}""")!, false);
        player.chestClan.CreateClan();
        Enter(30);
        Assert.Equal(1, city.clanIndicator.opacity);
        player.cache.clans.lastIdMessages = 7;
        // The city looks again when this event fires, so the number has to be changed before.
        ClansPopupChat.s_onReadMessages.Fire(player);
        Assert.Equal(0, city.clanIndicator.opacity);
    }

    [Fact]
    public void NewHeroesAreAnnouncedOneAtATime()
    {
        // Enter can't be used here: it sets the flags of the announcements and waits for a city
        // that takes taps, while a popup has to come first.
        player.level = Tables.GetFaction(CreatureFaction.Academy).MinLevel;
        player.AddFaction(CreatureFaction.Rogues, forceAvailable: true);
        foreach (var flag in (string[])["tutorial3", "tutorial4", "tutorial5", "initializeTask"])
            player.variables[flag] = true;
        player.xp = Tables.Levels[player.level - 1].XP;
        Scenes.Load("main");
        Assert.True(HeadlessHost.RunUntil(() => PopupBase.popupsCount == 1, 600));
        RunSeconds(1);
        // The popup breaks its text into lines, and the wanted word must be found wherever the
        // breaks are.
        Assert.Contains("scholar", Top<RewardPopup>().text.text!.ReplaceLineEndings(" "));
        // Only the announcement on the screen may count as given. Were the other flag set now, its
        // heroes would never be announced.
        Assert.True(player.variables.Bool("tutorial6") && !player.variables.Bool("tutorial_orcs"));
        Top<RewardPopup>().Close();
        Assert.True(HeadlessHost.RunUntil(IsEntered, 600));
    }

    [Fact]
    public void ClosingAChestAnnouncesANewLevelOnce()
    {
        Enter(9);
        // This is enough for level 11, which begins at Levels[10]. Still, the result must be level
        // 10 with one popup: two calls come at once and the third while the announcement is open.
        player.AddXP(Tables.Levels[10].XP);
        city.WaitForLevelUp();
        city.WaitForLevelUp();
        RunSeconds(1);
        city.WaitForLevelUp();
        RunSeconds(1);
        Assert.Equal((10, 1), (player.level, EngineObject.FindObjectsOfType<LevelUpPopup>().Count));
    }

    /// <summary>The announcement raises the level. In a scene that is being left, nobody would read it.</summary>
    [Fact]
    public void ANewLevelIsAnnouncedAfterASignIn()
    {
        // An empty lobby keeps everything but the city from raising the level.
        Scenes.Replace("lobby", () => { });
        Enter(9);
        player.AddXP(Tables.Levels[9].XP - player.xp);
        // The open question holds the announcement back. Its yes closes it and leaves the scene at
        // the same time, which is the moment when the level could be raised unseen.
        var question = PromptPopup.Ask("", () => Loader.LoadLevel("lobby"));
        city.WaitForLevelUp();
        RunSeconds(1);
        Click(question.yesButton);
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == "lobby", 600));
        RunSeconds(2);
        Assert.Equal(9, player.level);
        Scenes.Load("main");
        Assert.True(HeadlessHost.RunUntil(() => player.level == 10, 600));
        RunSeconds(1);
        Assert.NotNull(Top<LevelUpPopup>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AGiftWaitsForTheCityOfItsReceiver(bool isOtherAccount)
    {
        Scenes.Replace("lobby", () => new GameObject("camera").AddComponent<Camera>());
        Enter();
        // This alert keeps the gift waiting until the player is on the way to the lobby.
        var open = AlertPopup.Create("");
        Answer(("getParcels", """{"items": [{"id": 5, "type": 2, "amount": 50, "source": "gift"}]}"""));
        player.CheckParcels(false);
        RunSeconds(2);
        Loader.LoadLevel("lobby");
        open.Close();
        RunSeconds(5);
        // Nothing is open in the lobby, although the alert that held the gift back is gone.
        Assert.Equal(("lobby", 0), (Scenes.current, PopupBase.popupsCount));
        if (isOtherAccount)
            player.cache.userId = "another";
        Scenes.Load("main");
        RunSeconds(5);
        // The same user sees the gift on returning to the city. After a change of the user id it
        // must not appear, since it was fetched for someone else.
        Assert.Equal(isOtherAccount, EngineObject.FindObjectOfType<AlertPopup>() == null);
    }

    /// <summary>The gift is a royal item, or an amulet if the player owns one for every equipment slot.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheStoryRewardIsGivenOnce(bool isRoyal)
    {
        Enter(20);
        // Owning the whole loot of the story leaves no royal item to give, so true is the case
        // that yields the amulet.
        if (isRoyal)
            foreach (var name in player.MainStoryLoot("main"))
                player.AddItem(Item.Find(name), ItemSource.Craft);
        // Counted after the loot above was added, so that the difference is the reward alone.
        var before = player.items.Count;
        player.variables["endStory"] = true;
        player.AddXP(Tables.Levels[20].XP - player.xp);
        city.WaitForLevelUp();
        // Closes what appears, except the level-up, so that the story can go on, and stops as soon
        // as the ring is there.
        Assert.True(HeadlessHost.RunUntil(() =>
        {
            EngineObject.FindObjectsOfType<Popup>().Find(open => open is { isAppeared: true } and not LevelUpPopup)?.Close();
            return player.GetItem(Item.Find("Ring")) is not null;
        }));
        // Two entries are new: the rings, 125 in one entry, and the royal item or amulet.
        Assert.Equal((before + 2, 125), (player.items.Count, player.GetItem(Item.Find("Ring"))!.amount));
        Assert.Equal(isRoyal, player.items.Any(owned => owned.item is ItemAmulet));
        // The flag is set once more although the reward was given. The tutorial must then have no
        // step left, so MoveNext is false at once.
        player.variables["endStory"] = true;
        Assert.False(CityScreen.CheckTutorial()!.MoveNext());
    }

    [Fact]
    public void AnUnreportedDuelDoesNotLockTheBuildingsWhileTheServerIsSilent()
    {
        player.pendingDuel = new PlayerPendingDuel { enemyId = 5, win = true, enemyLossFactor = 1 };
        // Only the report of the duel stays without a reply. Other requests fail at once, so
        // nothing else can hold up the city.
        answer = (action, _, call) =>
        {
            if (action != "endDuel")
                call.Fail(new RemoteError("http_timeout"));
        };
        // Enter is the real check, as its wait fails if the buttons stay locked. The duel remains
        // pending because no reply has confirmed it.
        Enter(12);
        Assert.NotNull(player.pendingDuel);
    }

    [Fact]
    public void TheCityFollowsTheWindowsWidthUntilItIsDragged()
    {
        Enter(24);
        var camera = QvGraphicsCore.FindCameraFor(city.armyButton.gameObject)!;
        // The elements are evaluated from left to right, so the window becomes narrow, wide and
        // narrow again, and the camera must come back to 161.
        Assert.Equal((161, 0, 161), (Resize(1.3f), Resize(16 / 9f), Resize(1.3f)));
        var market = camera.WorldToScreen(city.armyButton.transform.position);
        InputFeed.TouchDown(1, market);
        Run(2);
        InputFeed.TouchMove(1, market + new Vector2(200, 0));
        Run(2);
        InputFeed.TouchUp(1, market + new Vector2(200, 0));
        Run(2);
        // Once dragged, the city keeps the player's position: it doesn't return to 161 at 1.3, nor
        // move at 1.4.
        var dragged = Resize(1.3f);
        Assert.NotEqual(161, dragged);
        Assert.Equal(dragged, Resize(1.4f));

        float Resize(float aspect)
        {
            camera.aspect = aspect;
            Run(2);
            return camera.transform.position.X;
        }
    }

    /// <summary>The bars have a camera of their own, so they don't scroll.</summary>
    [Fact]
    public void DraggingScrollsTheCityAndTapsNoBuilding()
    {
        Enter(24);
        // A 4:3 view is too narrow for the whole city, which leaves room to scroll.
        foreach (var each in Camera.all)
            each.aspect = 4 / 3f;
        Run(2);
        var camera = QvGraphicsCore.FindCameraFor(city.armyButton.gameObject)!;
        // Both places are measured before the drag. The later touch at the old place of the
        // settings button hits it only if the bars stayed where they were.
        var bar = Camera.main!.WorldToScreen(city.topBars.settingsButton.transform.position);
        var market = camera.WorldToScreen(city.armyButton.transform.position);
        InputFeed.TouchDown(1, market);
        Run(2);
        // Ten small moves add up to 100 pixels, like a finger that slides.
        for (var step = 1; step <= 10; step++)
        {
            InputFeed.TouchMove(1, market + new Vector2(step * 10, 0));
            Run(1);
        }
        InputFeed.TouchUp(1, market + new Vector2(100, 0));
        RunSeconds(1);
        // The building must have moved as far as the finger, within one pixel.
        Assert.Equal(market.X + 100, camera.WorldToScreen(city.armyButton.transform.position).X, tolerance: 1);
        Assert.Equal(0, PopupBase.popupsCount);
        InputFeed.TouchDown(1, bar);
        Run(3);
        InputFeed.TouchUp(1, bar);
        RunSeconds(1);
        Top<SettingsPopup>();
    }
}
