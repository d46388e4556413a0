/*
 * Checks when the hint card appears for a button below the mouse. Two buttons share one set of
 * hints, and the local helper places the mouse relative to the first button, waits a second and
 * returns the title shown, or null.
 */
namespace Hexbanner.Tests;

public class ButtonHintsTests : GameTest
{
    /// <summary>A tooltip would cover what the player reads in a new window.</summary>
    [Fact]
    public void ATooltipWaitsUntilTheMouseHasMoved()
    {
        new GameObject("camera").AddComponent<Camera>();
        var screen = new GameObject("screen").transform;
        var (first, second) = (AddButton(-200), AddButton(200));
        InputFeed.PointAt(PixelOf(first));
        var hints = ButtonHints.Add(screen);
        hints.Explain(first, () => new Hint("first"));
        hints.Explain(second, () => new Hint("second"));
        Assert.Null(ShownAfter(default));
        Assert.Null(ShownAfter(new Vector2(2, 0)));
        Assert.Equal("first", ShownAfter(new Vector2(10, 0)));
        // The mouse now rests where the second button is. After the swap below the first button is
        // there, so the same pixel comes out and nothing may be shown.
        Assert.Equal("second", ShownAfter(PixelOf(second) - PixelOf(first)));
        // A list that scrolls below the mouse.
        (first.transform.position, second.transform.position) = (second.transform.position, first.transform.position);
        Assert.Null(ShownAfter(default));

        QvSpriteButton AddButton(float x) => Kit.Button(screen, "Hire", x, 0, 200, 60, ButtonLook.Go);

        string? ShownAfter(Vector2 move)
        {
            InputFeed.PointAt(PixelOf(first) + move);
            RunSeconds(1);
            return hints.card.hint?.title;
        }
    }
}
