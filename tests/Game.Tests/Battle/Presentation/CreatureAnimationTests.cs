/*
 * Checks how creature clips are played, followed by others and mirrored. Seen puts a stack on the
 * field and Play runs an animation to its end, returning a log of what was fired in which frame.
 * ClipOf reads the current clip from the last part of its asset's name, and the tests compare it
 * after stepping frames.
 */
namespace Hexbanner.Tests;

public class CreatureAnimationTests : PresentationTest
{
    private static string ClipOf(CreatureStack stack) =>
        ((CreatureClip)stack.creature).clipController.clip!.asset!.name.Split('.')[^1];

    /// <summary>The footman's attack clip takes 0.7 seconds; it hits after 0.36.</summary>
    [Theory]
    [InlineData(true, "e_unit_idle")]
    [InlineData(false, "e_unit_attack")]
    public void TheSoundOfAHitIsPlayedAtItsEvent(bool leadsBack, string afterwards)
    {
        var stack = Seen(1, 1);
        Run(1);
        var blow = Make<CreatureAnimation>(it =>
            (it.animationName, it.finishedAnimationIdle) = ("e_unit_attack", leadsBack));
        // The log has the form "22:act 42:!act 42": frame and event pairs, then the total number
        // of frames. At 60 frames a second, 0.36 seconds are about 22 frames and 0.7 seconds are
        // 42.
        var heard = Play(blow, stack, null).Split(' ', ':');
        Assert.Equal(("act", "!act"), (heard[1], heard[3]));
        Assert.InRange(int.Parse(heard[0]), 20, 24);
        Assert.InRange(int.Parse(heard[^1]), 40, 44);
        Run(2);
        Assert.Equal(afterwards, ClipOf(stack));
    }

    [Fact]
    public void AMissingClipFinishesImmediately()
    {
        var stack = Seen(1, 1);
        Run(1);
        // No event is logged, so the log holds just the total of one frame.
        Assert.Equal("1", Play(Make<CreatureAnimation>(it => it.animationName = "e_unit_dance"), stack, null));
    }

    [Fact]
    public void AnAttackingCreatureIsDrawnInFrontOfItsRow()
    {
        var (attacker, victim, other) = (Seen(1, 1), Seen(2, 1), Seen(2, 2));
        var depth = attacker.creature.transform.position.Z;
        void Step(CreatureStack target)
        {
            var step = Make<CreatureAnimationMoveZ>();
            step.SetOwner(attacker);
            step.SetTarget(target.tile);
            step.Play();
        }
        // A target in another row leaves the depth alone. One in the same row moves the attacker
        // forward by at most 0.01, enough to change the drawing order.
        Step(other);
        Assert.Equal(depth, attacker.creature.transform.position.Z);
        Step(victim);
        Assert.InRange(attacker.creature.transform.position.Z, depth - 0.01f, depth - 0.000001f);
    }

    [Fact]
    public void TheIdleAnimationFollowsARareOneUnlessAnotherHasStarted()
    {
        var stack = Seen(1, 1);
        stack.creature.SetIdle();
        Assert.True(HeadlessHost.RunUntil(() => ClipOf(stack) == "e_unit_rare", 400));
        Assert.True(HeadlessHost.RunUntil(() => ClipOf(stack) == "e_unit_idle", 400));
        // The end of the first animation must not count as that of the second.
        Assert.False(((CreatureClip)stack.creature).lastClipAnimation!.isFinished);
        Assert.True(HeadlessHost.RunUntil(() => ClipOf(stack) == "e_unit_rare", 800));
        // This starts while the rare clip is still playing. When that clip's time is over, the
        // return to idle must not replace the newer action.
        stack.creature.SetAction("e_unit_stoop", finished: null);
        RunSeconds(1);
        Assert.Equal("e_unit_stoop", ClipOf(stack));
    }

    [Fact]
    public void RepeatedTurnsMirrorTheCreatureOnce()
    {
        var creature = Seen(1, 1, Side(PlayerSide.Player)).creature;
        creature.Look(true);
        creature.Look(true);
        Assert.Equal((true, -1), (creature.isLookingLeft, creature.transform.localScale.X));
        // With a fixed orientation, the same call turns the creature back to its unmirrored state.
        creature.fixedOrientation = true;
        creature.Look(true);
        Assert.Equal((false, 1), (creature.isLookingLeft, creature.transform.localScale.X));
    }
}
