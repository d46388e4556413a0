/*
 * Runs the state that moves a stack to a tile and checks where the stack ends, what the move costs
 * and what happens on the way. The helper Move makes the stack the current one, sets the decision
 * and runs the state's coroutine to its end. It returns the tile actually reached, which differs
 * from the requested one when an object stops the stack. Listener and Script write into one shared
 * list, so their order can be compared.
 */
using System.Collections;

namespace Hexbanner.Tests;

public class MoveTests : BattleTest
{
    private readonly List<string> heard = [];

    /// <summary>Moves the stack and returns the tile where it stops.</summary>
    private IntVector2 Move(CreatureStack stack, int x, int y)
    {
        scene.currentStack = stack;
        scene.SetDecision(BattleDecision.Move(new IntVector2(x, y)));
        // The state is a shared instance, so it has to be given the scene of this test before it
        // runs.
        MoveToTileState.instance.scene = scene;
        var move = scene.StartCoroutine(MoveToTileState.instance.Logic(false));
        Assert.True(HeadlessHost.RunUntil(() => move.isDone));
        return stack.tile.index;
    }

    [Theory]
    [InlineData(2, 0, 2)]
    [InlineData(2, 2, 2)]
    [InlineData(0, 0, 0)]
    public void EachStepCostsOneActionPoint(int x, int y, int points)
    {
        var stack = Stack(0, 0);
        Assert.Equal(new IntVector2(x, y), Move(stack, x, y));
        Assert.Equal(points, stack.actionPointsSpent);
        // A stack that has moved takes its place from the tile but has a depth of its own. The
        // case without a step skips this check.
        var place = field.GetPositionAtIndex(x, y);
        if (points > 0)
            Assert.Equal(place with { Z = Field.StackDepth }, stack.transform.position);
    }

    [Fact]
    public void TheAnimationSpeedDoesNotChangeTheActionPoints()
    {
        var (slow, fast) = (Stack(0, 0), Stack(0, 1));
        slow.creature.moveSpeed = 60;
        fast.creature.moveSpeed = 100_000;
        var start = Time.frameCount;
        Move(fast, 3, 1);
        Assert.InRange(Time.frameCount - start, 1, 4);
        Move(slow, 1, 0);
        // Counted from the same start, this includes the few frames of the fast stack. One tile at
        // a speed of 60 takes over a hundred frames, yet costs one point, while three tiles in at
        // most 4 frames cost three.
        Assert.InRange(Time.frameCount - start, 112, 120);
        Assert.Equal((1, 3), (slow.actionPointsSpent, fast.actionPointsSpent));
    }

    [Theory]
    [InlineData(MoveType.Walk, 1, 1, true)]
    [InlineData(MoveType.Fly, 3, 3, false)]
    public void ATrapStopsWalkingStacks(MoveType moveType, int endsAt, int points, bool springs)
    {
        var stack = Stack(0, 0, moveType: moveType);
        // No other path is shorter than the one over the trap.
        var trap = Put<Trap>(1, 0);
        Stack(1, 1);
        // The walker is stopped on the trap after one step, loses its turn and uses up the trap.
        // The flier passes over it and pays for all three steps.
        Assert.Equal(new IntVector2(endsAt, 0), Move(stack, 3, 0));
        Assert.Equal((points, springs, springs), (stack.actionPointsSpent, stack.skipTurn, trap == null));
    }

    /// <summary>Two paths of the same length lead to (2, 1); that over (1, 1) is found first. To (2, 0) there is only one.</summary>
    [Theory]
    [InlineData(1, 1, 2, 1, false)]
    [InlineData(1, 0, 2, 0, true)]
    [InlineData(2, 1, 2, 1, true)]
    public void APitIsAvoidedWhenThePathAroundItIsAsShort(int pitX, int pitY, int x, int y, bool isEntered)
    {
        var stack = Stack(0, 0);
        var pit = Put<JungleTrap>(pitX, pitY, made => made.probability = 0);
        // A pit on (1, 1) is avoided over (1, 0). On the way to (2, 0) there is no equal detour,
        // and a pit on the target itself can't be avoided, so in both cases the stack ends in it.
        Assert.Equal(isEntered ? new IntVector2(pitX, pitY) : new IntVector2(x, y), Move(stack, x, y));
        Assert.Equal(isEntered, pit == null);
        Assert.Equal(stack.tile.index == new IntVector2(1, 0) ? 1 : 2, stack.actionPointsSpent);
    }

    [Fact]
    public void ObjectsOnATileActOneAfterTheOther()
    {
        var stack = Stack(0, 0);
        // The objects act in the order in which they are placed: the trap and the first loot are
        // used up before the poison's turn comes.
        Put<JungleTrap>(1, 0, made => made.probability = 0);
        Put<Loot>(1, 0);
        var spot = Put<PlaceablePoison>(1, 0);
        Put<Loot>(1, 0);
        Move(stack, 1, 0);
        // The poison stays on the tile, and the objects after it aren't activated.
        Assert.Equal([typeof(PlaceablePoison), typeof(Loot)], stack.tile.placeables.Select(left => left.GetType()));
        Assert.Same(spot, stack.tile.placeables[0]);
        Assert.True(stack.skipTurn);
    }

    private sealed class Listener(List<string> heard) : CreatureStackEffect
    {
        public override string? id => null;
        public override bool isActive => true;
        public override CreatureStackEffectType type => CreatureStackEffectType.Mechanics;

        public override IEnumerator? OnBeginMove(FieldTile from, FieldTile to) => Say($"{from.index} to {to.index}");

        public override IEnumerator? OnEndMove(FieldTile from, FieldTile to, FieldTile stop) =>
            Say($"stopped at {stop.index}");

        private IEnumerator Say(string text)
        {
            // The text is added one frame later, so it appears in the right order only if the move
            // waits for the effect to finish.
            yield return null;
            heard.Add(text);
        }
    }

    private sealed class Script : BattleSceneScript
    {
        public List<string> heard = [];

        public override IEnumerator? OnCreatureMoved(CreatureStack stack)
        {
            heard.Add($"moved to {stack.tile.index}");
            // Null means that there is nothing to wait for; the entry has already been made by the
            // call itself.
            return null;
        }
    }

    [Fact]
    public void EffectsAndScriptsAreNotifiedOfAMove()
    {
        var stack = Stack(0, 0);
        stack.AddEffectToList(new Listener(heard));
        scene.scripts = [new GameObject("Script").AddComponent<Script>(made => made.heard = heard)];
        Put<Loot>(1, 0);
        Stack(1, 1);
        Move(stack, 2, 0);
        // The beginning reports the requested target, the end the tile where the loot stopped the
        // stack. The script hears of the move after the effects.
        Assert.Equal(["(0, 0) to (2, 0)", "stopped at (1, 0)", "moved to (1, 0)"], heard);
        Assert.Empty(stack.tile.placeables);
    }
}
