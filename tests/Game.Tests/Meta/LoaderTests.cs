/*
 * Checks the overlay that hides the change of scenes. LoadLevel shows it and carries it into the
 * next scene, FinishLoading returns it there or creates one, and Hide fades it out and removes it.
 * The scenes here have little more than a camera, so nothing else affects the timing.
 */
namespace Hexbanner.Tests;

public class LoaderTests : GameTest
{
    private static Loader? overlay => EngineObject.FindObjectOfType<Loader>();

    [Fact]
    public void TheOverlayStaysUntilTheNextSceneIsReady()
    {
        Scenes.Replace("quiet", () => TestSprites.Camera());
        Loader.LoadLevel("quiet");
        Assert.True(HeadlessHost.RunUntil(() => Scenes.current == "quiet"));
        RunSeconds(2);
        var carried = Loader.FinishLoading();
        Assert.Equal((1, overlay), (carried.background.opacity, carried));
        carried.Hide();
        // A second Hide must neither restart the fade nor speed it up: after 0.2 seconds the
        // overlay is about half visible.
        carried.Hide();
        RunSeconds(0.2f);
        Assert.InRange(carried.background.opacity, 0.3f, 0.7f);
        RunSeconds(1);
        Assert.True(overlay == null);
    }

    /// <summary>The overlay covers the scene from the first frame, even if it is hidden immediately.</summary>
    [Fact]
    public void FinishLoadingCreatesAMissingOverlay()
    {
        TestSprites.Camera();
        var made = Loader.FinishLoading();
        made.Hide();
        Run(2);
        Assert.Equal(1, made.opacityController.opacity);
        RunSeconds(1);
        Assert.True(overlay == null);
    }

    /// <summary>
    /// The second request comes in the same frame, in the next one, or well after the first.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(20)]
    public void TwoRequestsForASceneLeaveNoOverlay(int framesBetween)
    {
        Scenes.Replace("quiet", () =>
        {
            TestSprites.Camera();
            Loader.FinishLoading().Hide();
        });
        Loader.LoadLevel("quiet");
        Run(framesBetween);
        Loader.LoadLevel("quiet");
        RunSeconds(4);
        Assert.Equal("quiet", Scenes.current);
        Assert.True(overlay == null);
    }

    [Fact]
    public void AnOverlayThatIsFadingOutIsNotReused()
    {
        TestSprites.Camera();
        Loader.FinishLoading().Hide();
        RunSeconds(0.2f);
        var next = Loader.FinishLoading();
        RunSeconds(1);
        // The old overlay has vanished by now. The new one was not hidden yet, so it must still be
        // there.
        Assert.True(next != null);
        next.Hide();
        RunSeconds(1);
        Assert.True(overlay == null);
    }

    [Fact]
    public void ButtonsReactWhileTheOverlayFadesOut()
    {
        TestSprites.Camera();
        var taps = 0;
        var button = new GameObject("button").AddComponent<QvButton>(it => it.TouchArea = new Rect(-50, -50, 100, 100));
        button.Tap = _ => taps++;
        var made = Loader.FinishLoading();
        RunSeconds(0.5f);
        // The overlay is fully visible here and must keep the click from the button.
        Click(button);
        Assert.Equal(0, taps);
        // The next click doesn't belong to a series that began during the loading.
        RunSeconds(QvInputManager.DoubleClickSeconds);
        made.Hide();
        RunSeconds(0.1f);
        Click(button);
        // The overlay still exists, which proves that the click got through during the fade and
        // not after it.
        Assert.Equal((1, true), (taps, made != null));
    }

    [Theory]
    [InlineData("lobby", "Prefabs/LoaderMain")]
    [InlineData("main", "Prefabs/Loader")]
    public void TheLobbyHasItsOwnLoadingScreen(string scene, string template) => Assert.Equal(template, Loader.ResolvePrefabPath(scene));
}
