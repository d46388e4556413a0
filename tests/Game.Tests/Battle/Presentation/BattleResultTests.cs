/*
 * Wins a battle with set losses and gold, then checks the popup that reports the result. End does
 * the shared work: it opens a battle, lowers the stack counts, starts the coroutine of the victory
 * and waits for the popup. The gold and the prototype are static fields of BattleResult, so they
 * must be written before the popup appears.
 */
namespace Hexbanner.Tests;

public class BattleResultTests : ScreenBattleTest
{
    private static BattleEndPopup End(int goldPlus, int goldMinus, string template = "Prefabs/BattleEndPopup")
    {
        Open("Footman:30,Archer:20", "Peasant:20,Wulf:10");
        // Own stacks lose 6 creatures, as 30 footmen become 24, and enemy stacks drop to 0, so
        // their whole number is the loss.
        foreach (var stack in scene.totalCreatures)
            stack.count = stack.player == scene.userPlayer ? stack.count - 6 : 0;
        scene.StartCoroutine(scene.Win(scene.userPlayer, BattleWinMode.Normal));
        BattleResult.goldPlus = goldPlus;
        BattleResult.goldMinus = goldMinus;
        BattleResult.battleEndPopupPrototype = Templates.Load<BattleEndPopup>(template);
        return WaitFor<BattleEndPopup>();
    }

    private static string Losses(Transform places) => string.Join(" ", places.gameObject
        .GetComponentsInChildren<BattleEndPopupSlot>().Select(slot => $"{slot.creature!.className}:{slot.shadingText.text}"));

    [Fact]
    public void TheResultListsTheLossesOfBothSides()
    {
        var popup = End(0, 0);
        Assert.Equal(("Footman:6 Archer:6", "Peasant:20 Wulf:10"), (Losses(popup.leftSlots5), Losses(popup.rightSlots5)));
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void ADuelShowsEitherMedalsOrTheirShare(int mode)
    {
        // The sample game begins with the rules of our server.
        SampleGame.Open(Player.current);
        // The mode must be set after the sample game is opened, or that game's own rules would
        // replace it.
        Player.current.cache.StatusFromJson(new JObject { ["vars"] = new JObject { ["duelStarsMode"] = mode } }, true);
        var popup = End(0, 0, "Prefabs/BattleEndDuelPopup");
        Assert.Equal((mode == 0, mode == 1), (popup.killsMedals!.activeSelf, popup.percentMedals!.activeSelf));
    }

    [Fact]
    public void ATapSkipsTheCountingAnimation()
    {
        var popup = End(1500, 300);
        RunSeconds(2);
        // Halfway through, the number is below 1000 and so has no thousands separator that
        // int.Parse would reject. The final value is 1500 - 300 = 1200.
        Assert.InRange(int.Parse(popup.goldText!.text), 100, 1000);
        popup.globalTap.DoTap();
        Run(5);
        Assert.Equal("1 200", popup.goldText.text);
    }

    [Fact]
    public void TheResultClosesAutomaticallyAfterAMinute()
    {
        var popup = End(0, 0);
        RunSeconds(58);
        Assert.True(popup != null);
        RunSeconds(5);
        Assert.True(popup == null);
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == "main"));
    }
}
