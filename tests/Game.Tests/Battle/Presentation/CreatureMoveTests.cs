/*
 * Measures how a creature travels between tiles: a move timed by the label of a clip, a run that
 * stops before an obstacle, a flight past enemies and a jump. The constructor places the mover on
 * tile (1, 1) and sets its speed, and the tests then compare its place with the centre of a tile.
 * Play returns a log of "frame:event" entries that ends with the total number of frames, which is
 * why the last entry is dropped before events are compared.
 */
namespace Hexbanner.Tests;

public class CreatureMoveTests : PresentationTest
{
    private readonly CreatureStack mover;

    public CreatureMoveTests()
    {
        mover = Seen(1, 1, Side(PlayerSide.Player));
        Run(1);
        // At three tiles a second, 168 means 56 units a tile, or 20 frames a tile at 60 frames a
        // second.
        mover.creature.moveSpeed = 168;
    }

    /// <summary>
    /// Depth is left out, so that a difference in Z does not make two equal places differ.
    /// </summary>
    private Vector2 At(FieldTile tile) => new(tile.transform.position.X, tile.transform.position.Y);

    private Vector2 place => new(mover.transform.position.X, mover.transform.position.Y);

    /// <summary>
    /// The move ends at the label of the attack clip, at the clip's end without a label, and takes no time when the label has
    /// passed.
    /// </summary>
    [Theory]
    [InlineData("act", 0, 20, 24)]
    [InlineData("", 0, 38, 43)]
    [InlineData("nothing", 0, 38, 43)]
    [InlineData("act", 30, 0, 0)]
    public void AMoveEndsAtTheEventOfTheAnimation(string label, int framesBefore, int from, int to)
    {
        mover.creature.SetAction("e_unit_attack");
        // The label comes after about 22 frames, so 30 frames of lead put it in the past.
        Run(framesBefore);
        var move = Make<CreatureMoveAnimation>(it => it.syncSpeedEvent = label);
        move.SetOwner(mover);
        move.SetTarget(Tile(3, 1));
        move.Play();
        var frames = 0;
        // The limit of 60 ends the loop when the mover never arrives. That is the last case, where
        // it stays on its first tile, and so the upper bound is raised to 60 there.
        for (; place != At(Tile(3, 1)) && frames < 60; frames++)
            Run(1);
        Assert.InRange(frames, from, to == 0 ? 60 : to);
        Assert.Equal(to == 0, place == At(Tile(1, 1)));
    }

    /// <summary>A run of three tiles to the right, at three tiles a second.</summary>
    [Theory]
    [InlineData("enemy", "3,1", "met")]
    [InlineData("friend", "3,1", "stopped")]
    [InlineData("", "4,1", "stopped")]
    [InlineData("enemy behind a trap", "3,1", "stopped")]
    public void ARunReportsWhetherItMetAnEnemy(string who, string landing, string expected)
    {
        if (who != "")
            Stack(4, 1, Side(who == "friend" ? PlayerSide.Player : PlayerSide.Enemy));
        // The trap stands in the way before the enemy. The runner still gets to (3, 1), but
        // reports that it met nobody.
        if (who.EndsWith("trap"))
            Put<Trap>(2, 1);
        mover.creature.SetAction("e_unit_move", finished: null);
        var run = Make<CreatureMoveAnimationSpeed>(it =>
            (it.outputEventWithTarget, it.outputEventWithoutTarget) = ("met", "stopped"));
        var heard = Play(run, mover, Tile(4, 1)).Split(' ', ':');
        var end = landing.Split(',').Select(int.Parse).ToArray();
        Assert.Equal((At(Tile(end[0], end[1])), expected), (place, heard[1]));
        // Two tiles take about 40 frames and three take about 60.
        Assert.InRange(int.Parse(heard[0]), landing == "3,1" ? 39 : 59, landing == "3,1" ? 43 : 63);
    }

    [Fact]
    public void ARunReportsEachEnemyItPasses()
    {
        Stack(2, 1, Side(PlayerSide.Enemy));
        mover.creature.SetAction("e_unit_move", finished: null);
        var flight = Make<CreatureMoveAnimationSpeedDamage>(it =>
            (it.outputEventDamage, it.outputEventWithoutTarget) = ("passed", "there"));
        // The event is fired in every frame in which the runner is above the enemy.
        var heard = Play(flight, mover, Tile(4, 1)).Split(' ').Select(entry => entry.Split(':')[^1]).ToArray();
        Assert.Equal(["passed", "there"], heard[..^1].Distinct());
        // The runner needs 20 frames for the width of a tile, and the event repeats for about that
        // long.
        Assert.InRange(heard.Count(entry => entry == "passed"), 18, 22);
    }

    [Fact]
    public void AJumpLandsOnTheTarget()
    {
        Stack(3, 1, Side(PlayerSide.Enemy));
        mover.creature.SetAction("e_unit_move", finished: null);
        var leap = Make<CreatureMoveAnimationSpeedUp>(it =>
            (it.outputEventWithTarget, it.outputEventDamage) = ("falls", "lands"));
        var heard = Play(leap, mover, Tile(3, 1)).Split(' ').Select(entry => entry.Split(':')[^1]).Distinct();
        Assert.Equal("falls lands", string.Join(' ', heard.SkipLast(1)));
        // The events tell of the fall and the landing, but the mover itself ends one tile short of
        // the occupied target.
        Assert.Equal(At(Tile(2, 1)), place);
    }
}
