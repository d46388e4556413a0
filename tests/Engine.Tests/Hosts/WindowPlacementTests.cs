/*
 * Checks the rectangle that WindowPlacement.Fit makes from a window of 1280 x 720, a text scale
 * and the room on the screen.
 */
using SDL;

namespace Hexbanner.Engine.Tests;

public class WindowPlacementTests
{
    /// <summary>Rectangles are x, y, width and height.</summary>
    [Theory]
    [InlineData("There is room", 320, 180, 1f, "0 30 1920 1010", "320 180 1280 720")]
    [InlineData("4K at 200 %", 1280, 720, 2f, "0 60 3840 2020", "640 360 2560 1440")]
    [InlineData("A small screen with a taskbar", 43, 24, 1f, "0 31 1366 689", "71 31 1224 689")]
    [InlineData("Too far left on a second screen", -50, 100, 1.5f, "1920 30 1920 1050", "1920 30 1866 1050")]
    public void TheWindowIsAsLargeAsTheSystemsTextsAndCompletelyVisible(string name, int x, int y, float scale, string room, string expected)
    {
        // The expected results keep the window's centre and proportions, then move it into the
        // room. On the small screen 720 shrinks to 689 and 1280 to 1224; the centre 43 + 640 = 683
        // stays, so x is 683 - 612 = 71.
        var fitted = WindowPlacement.Fit(new SDL_Rect { x = x, y = y, w = 1280, h = 720 }, scale, Parse(room));
        Assert.True(Parse(expected).Equals(fitted), $"{name}: {fitted.x} {fitted.y} {fitted.w} {fitted.h}");
    }

    private static SDL_Rect Parse(string text) =>
        text.Split(' ').Select(int.Parse).ToArray() is [var x, var y, var w, var h] ? new SDL_Rect { x = x, y = y, w = w, h = h } : default;
}
