/*
 * Checks dungeons on map nodes: how long their enemies stay, how results change the difficulty,
 * when they are open, and the variant that is tied to a faction. Dungeon enters the event on node
 * "b", and EnemiesAtTheGate reads the army from the battle popup. Time is moved with Clock.Skip,
 * and results come in through Report and HandOver, as in a real round trip.
 */
namespace Hexbanner.Tests;

public class DungeonEventTests : NodeEventTest
{
    // From level 27 on it is only open from Friday to Monday. Tests start on a Monday.
    private DungeonEvent Dungeon(string id = "6_4_1_dungeon") =>
        Enter<DungeonEvent>(it =>
        {
            it.campaignId = "c6";
            it.dungeonId = id;
            it.arena = "arena_deck";
            it.isPassable = true;
        });

    /// <summary>
    /// Closes the popup and lets the hero walk back after reading the army, so that the node can be
    /// tapped again later in the same test.
    /// </summary>
    private string EnemiesAtTheGate()
    {
        Tap("b");
        var popup = Popup<BattleStartPopup>();
        var army = CampaignBattleTests.Enemies(popup.battleConfig);
        popup.closeButton.DoTap();
        RunSeconds(1);
        Arrive();
        return army;
    }

    [Fact]
    public void ADungeonKeepsItsEnemiesForFifteenMinutes()
    {
        Dungeon();
        var army = EnemiesAtTheGate();
        Clock.Skip(TimeSpan.FromMinutes(14));
        Assert.Equal(army, ComeBack());
        // Together with the first skip this makes 30 minutes, well past the limit of 15.
        Clock.Skip(TimeSpan.FromMinutes(16));
        Assert.NotEqual(army, ComeBack());

        string ComeBack()
        {
            // The game is saved and restarted before the second look, so the same army can only
            // come from the saved state.
            Save(isLocalSave: true);
            Restart();
            player.isOnline = true;
            Dungeon();
            return EnemiesAtTheGate();
        }
    }

    // A defeat counts after three rounds.
    [Theory]
    [InlineData(true, 1, 13)]
    [InlineData(false, 2, 12)]
    [InlineData(false, 3, 2)]
    public void VictoriesRaiseAndDefeatsLowerTheDungeonDifficulty(bool win, int rounds, int counted)
    {
        // Starts at 12 victories. A win gives 13, a defeat after two rounds changes nothing, and
        // one after three rounds takes off 10 and leaves 2.
        player.worldMapData = (JObject)JValue.FromJson("""{"nodes":{"b":{"events":{"Event":{"countWin":12}}}}}""")!;
        var dungeon = Dungeon();
        // The number of rounds reaches the event through this notification, so it has to come
        // before the result is handed over.
        WorldMap.NotifyEvent("b", "Event", new JObject { ["countRound"] = rounds, ["win"] = win });
        Report(win, """{"id":5}""");
        HandOver();
        Assert.Equal((counted, counted), (dungeon.dungeonData!.countWin, eventRecord.Int("countWin", 12)));
        // The hour of cooldown and the notification follow both outcomes, but only a victory marks
        // the dungeon as cleared.
        Assert.Equal((60, true, win), (
            Math.Round((dungeon.unlockTimeUtc - Clock.utcNow).TotalMinutes), eventRecord.Bool("notifyDungeon"), eventRecord.Bool("cleared")));
    }

    [Fact]
    public void AnAutoBattleStartsNoCooldownAndChangesTheEnemies()
    {
        var dungeon = Dungeon();
        var army = EnemiesAtTheGate();
        Report(true, """{"auto":true}""");
        HandOver();
        Assert.Equal((true, true), (dungeon.isUnlocked, eventRecord.Bool("cleared")));
        // No time was skipped, so it is the auto battle that replaces the army, not the 15
        // minutes.
        Assert.NotEqual(army, EnemiesAtTheGate());
    }

    [Theory]
    [InlineData(26, 2, true)]
    [InlineData(27, 0, true)]
    [InlineData(27, 2, false)]
    public void SomeDungeonsAreOnlyOpenOnCertainWeekdays(int level, int days, bool isOpen)
    {
        // Two days after Monday is Wednesday, when the dungeon is closed from level 27 on but
        // still open at level 26.
        Clock.Skip(TimeSpan.FromDays(days));
        player.level = level;
        var dungeon = Dungeon();
        Assert.Equal(isOpen ? "spot_battle" : "spot_active", dungeon.GetSpotSprite());
        Assert.Equal(isOpen, dungeon.DescribeClosure() is null);
        Tap("b");
        if (isOpen)
        {
            Popup<BattleStartPopup>();
            return;
        }
        var alert = Popup<AlertPopup>();
        Assert.Contains("Sunday, Monday, Friday and Saturday", alert.message);
        alert.Close();
        RunSeconds(1);
        Arrive();
        Assert.Equal("a", heroNode);
    }

    [Fact]
    public void AnUnknownDungeonIsShownAsClosed()
    {
        // Level 30 on a Monday is within the opening days, so the closure comes from the unknown
        // id and not from the weekday.
        player.level = 30;
        Dungeon("nowhere");
        Tap("b");
        Assert.Equal(Localization.GetMessage("DungeonEvent.Closed"), Popup<AlertPopup>().message);
    }

    [Fact]
    public void AFactionDungeonKeepsItsFactionForALimitedTime()
    {
        var dungeon = Enter<FactionDungeonEvent>(it =>
        {
            it.campaignId = "c4";
            it.dungeonId = "4_10_1_dungeon";
            it.arena = "arena_8";
        });
        Tap("b");
        var popup = Popup<FactionDungeonBattleStartPopup>();
        var (first, until) = (dungeon.currentFaction, dungeon.endTime);
        // The faction is written to the record as soon as the popup is open, together with a limit
        // of 15 minutes.
        Assert.Equal((first.ToString(), 15), (eventRecord.Object("eventData").String("currentFaction"), Math.Round((until - Clock.utcNow).TotalMinutes)));
        // The current squad doesn't suit the faction, so an alert appears instead of the battle.
        popup.startButton.DoTap();
        Assert.Equal(Localization.GetMessage("FactionDungeonBattleStartPopup.BadSquad"), Popup<AlertPopup>().message);
        // Called directly because the button is held up by the squad check. Starting a battle
        // moves the end time further on.
        popup.onBeforeStartBattle!();
        Assert.True(dungeon.endTime > until);
    }
}
