/*
 * Checks the life of a battle on a map node: entering it, backing out, losing, winning and being
 * interrupted by a restart. Battle places the event on node "b", with the hero starting at "a" and
 * "c" as the node that a victory opens. Results come in through Report and are passed on with
 * HandOver, or with a refresh of the map. After Restart a test has to go online and create the
 * event again before it can look at the state.
 */
using System.Collections;

namespace Hexbanner.Tests;

public class BattleEventTests : NodeEventTest
{
    /// <summary>
    /// Sets onComplete only when a routine is given, so the other tests finish a battle without any
    /// routine being called.
    /// </summary>
    private BattleEvent Battle(Func<NodeEvent, IEnumerator?>? tell = null, string onFire = "") => Enter<BattleEvent>(it =>
    {
        it.onFire = onFire;
        it.campaignId = "c1";
        it.battleId = "1";
        it.arena = "arena_1";
        it.isBlocking = true;
        it.onComplete = tell is null ? "" : "Tell";
        // Missing entries are skipped.
        it.enableNodes = [null, it.gameObject.transform.parent!.parent!.Find("c")!.gameObject.GetComponent<Node>()];
    }, tell);

    [Fact]
    public void ClicksOnTheMapLeadIntoTheBattle()
    {
        Battle();
        Tap("b");
        var popup = Popup<BattleStartPopup>();
        Assert.Equal(("b", "Event", "arena_1"), (popup.battleConfig.nodeName, popup.battleConfig.eventName, popup.battleConfig.scene));
        popup.startButton.DoTap();
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == "arena_1", 300));
        // The hero's new node is already in the record when the battle scene opens, before there
        // is a result.
        Assert.Equal("b", record.String("heroNode"));
    }

    [Fact]
    public void ClosingTheGameDuringABattleCountsAsOneDefeat()
    {
        // Defeats lock the node only from level 7 on, so below that the lock checked further down
        // wouldn't appear.
        player.level = 7;
        // Otherwise the card of a new creature would open before the first round.
        player.seenUnits.Add("Peon");
        var finished = Count(BattleEvent.onReportBattleFinish);
        Battle();
        Tap("b");
        Popup<BattleStartPopup>().startButton.DoTap();
        Assert.True(HeadlessHost.RunUntil(() => BattleScene.current is { currentRound: 1 }, 5000));
        // The battle is in round 1 and no result has been reported. Creating the event again after
        // the restart is what turns the open battle into a defeat.
        Restart();
        player.isOnline = true;
        var battle = Battle();
        Assert.Equal(("a", false, true, 1), (heroNode, battle.isUnlocked, battle.isEnabled, finished()));
        var unlocked = battle.unlockTimeUtc;
        Save(isLocalSave: true);
        Restart();
        player.isOnline = true;
        // A second restart must neither count the defeat again nor move the end of the cooldown.
        Assert.Equal((unlocked, 1), (Battle().unlockTimeUtc, finished()));
    }

    [Fact]
    public void ClosingTheBattlePopupMovesTheHeroBack()
    {
        Battle();
        Tap("b");
        Popup<BattleStartPopup>().closeButton.DoTap();
        RunSeconds(1);
        Arrive();
        Assert.Equal("a", heroNode);
    }

    [Fact]
    public void TheDialogueBeforeTheBattleIsHeardOnce()
    {
        Battle(onFire: "Tell");
        for (var visit = 0; visit < 2; visit++)
        {
            Tap("b");
            Popup<BattleStartPopup>().closeButton.DoTap();
            RunSeconds(1);
            Arrive();
        }
        // The hero visits the node twice, but the onFire routine is recorded once.
        Assert.Single(calls);
    }

    // From level 7 on, the cooldown ends 20 minutes after the end of the battle.
    [Theory]
    [InlineData(6, 0, 0)]
    [InlineData(7, 0, 20)]
    [InlineData(7, 15, 5)]
    [InlineData(7, 21, 0)]
    public void ADefeatStartsACooldownFromLevelSevenOn(int level, int minutesAgo, int minutes)
    {
        player.level = level;
        var battle = Battle();
        // The cooldown runs from finishedOn, not from the time the report arrives: a battle that
        // ended 15 minutes ago leaves 20 - 15 = 5 minutes.
        Report(false, $$"""{"finishedOn":"{{Clock.utcNow.AddMinutes(-minutesAgo):O}}"}""");
        HandOver();
        // After 21 minutes the unlock time lies in the past, so the negative rest is raised to 0.
        Assert.Equal(minutes, Math.Max(0, Math.Round((battle.unlockTimeUtc - Clock.utcNow).TotalMinutes)));
        Assert.Equal((minutes == 0, true, false), (battle.isUnlocked, battle.isEnabled, this["c"].isEnabled));
    }

    [Fact]
    public void AVictoryEnablesTheNextNodes()
    {
        var finished = Count(BattleEvent.onReportBattleFinish);
        var battle = Battle();
        Report(true);
        HandOver();
        Assert.Equal((false, true, 1), (battle.isEnabled, this["c"].isEnabled, finished()));
        Assert.False(eventRecord.ContainsKey("notifications"));
    }

    // The game is closed during the routine, before or after the reward.
    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 1)]
    public void AnInterruptedRoutineGivesItsRewardExactlyOnce(bool afterGift, int told)
    {
        var finished = Count(BattleEvent.onReportBattleFinish);
        var gold = player.gold;
        Battle(Tell);
        Report(true);
        map.RefreshState();
        // One second falls within a three-second wait in both cases: before the gold if afterGift
        // is false, after it if it is true.
        RunSeconds(1);
        Save(isLocalSave: true);
        Assert.Equal(PlayerLoginResult.OK, Restart());
        player.isOnline = true;
        // The local routine captures this parameter, so after the restart it gives the gold
        // without waiting first.
        afterGift = true;
        var battle = Battle(Tell);
        RunSeconds(5);
        // Interrupted before the gift, the routine is started again and told is 2. Interrupted
        // after it, the routine isn't repeated and told stays 1. The gold rises by 100 either way.
        Assert.Equal((told, gold + 100, false, 1), (calls.Count, player.gold, battle.isEnabled, finished()));

        IEnumerator Tell(NodeEvent fired)
        {
            if (!afterGift)
                yield return new WaitSeconds(3);
            player.AddGold(100);
            // Settles the event right after the gift, with no yield between them, so a save can't
            // catch the gold without the mark that keeps the routine from starting again.
            fired.Settle();
            yield return new WaitSeconds(3);
        }
    }

    [Fact]
    public void ABattleLockedByTheServerCannotBeEntered()
    {
        var battle = Enter<BattleEvent>(it =>
        {
            it.campaignId = "c1";
            it.battleId = "1";
            it.unlockKey = "later";
        });
        Tap("b");
        RunSeconds(1);
        Arrive();
        Assert.Equal(("a", "spot_active"), (heroNode, battle.GetSpotSprite()));
        Assert.Contains("ChatComingSoon", TakeErrors());
    }

    /// <summary>
    /// Returns a function that reads the running count. It has to be set up before the battle is
    /// reported, as earlier calls of the event aren't counted.
    /// </summary>
    private static Func<int> Count(Event<bool> happening)
    {
        var count = 0;
        happening.AddListener(_ => count++);
        return () => count;
    }
}
