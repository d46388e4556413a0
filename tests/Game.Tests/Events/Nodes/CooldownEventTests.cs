/*
 * Checks node events that lock for a while, and what they yield: a fishing pond whose cooldown can
 * be bought off with diamonds, a series of battles, and the random catch. Pond writes an unlock
 * time into the saved map before it enters the event, so the event starts out locked. The tests
 * then tap node "b", deal with the popup and compare diamonds, the saved record and the recorded
 * routine calls.
 */
using System.Collections;

namespace Hexbanner.Tests;

public class CooldownEventTests : NodeEventTest
{
    private FishEvent Pond(int secondsLeft)
    {
        player.worldMapData = new JObject
        {
            ["nodes"] = new JObject
            {
                ["b"] = new JObject { ["events"] = new JObject { ["Event"] = new JObject { ["unlockTime"] = Clock.utcNow.AddSeconds(secondsLeft) } } },
            },
        };
        return Enter<FishEvent>(it => it.onAction = "Tell");
    }

    // One diamond per ten minutes, but at least one.
    [Theory]
    [InlineData(3600, 6)]
    [InlineData(59, 1)]
    public void PayingDiamondsEndsTheCooldown(int seconds, int price)
    {
        player.AddDiamonds(100, "test", "");
        // The extra 5 seconds make up for time that passes before the price is taken. An hour
        // costs 3600 / 600 = 6 diamonds. The balance is read after the 100 were added.
        var (pond, before) = (Pond(seconds + 5), player.diamonds);
        Tap("b");
        Popup<NodeEventCooldownPopup>()._button.DoTap();
        Prompts.Answer(true);
        RunSeconds(1);
        // Payment removes the saved unlock time and goes straight on to the pond's action, so the
        // player needn't tap again.
        Assert.Equal((before - price, true, false, 1), (player.diamonds, pond.isUnlocked, eventRecord.ContainsKey("unlockTime"), calls.Count));
    }

    [Fact]
    public void ACooldownThatEndsDuringTheConfirmationCostsNothing()
    {
        player.AddDiamonds(100, "test", "");
        Pond(8);
        var before = player.diamonds;
        Tap("b");
        Popup<NodeEventCooldownPopup>()._button.DoTap();
        // The cooldown of 8 seconds runs out while the prompt is open. Saying yes then starts the
        // action without a charge.
        RunSeconds(8);
        Prompts.Answer(true);
        RunSeconds(1);
        Assert.Equal((before, 1), (player.diamonds, calls.Count));
    }

    [Fact]
    public void ClosingTheCooldownPopupMovesTheHeroBack()
    {
        var pond = Pond(60);
        Tap("b");
        Popup<NodeEventCooldownPopup>()._closeButton.DoTap();
        RunSeconds(1);
        Arrive();
        Assert.Equal(("a", false, 0), (heroNode, pond.isUnlocked, calls.Count));
    }

    [Fact]
    public void ABattleSeriesContinuesAfterADefeat()
    {
        var battles = new ChallengeTreasure[2];
        Array.Fill(battles, new("WorldMapObjs1", "army_bandit", [new("Wulf", 2), new("", 3), new("Bandit", 0), new("Bandit", 2)]));
        // Prepare runs on configuration and supplies the battles and the cooldown. Tell is to run
        // only when the whole series is won.
        var row = Enter<ChallengeTreasureEvent>(it => (it.onConfigure, it.OnComplete) = ("Prepare", "Tell"), Prepare);
        Report(true);
        Report(false, """{"id":4}""");
        HandOver();
        // Both reports are handled in one go: the victory moves the series to battle 1, the defeat
        // starts the 60 minutes, and the progress is kept.
        Assert.Equal((1, 60, 0), (row.numberBattle, Math.Round((row.unlockTimeUtc - Clock.utcNow).TotalMinutes), calls.Count));
        row.UnlockCooldown();
        Tap("b");
        var popup = Popup<ChallengeTreasureBattleStartPopup>();
        // An entry with an empty name or a count of 0 leaves a gap instead of moving the others
        // up, and the row is filled to seven places.
        Assert.Equal("Wulf:2 - - Bandit:2 - - -", CampaignBattleTests.Enemies(popup.battleConfig));
        popup.Close();
        Report(true);
        HandOver();
        // The second victory completes the series of two, so the event is switched off and Tell is
        // called once.
        Assert.Equal((2, false, 1), (eventRecord.Int("numberBattle"), row.isEnabled, calls.Count));

        IEnumerator? Prepare(NodeEvent fired)
        {
            // Data is set only while there is none, so a repeated call doesn't replace it.
            if (fired is ChallengeTreasureEvent { challengeData: null } treasure)
                (treasure.coolDown, treasure.challengeData) = (TimeSpan.FromMinutes(60), new() { coeffGold = 1.5f, challenge = battles });
            return null;
        }
    }

    [Fact]
    public void TheCatchDependsOnLevelAndWeight()
    {
        var pond = new FishData { items = [new("fish", 1, 0), new("wood", 1, 0), new("iron", 5, 6)], baseGold = 20, goldPerLevel = 5 };
        player.level = 5;
        var caught = Enumerable.Range(0, 200).Select(_ => pond.GeneratePossibleItem(out int _).name).ToList();
        // Iron needs level 6, so at level 5 it can't be caught in spite of its larger weight.
        Assert.Equal(["fish", "wood"], caught.Distinct().Order());
        // Equal weights make 100 of 200 the expected count. The range is about four standard
        // deviations to each side, so a chance failure is very rare.
        Assert.InRange(caught.Count(name => name == "fish"), 70, 130);
        // 20 + 5 * 5 = 45 at level 5.
        Assert.Equal(45, pond.GoldForFish());
        // With nothing allowed at this level, the result is an item without a name rather than an
        // exception.
        Assert.Null(new FishData { items = [new("iron", 5, 6)] }.GeneratePossibleItem(out _).name);
    }
}
