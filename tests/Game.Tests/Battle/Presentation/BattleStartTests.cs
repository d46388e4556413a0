/*
 * Drives the popup that comes before a battle: starting the arena, switching squads, the offer to
 * visit a camp, and the star limit. Open spawns the popup for a practice battle and returns when
 * it has fully appeared, so that its buttons can be tapped. The camp test needs a campaign battle
 * on the world map and builds its own popup, and the star test calls the static check without any
 * popup. Squads and gold live in Player.current, which the tests change directly.
 */
namespace Hexbanner.Tests;

public class BattleStartTests : GameTest
{
    private static BattleStartPopup Open()
    {
        TestSprites.Camera();
        SampleGame.Open(Player.current);
        var popup = Popup.Spawn(Popup.Prototype<BattleStartPopup>());
        popup.battleConfig = new PracticeBattle();
        Assert.True(HeadlessHost.RunUntil(() => popup.isAppeared));
        return popup;
    }

    [Fact]
    public void TheStartButtonOpensTheArena()
    {
        var popup = Open();
        var isTold = false;
        popup.onBeforeStartBattle = () => isTold = true;
        popup.startButton.DoTap();
        Assert.True(HeadlessHost.RunUntil(() => BattleScene.current != null));
        Assert.True(isTold);
    }

    [Fact]
    public void TheArrowsSwitchBetweenSquads()
    {
        var popup = Open();
        // Only the panel whose arrows are active in the hierarchy can switch squads.
        var panel = popup.GetComponentsInChildren<BattleStartPanel>()
            .Find(panel => panel.leftButton!.gameObject.activeInHierarchy)!;
        panel.leftButton!.DoTap();
        // The left arrow stops at the first squad instead of wrapping round. Indexes start at 0
        // and the page label at 1, so squad 1 reads "2".
        Assert.Equal(0, Player.current.currentPreset);
        panel.rightButton!.DoTap();
        Assert.Equal((1, "2"), (Player.current.currentPreset, panel.presetPage!.text));
        Assert.Equal(0, panel.totalUnitsCount);
        popup.startButton.DoTap();
        Assert.Equal(
            Localization.GetMessage("ArmySelectPopup.EmptyPreset"), EngineObject.FindObjectOfType<AlertPopup>()!.message);
    }

    /// <summary>Only a player who can pay for its creatures is sent to the camp.</summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(10_000, true)]
    public void AWeakArmyIsSentToTheCamp(int gold, bool isSent)
    {
        Examples.all["map-vale"]();
        Assert.True(HeadlessHost.RunUntil(() => WorldMap.current is { mapControlsEnabled: true }));
        var player = Player.current;
        (player.level, player.gold) = (6, gold);
        player.SetSquad([CreatureMetadata.Find("Footman")], 0);
        // A single footman makes the army weak, and the camp has nine more for sale. Only the gold
        // differs between the two cases, so it alone decides whether the prompt appears.
        player.GetAvaliableUnit("Footman")!.amount = 1;
        var camp = WorldMap.current!.FindNode("1_7_1_shop")!;
        camp.isEnabled = true;
        camp.events["Shop"].configW["creatureShopEvent"] = JValue.FromJson("""{"array": [{"name": "Footman", "startAmount": 9, "amount": 9}]}""");
        var popup = Popup.Spawn(Popup.Prototype<BattleStartPopup>());
        popup.battleConfig = new CampaignBattleConfiguration("c2", "2_10", "arena_1", 1, 0, 0, false, default);
        Assert.True(HeadlessHost.RunUntil(() => popup.isAppeared));
        popup.startButton.DoTap();
        RunSeconds(0.5f);
        Assert.Equal(isSent, EngineObject.FindObjectOfType<PromptPopup>() != null);
    }

    /// <summary>At most fifteen stars are allowed; above that, creatures are removed from the first slot on.</summary>
    [Fact]
    public void CreaturesAboveTheStarLimitAreRemovedFromTheFirstSlotOn()
    {
        SampleGame.Open(Player.current);
        // The others stay behind them: 4 + 4 + 4 + 2 + 2 stars.
        var strong = CreatureMetadata.EnsurePalette().Where(creature => creature.level == 4).Take(3).ToList();
        foreach (var creature in strong)
            Player.current.AddUnits(creature, 1);
        Player.current.SetSquad([null, null, null, CreatureMetadata.Find("Monk"), CreatureMetadata.Find("Healer")], 0);
        Player.current.SetSquad(strong, 0);
        var picked = Player.current.GetPickedList();
        // The sum is 16 stars, so the first check fails and removes the first creature, which
        // leaves 12. The second check therefore passes without another removal.
        Assert.False(BattleStartPopup.CheckUnitsPickedAtStars());
        Assert.Equal(picked[1..], Player.current.GetPickedList());
        Assert.True(BattleStartPopup.CheckUnitsPickedAtStars());
    }
}
