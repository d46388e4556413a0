/*
 * Walks the hero along small rows of nodes and checks where he stops, turns or teleports. Enter
 * builds the map with the hero on the first letter, Tap gives him a target, and Arrive runs the
 * game until he stands still and the map takes input again. Tests that act in the middle of a walk
 * use Run instead, which advances the game only a little.
 */
using System.Collections;

namespace Hexbanner.Tests;

public class WalkingTests : MapTest
{
    /// <summary>
    /// Without an event on c the hero reaches d. An event there lets him through only if it is
    /// passable and not blocking; otherwise he stops at c and it fires once.
    /// </summary>
    [Theory]
    // Passable events don't stop the hero unless they are blocking.
    [InlineData(null, null, "d")]
    [InlineData(true, false, "d")]
    [InlineData(true, true, "c")]
    [InlineData(false, false, "c")]
    public void EventsOnTheWayStopTheHeroUnlessPassable(bool? isPassable, bool? isBlocking, string end)
    {
        Enter("abcde", "", made =>
        {
            if (isPassable is { } passable)
                AddEvent(made, "c", it => (it.isPassable, it.isBlocking) = (passable, isBlocking!.Value));
        });
        Tap("d");
        Arrive();
        Assert.Equal((end, end == "c" ? 1 : 0), (heroNode, calls.Count));
        Assert.Equal((end, end == "c" ? "b" : "c"), (record.String("heroNode"), record.String("heroNodePrev")));
    }

    [Fact]
    public void ABlockingEventOnlyLetsTheHeroGoBackTheWayHeCame()
    {
        Enter("abcd", "-x--", made => AddEvent(made, "c", it => it.isBlocking = true));
        Tap("c");
        Arrive();
        // He came to c from b, so d is refused, while x is reached back through b.
        Tap("d");
        Arrive();
        Assert.Equal("c", heroNode);
        Tap("x");
        Arrive();
        Assert.Equal("x", heroNode);
    }

    [Fact]
    public void ATapWhileWalkingChangesTheTargetAtTheNextNode()
    {
        Enter("abcd", "-x--");
        Tap("d");
        Run(10);
        Tap("x");
        // He still counts as standing at a until he reaches b, and there he turns to x.
        Assert.Equal("a", heroNode);
        Arrive();
        Assert.Equal(("x", "b"), (heroNode, map.hero.prevNode.name));
    }

    [Fact]
    public void ANodeTappedDuringASaveIsReachedAfterIt()
    {
        Enter("abc");
        PendingCall? save = null;
        // Holds the call back, so the save stays pending until the test answers it.
        answer = (_, _, call) => save = call;
        player.Save(true);
        Run(3);
        this["b"].button!.Tap!(null!);
        Run(3);
        Assert.False(map.isMoving);
        save!.Answer(new JObject { ["result"] = new JObject() });
        Run(3);
        Assert.True(map.isMoving);
    }

    /// <summary>
    /// The neighbour b is reached on foot, so the previous node is a; after the teleport to d it is
    /// d itself.
    /// </summary>
    [Theory]
    [InlineData("b", 1, "a")]
    [InlineData("d", 0, "d")]
    public void TheHeroTeleportsOnlyToDistantNodes(string target, int stepsBack, string previous)
    {
        Enter("abcd");
        Tap(target, teleport: true);
        Arrive();
        Assert.Equal((target, previous), (heroNode, map.hero.prevNode.name));
        Assert.Equal(stepsBack, target[0] - map.hero.prevNode.name[0]);
        RunSeconds(2);
        Assert.Null(map.hero.smoke.currentAnimation);
    }

    [Fact]
    public void TheLastTapDuringATeleportCountsAfterIt()
    {
        Enter("abcd");
        Tap("d", teleport: true);
        Run(3);
        Tap("c", teleport: true);
        Tap("b", teleport: true);
        Arrive();
        Assert.Equal("b", heroNode);
    }

    [Fact]
    public void AHeroWhoIsSentFarAwayStaysOnTheScreen()
    {
        Enter("abcdefghijkl");
        Assert.False(map.view.isNodeVisible(this["l"]));
        map.SendHeroTo(this["l"], availableTeleport: false);
        Arrive();
        Assert.True(map.view.isNodeVisible(map.hero.node));
    }

    [Fact]
    public void DisabledNodesCannotBeReachedOrCrossed()
    {
        Enter("abc");
        // The only road to c leads through b, so neither tap may start a walk.
        this["b"].isEnabled = false;
        map.Refresh();
        Tap("b");
        Tap("c");
        Assert.Equal(("a", false), (heroNode, map.isMoving));
    }

    [Fact]
    public void StepBackMovesTheHeroToThePreviousNode()
    {
        Enter("abc");
        Tap("c");
        Arrive();
        Assert.NotNull(map.StepBack());
        Arrive();
        Assert.Equal("b", heroNode);
    }

    [Fact]
    public void AnEventCanWaitForATapOnANodeAndSendTheHeroThere()
    {
        Enter("abc", "", made => AddEvent(made, "b", it => it.steps = Choose()));
        Tap("b");
        Assert.True(HeadlessHost.RunUntil(() => calls.Count == 1, 300));
        Run(5);
        Assert.False(map.mapViewEnabled);
        Tap("c");
        Arrive();
        Assert.Equal("c", heroNode);

        IEnumerator Choose()
        {
            // While this waits, a tap doesn't move the hero but ends up in tappedNode; gotoNode
            // then sends him there.
            yield return WorldMap.WaitForNodeTap;
            map.gotoNode = map.tappedNode;
        }
    }
}
