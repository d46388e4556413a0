/*
 * Sends real mouse clicks to a window through xdotool and compares them with the touches that the
 * game sees. The host's loop starts Clicker, which launches the tool and then collects touches in
 * each frame until it quits the game. The test then expects a Began and an Ended at the same place
 * for each click, in order.
 */
using System.Diagnostics;

namespace Hexbanner.Engine.Tests;

public class WindowInputTests : EngineTest
{
    private const int Clicks = 30;

    /// <summary>Clicks as fast as xdotool can, 5 pixels farther to the right each time, and notes what the game sees.</summary>
    private sealed class Clicker : Component
    {
        private Process? mouse;

        public readonly List<(TouchPhase, float)> seen = [];

        protected internal override void WhenStarted()
        {
            // The search waits for the window and stores it as %1 for the chained commands. Click
            // i lands at x = 5i, so 5 to 150, inside the width of 200.
            var clicks = string.Concat(Enumerable.Range(1, Clicks).Select(i => $" mousemove --window %1 {i * 5} 20 click 1"));
            mouse = Process.Start("xdotool", "search --sync --onlyvisible --name clicks windowraise %1" + clicks);
        }

        protected internal override void EachFrame()
        {
            foreach (var touch in Input.touches)
                if (touch.phase is TouchPhase.Began or TouchPhase.Ended)
                    seen.Add((touch.phase, touch.position.X));
            // The frame limit of 10 seconds ends the run if a click is lost, so that the
            // comparison fails instead of the loop going on.
            if (seen.Count == Clicks * 2 || Time.frameCount > 10 * Time.StepsPerSecond)
                App.Quit();
        }

        protected internal override void WhenDestroyed() => mouse?.Dispose();
    }

    [MouseFact]
    public void AllQuickClicksAreReceived()
    {
        using var host = new WindowHost("clicks", 200, 100);
        var clicker = new GameObject("clicker").AddComponent<Clicker>();
        host.Run();
        Assert.Equal(
            Enumerable.Range(1, Clicks).SelectMany(i => new[] { (TouchPhase.Began, i * 5f), (TouchPhase.Ended, i * 5f) }),
            clicker.seen);
    }
}
