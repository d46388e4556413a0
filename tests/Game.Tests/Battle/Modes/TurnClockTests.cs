/*
 * Checks the turn timer: how much time a new turn grants, when the countdown runs, and how the
 * last seconds are shown. Each test gets its own clock from the template with the same rules, sets
 * its fields and calls Tick, which updates it.
 */
namespace Hexbanner.Tests;

public class TurnClockTests : GameTest
{
    private static readonly Tables.TurnTimeData rules = new(
        Initial: 30, EarlyMin: 15, EarlyMax: 40, EarlyIncrement: 10, LateMin: 12, LateMax: 0, LateIncrement: 5,
        LateRound: 10, ArmageddonMin: 0, ArmageddonMax: 9, ArmageddonIncrement: 2);

    private readonly BattleSceneTimer clock;

    public TurnClockTests()
    {
        clock = EngineObject.Instantiate(Templates.Load<BattleSceneTimer>("Battle/TurnClock")!);
        clock.turnTime = rules;
    }

    [Theory]
    [InlineData(5.5f, 1, false, 16)]
    [InlineData(60, 1, false, 60)]
    [InlineData(-2, 1, false, 16)]
    [InlineData(36, 1, false, 41)]
    [InlineData(5.5f, 10, false, 13)]
    [InlineData(39, 10, false, 41)]
    [InlineData(2, 1, true, 10)]
    public void TheTimeReserveGrowsWithinItsLimits(float left, int round, bool isArmageddon, float granted)
    {
        // The minimum and maximum come out one higher: -2 is raised to 15 and gives 16, and 36 +
        // 10 is cut to 40 and gives 41. A reserve of 60, already above the maximum, is kept. From
        // round 10 the minimum is 12, so 5.5 gives 13.
        clock.currentRound = round;
        clock.armageddonMode = isArmageddon;
        Assert.Equal(granted, clock.Increment(left), 3);
    }

    [Fact]
    public void TheClockRunsOnlyWhileItIsVisible()
    {
        clock.isPlayer = true;
        clock.playerTimer = 0.5f;
        clock.Tick();
        RunSeconds(1);
        Assert.Equal(0.5f, clock.playerTimer);
        Assert.False(clock.isOver);

        clock.playerTurn.opacityController!.opacity = 1;
        clock.Tick();
        // A second Tick must not speed up the countdown: after 0.4 seconds the 0.5 are not used
        // up, after 0.6 they are.
        clock.Tick();
        RunSeconds(0.4f);
        Assert.False(clock.isOver);
        RunSeconds(0.2f);
        Assert.True(clock.isOver);
        RunSeconds(0.5f);
        Assert.Equal(1, clock.refreshIcon.opacity);
    }

    [Theory]
    [InlineData(11.5f, "")]
    [InlineData(10.5f, "<color=#fff338>10</color>")]
    [InlineData(9.9f, "<color=#ff8627>9</color>")]
    [InlineData(4.9f, "<color=#e13d1b>4</color>")]
    public void ShortRemainingTimeIsShownInWarningColours(float left, string shown)
    {
        clock.playerTurn.opacityController!.opacity = 1;
        clock.isPlayer = true;
        clock.playerTimer = left;
        // Seconds are cut to whole numbers, so 9.9 shows 9; at 11.5 the label is still empty.
        clock.Tick();
        Assert.Equal(shown, clock.timerLabel.text);
    }
}
