/*
 * Checks that a button with hold-to-repeat counts a short click as one tap, and a long press as
 * repeats only.
 */
namespace Hexbanner.Tests;

public class HoldToRepeatTests : GameTest
{
    [Fact]
    public void AHeldButtonRepeatsAndItsReleaseIsNoTap()
    {
        new GameObject("camera").AddComponent<Camera>();
        var button = Kit.Button(new GameObject("screen").transform, "Hire", 0, 0, 200, 60, ButtonLook.Go);
        var (taps, repeats) = (0, 0);
        HoldToRepeat.Add(button, () => taps++, () => repeats++);
        RunSeconds(0.2f);
        Click(button);
        Assert.Equal((1, 0), (taps, repeats));
        InputFeed.TouchDown(1, PixelOf(button));
        RunSeconds(1);
        InputFeed.TouchUp(1, PixelOf(button));
        Run(2);
        // The release after a second adds no tap; the range below leaves room for the timing of
        // the repeats.
        Assert.Equal(1, taps);
        Assert.InRange(repeats, 3, 6);
        Click(button);
        Assert.Equal(2, taps);
    }
}
