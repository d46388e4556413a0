/*
 * Checks the plates that show a stack's place in the turn order and the numbers that appear when
 * it is healed. The prototypes are set on the scene first, because plates and numbers are made
 * from them.
 */
namespace Hexbanner.Tests;

public class FeedbackTests : BattleTest
{
    private static readonly GameObject number = Templates.Of(() =>
    {
        var root = new GameObject("Number");
        root.AddComponent<FieldTileIndicator>(made => made.value = root.AddComponent<QvTextLabel>());
        return root;
    });

    private CreatureStack StackWithPlate(int x)
    {
        scene.creatureStackIndicationPrototype = Templates.Load("Battle/Plate");
        var stack = Stack(x, 0);
        stack.Initialize(Side(PlayerSide.Enemy));
        return stack;
    }

    private string Numbers() =>
        string.Join(' ', EngineObject.FindObjectsOfType<FieldTileIndicator>().Select(shown => shown.value!.text));

    [Fact]
    public void PlatesShowTheRemainingTurnOrder()
    {
        var (first, second, done) = (StackWithPlate(0), StackWithPlate(1), StackWithPlate(2));
        // The line is in the order of play: second acts first and gets 1, first gets 2. The third
        // stack is missing from the line and gets a dash.
        scene.initiativeLine.AddRange([second, first]);
        scene.HideIndication();
        scene.ShowBars();
        // While the indication is hidden, the bars neither appear nor get an order.
        Assert.Equal((0, ""), (first.indication!.creatureCountOpacity!.opacity, first.indication.order!.text));
        scene.ShowIndication();
        scene.ShowBars();
        Assert.Equal(1, first.indication.creatureCountOpacity.opacity);
        Assert.Equal("2 1 -", string.Join(' ', new[] { first, second, done }.Select(s => s.indication!.order!.text)));
    }

    [Fact]
    public void HealingShowsTheRestoredAmount()
    {
        scene.healingIndicatorPrototype = number;
        var stack = Stack(0, 0);
        stack.hitPoints = 7;
        stack.TakeHealing(null, null, 50, CreatureStackHealing.HitPointsOnly, null);
        stack.TakeHealing(null, null, 50, CreatureStackHealing.HitPointsOnly, null);
        // The stack is full at 10 hit points, so healing 50 from 7 restores 3, and doing it again
        // restores 0.
        Assert.Equal("3 0", Numbers());
    }
}
