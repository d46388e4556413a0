/*
 * Checks the runes and experience bars that sit in a row of the interface. The constructor makes
 * the camera and the row, a test sets up the shared current player, builds a bar with the kit and
 * advances the game before it reads labels and positions.
 */
namespace Hexbanner.Tests;

public class BarTests : GameTest
{
    private readonly Transform row;

    public BarTests()
    {
        TestSprites.Camera();
        row = new GameObject("row").transform;
    }

    /// <summary>
    /// Level 5 holds 10 runes, so 3 owned leave 7 to buy. With 7 diamonds a yes gives 0 and 10;
    /// with 5 it changes nothing and must bring up an alert instead.
    /// </summary>
    [Theory]
    [InlineData(7, true, 0, 10)]
    [InlineData(7, false, 7, 3)]
    [InlineData(5, true, 5, 3)]
    public void MissingManaCostsOneDiamondEach(int diamonds, bool yes, int left, int runes)
    {
        var player = Player.current;
        player.level = 5;
        player.runes = 3;
        player.diamonds = diamonds;
        var bar = Kit.RunesBar(row, 0, 0);
        Run(1);
        Assert.Equal("3/10", bar.amountText.text);
        bar.button!.DoTap();
        Prompts.Answer(yes);
        Assert.Equal((left, runes), (player.diamonds, player.runes));
        Assert.Equal(yes && left == diamonds, EngineObject.FindObjectOfType<AlertPopup>() is not null);
    }

    [Fact]
    public void ARowMovesOnceWhenABarIsShownOrHidden()
    {
        var player = Player.current;
        player.level = 4;
        var bar = Kit.RunesBar(row, 0, 0);
        Run(1);
        // The level is still 4, so this event must not shift the row by another 45.
        player.onLevelChanged.Fire(player);
        Assert.Equal((45, 0), (row.localPosition.X, bar.opacityController.opacity));
        player.level = 5;
        player.onLevelChanged.Fire(player);
        Assert.Equal((0, 1), (row.localPosition.X, bar.opacityController.opacity));
    }

    /// <summary>
    /// The thousands are cut off, not rounded: 1234567 gives 1 234K.
    /// </summary>
    [Theory]
    [InlineData(123456, "123 456")]
    [InlineData(1234567, "1 234K")]
    public void LongNumbersAreShownInThousands(int points, string expected) =>
        Assert.Equal(expected, PlayerXPBar.FormatPoints(points));

    [Theory]
    [InlineData(0, "0/5")]
    [InlineData(1, "0/5")]
    [InlineData(60, "0/12 270K")]
    public void TheExperienceBarWorksAtEveryLevel(int level, string expected)
    {
        Player.current.level = level;
        var bar = Kit.ExperienceBar(row, 0, 0);
        Run(1);
        Assert.Equal(expected, bar.xpText.text);
    }
}
