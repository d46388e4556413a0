/*
 * Checks how queued input events are spread over frames. The tests put events into InputFeed
 * without running a frame, then step the world and read what Input shows for each one. Events that
 * would hide each other, such as a press and release of one finger, have to appear in successive
 * frames, while independent ones may share a frame.
 */
namespace Hexbanner.Engine.Tests;

public class InputTests : EngineTest
{
    private static string Phases(int frames)
    {
        var seen = new List<string>();
        for (var i = 0; i < frames; i++)
        {
            Run(1);
            // Touches of one frame are joined by a plus and frames by a space. Frames without
            // touches at the end vanish through TrimEnd, so "1Canceled" from three frames also
            // says that the last two were empty.
            seen.Add(string.Join('+', Input.touches.Select(touch => $"{touch.fingerId}{touch.phase}")));
        }
        return string.Join(' ', seen).TrimEnd();
    }

    [Fact]
    public void TapsWithinOneFrameAreReportedInConsecutiveFrames()
    {
        InputFeed.TouchDown(0, new Vector2(5, 5));
        InputFeed.TouchUp(0, new Vector2(6, 6));
        InputFeed.TouchDown(0, new Vector2(7, 7));
        // Three events of the same finger take three frames; in the fourth nothing is left in the
        // queue and the finger still rests.
        Assert.Equal("0Began 0Ended 0Began 0Stationary", Phases(4));
        Assert.Equal(new Vector2(7, 7), Input.touches[0].position);
    }

    [Fact]
    public void TouchesOfSeveralFingersAreIndependent()
    {
        InputFeed.TouchDown(1, default);
        InputFeed.TouchDown(2, default);
        Assert.Equal("1Began+2Began", Phases(1));
        InputFeed.TouchMove(1, new Vector2(1, 0));
        // Both moves fit into one frame and show as a single Moved, beside the end of the other
        // finger.
        InputFeed.TouchMove(1, new Vector2(2, 0));
        InputFeed.TouchUp(2, default);
        Assert.Equal("1Moved+2Ended 1Stationary", Phases(2));
        InputFeed.CancelTouches();
        // The finger was already canceled, so its late release must not add an Ended.
        InputFeed.TouchUp(1, default);
        Assert.Equal("1Canceled", Phases(3));
    }

    [Fact]
    public void ATapRightBeforeTheFocusIsLostIsKept()
    {
        InputFeed.TouchDown(1, default);
        InputFeed.TouchUp(1, default);
        InputFeed.TouchDown(2, default);
        InputFeed.CancelTouches();
        // Finger 1 had finished its tap before the cancellation and ends normally. Finger 2 was
        // still down, so it is canceled, but its Began is reported first.
        Assert.Equal("1Began+2Began 1Ended+2Canceled", Phases(2));
    }

    /// <summary>A slow frame, in which somebody has filled in a form: a name, Tab, a password, Enter.</summary>
    [Fact]
    public void InputAfterATabWaitsUntilTheNextFieldIsFocused()
    {
        InputFeed.Type("ab");
        foreach (var key in (KeyCode[])[KeyCode.Tab, KeyCode.Enter])
        {
            InputFeed.KeyDown(key);
            InputFeed.KeyUp(key);
            InputFeed.Type(key == KeyCode.Tab ? "cd" : "\n");
        }
        var frames = new List<string>();
        for (var i = 0; i < 3; i++)
        {
            Run(1);
            frames.Add($"{Input.typedText}{(Input.IsPressed(KeyCode.Tab) ? "Tab" : "")}{(Input.IsPressed(KeyCode.Enter) ? "Enter" : "")}");
        }
        // The Tab gets a frame of its own, which gives the game time to move the focus. "cd" is
        // held back until the third frame, where it can share the frame with Enter and its line
        // break.
        Assert.Equal(["ab", "Tab", "cd\nEnter"], frames);
    }

    [Fact]
    public void AShortKeyPressIsReportedAsPressedAndThenReleased()
    {
        InputFeed.KeyDown(KeyCode.Escape);
        InputFeed.KeyUp(KeyCode.Escape);
        InputFeed.Type("ab\b");
        Run(1);
        // The key is already up when the frame runs, yet it counts as held for this frame; the
        // release follows in the next one.
        Assert.True(Input.IsPressed(KeyCode.Escape) && Input.IsHeld(KeyCode.Escape) && !Input.IsReleased(KeyCode.Escape));
        Assert.Equal("ab\b", Input.typedText);
        Run(1);
        Assert.True(Input.IsReleased(KeyCode.Escape) && !Input.IsHeld(KeyCode.Escape) && !Input.IsPressed(KeyCode.Escape));
        Assert.Equal("", Input.typedText);
        Run(1);
        Assert.False(Input.IsReleased(KeyCode.Escape));
    }
}
