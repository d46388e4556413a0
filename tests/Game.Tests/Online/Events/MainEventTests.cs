/*
 * Plays the main events through their popups, from the first battle to the stage's chest. BeginAt
 * comes first: it gives the player an army and moves the clock to an event of the wanted kind.
 * Open shows the event, Fight wins a battle by killing the enemies directly, Rest removes the
 * waiting time and TakeChest collects the reward. Some tests report kills instead of fighting,
 * because only the chest matters to them.
 */
using Hexbanner.Workbench;

namespace Hexbanner.Tests;

/// <summary>Each kind of main event with the real server, for a player without human opponents.</summary>
public sealed class MainEventTests : LiveOnlineTest
{
    // Indexes in the calendar of events.json.
    private const int Hunt = 0, Points = 1, TeamFight = 3, Patrol = 5;

    public MainEventTests() => new GameObject("camera").AddComponent<Camera>();

    /// <summary>
    /// The calendar repeats after seven events, and ids start at 1, so Hunt (0) matches ids 1, 8
    /// and 15, and Patrol (5) matches 6 and 13. An event lasts four days, so steps of one day can't
    /// jump over it. At least one day passes even if the wanted event is already running.
    /// </summary>
    private void BeginAt(int entry)
    {
        Begin();
        player.level = 20;
        foreach (var kind in (string[])["Footman", "Archer", "Peasant", "Healer", "Monk"])
        {
            player.AddUnits(CreatureMetadata.Find(kind), 400);
            player.AddUnitToSquad(CreatureMetadata.Find(kind)!);
        }
        // Skips to the first day of the next event of this kind.
        do
            Clock.Skip(TimeSpan.FromDays(1));
        while ((Server.Calendar.Find(Clock.utcNow, everyDays: 4).Id - 1) % 7 != entry);
        player.Save(true);
        Save();
    }

    private EventMainPopup Open()
    {
        Popup.Spawn(Popup.Prototype<EventMainPopup>());
        return Shown<EventMainPopup>();
    }

    /// <summary>Starts a battle with the current squad and wins it.</summary>
    private void Fight()
    {
        Click(Shown<EventBattleStartPopup>()._buttonStartBattle);
        // The enemies may die only after the first round has begun, when the scene and its armies
        // exist.
        Until(() => BattleScene.current is { currentRound: > 0, isOver: false });
        var scene = BattleScene.current;
        // The loop runs over a copy, so deaths may change the army meanwhile.
        foreach (var enemy in scene.cpuPlayer!.totalArmy.ToList())
            enemy.Die(null, null, null, null, ActionDamageFlags.None);
        scene.StartCoroutine(scene.Win(scene.userPlayer, BattleWinMode.Normal));
        // The end popup shows that the victory has been handled, so the save after it includes the
        // result.
        Shown<BattleEndPopup>();
        Save();
    }

    /// <summary>Skips the cooldown of factions.</summary>
    private static void Rest()
    {
        player.teamFightBattleTimer = 0;
        player.teamFightCancelTimer = 0;
        Clock.Skip(TimeSpan.FromHours(8));
    }

    /// <summary>Opens all slots of the stage's chest and takes the rewards.</summary>
    private void TakeChest(EventMainPopup popup)
    {
        Click(popup._currentRewardButton);
        var chest = Shown<EventMainRewardPopup>();
        OpenSlots(chest);
        // Read after the slots are opened and before the click that pays, so the difference is
        // just the payout. A chest without diamonds must leave the balance as it is.
        var diamonds = player.diamonds;
        Click(chest.button);
        Until(() => chest == null);
        // The popup is destroyed by now, but its results are an ordinary field and can still be
        // read.
        Assert.True(chest.results.OfType<ChestResultDiamonds>().Sum(result => result.amount) == player.diamonds - diamonds);
    }

    private void OpenSlots(EventMainRewardPopup chest)
    {
        foreach (var slot in chest.slots.gameObject.GetComponentsInChildren<QvSpriteButton>().ToList())
            Click(slot);
        // The button fades in after the last slot, and callers click it next.
        Until(() => chest.buttonOpacity.opacity == 1);
    }

    [Fact]
    public void TheNextStageBeginsAfterTheReward()
    {
        BeginAt(Hunt);
        var popup = Open();
        Assert.False(popup._currentRewardButton.IsEnabled);
        popup.Close();
        // Reports five kills at once, enough to complete the first stage without a battle.
        player.ReportMainEvent(["Bandit", "Wulf", "Peon", "Bandit", "Wulf"], 0, [], null, 0, null, 60);
        Save();
        TakeChest(Open());
        Assert.Contains("2", Open().stageStatus.text);
    }

    [Fact]
    public void TheMapNamesWantedCreaturesBeforeThePlayerHasOpenedTheEvent()
    {
        BeginAt(Hunt);
        // The ids are set in the callback of AddComponent, and no event popup is opened, so the
        // names can't come from one.
        var dungeon = new GameObject("Event").AddComponent<DungeonEvent>(it => (it.campaignId, it.dungeonId) = ("c1", "1_10_2_dungeon"));
        Assert.Contains(CreatureMetadata.Find("Bandit")!.title, dungeon.DescribeWanted(), StringComparison.Ordinal);
        // The next event wants no creatures.
        Clock.Skip(TimeSpan.FromDays(4));
        Assert.Null(dungeon.DescribeWanted());
    }

    /// <summary>
    /// In the first case the diamonds are 20 + 2 × 10 = 40, and 10 percent of 1234 gold is 123.4,
    /// which is expected as 120. In the second, 103 is the base 100 plus 1 for each of three
    /// levels, so the gold is 2 × 20 × 103 = 4120. The third has no terms for gold and therefore no
    /// gold price.
    /// </summary>
    [Theory]
    [InlineData("""{"diamondsBase": 20, "diamondsStep": 10, "attempts": 2, "goldMinPercent": 10}""", 40, 120)]
    [InlineData("""{"diamondsBase": 10, "diamondsStep": 5, "attempts": 2, "rerollIncType": 1, "goldCoeff": 2}""", 100, 2 * 20 * 103)]
    [InlineData("""{"diamondsBase": 10, "diamondsStep": 5, "attempts": 0, "rerollIncType": 1}""", 10, null)]
    public void RerollPricesFollowTheirFormula(string terms, int diamonds, int? gold)
    {
        player.gold = 1234;
        player.level = 3;
        player.cache.buyingGoldDirectlyBase = 100;
        player.cache.buyingGoldDirectlyStep = 1;
        var json = (JObject)JValue.FromJson(terms)!;
        Assert.Equal((diamonds, gold), (EventMainRewardPopup.GetDiamondPrice(json).value, EventMainRewardPopup.GetGoldPrice(json, player)?.value));
    }

    /// <summary>The server has drawn new contents, so the player must not take the old ones.</summary>
    [Fact]
    public void ARerollWhoseConfirmationIsLostClosesTheChest()
    {
        BeginAt(Hunt);
        player.diamonds = 1000;
        player.ReportMainEvent(["Bandit", "Wulf", "Peon", "Bandit", "Wulf"], 0, [], null, 0, null, 60);
        Save();
        Click(Open()._currentRewardButton);
        var chest = Shown<EventMainRewardPopup>();
        OpenSlots(chest);
        // Set only after the slots are open, so that the lost reply hits the save of the reroll
        // and not an earlier one.
        network.Next("save", NetworkError.LoseReply);
        Click(chest._buttonDiamonds);
        Until(() => chest == null);
        // The balance has changed although the game never saw the confirmation.
        Assert.NotEqual(1000, player.diamonds);
    }

    [Fact]
    public void AnUnavailableEventIsMarkedAsSeen()
    {
        BeginAt(Hunt);
        StopServer();
        Popup.Spawn(Popup.Prototype<EventMainPopup>());
        Assert.Equal(Localization.GetMessage("EventMainPopup.Unavailable"), Shown<AlertPopup>().message);
        Until(() => EngineObject.FindObjectOfType<EventMainPopup>() == null);
        // The event counts as watched even though its popup could only show an alert.
        Assert.Equal(player.cache.eventmainId, player.watchedEventmainId);
    }

    [Fact]
    public void TheNextEventIsLoadedWhenAnOpenEventEnds()
    {
        BeginAt(Hunt);
        // This is 83 hours and 59 minutes, which leaves the event about to end, so the title
        // changes while the popup stays open.
        Clock.Skip(TimeSpan.FromDays(4) - TimeSpan.FromHours(12) - TimeSpan.FromMinutes(1));
        var popup = Open();
        Assert.Equal(Localization.GetMessage("Common.EventCaption1"), popup.window.title.text);
        Until(() => popup.window.title.text == Localization.GetMessage("Common.EventCaption2"));
    }

    [Theory]
    [InlineData(Points)]
    [InlineData(TeamFight)]
    public void BattlesAgainstAiPlayersUnlockTheChest(int entry)
    {
        BeginAt(entry);
        var popup = Open();
        // Stops at the first battle that unlocks the chest. The limit keeps a chest that stays
        // locked from looping forever: twelve rests of eight hours already make 96 hours, the
        // length of an event.
        for (var battle = 0; battle < 12 && !popup._currentRewardButton.IsEnabled; battle++)
        {
            Click(popup._currentStageButton);
            Fight();
            Rest();
            popup = Open();
        }
        TakeChest(popup);
    }

    [Fact]
    public void APatrolWithAiPlayersOfTheClanUnlocksTheChest()
    {
        BeginAt(Patrol);
        Finish(Remote.CreateClan("Night Larks"));
        // AI players join a new clan gradually.
        Clock.Skip(TimeSpan.FromHours(6));
        // Loads the clan again, so that the game knows the members who have joined since its
        // creation.
        Finish(Remote.GetClan(0, 0));
        var popup = Open();
        Click(popup._currentStageButton);
        Prompts.Answer(yes: true);
        Shown<AlertPopup>().Close();
        // The first rivals join the team.
        Clock.Skip(TimeSpan.FromMinutes(1));
        RunSeconds(3);
        Click(popup._currentStageButton);
        var team = Shown<EventAssembleTeamPopup>();
        Click(team._buttonApply);
        Prompts.Answer(yes: true);
        // The team popup must be gone before the event is closed and opened again for the battles.
        Until(() => team == null);
        popup.Close();
        Until(() => popup == null);
        for (var battle = 0; battle < 4; battle++)
        {
            popup = Open();
            Click(popup._currentStageButton);
            Click(Shown<EventPatrolTeamPopup>()._buttonApply);
            Fight();
            Rest();
        }
        TakeChest(Open());
        // After this chest there is no further stage to start.
        Assert.False(Open()._currentStageButton.IsEnabled);
    }
}
