namespace Hexbanner.Engine.Tests;

public class ClipControllerTests : EngineTest
{
    private readonly List<string> heard = [];
    private readonly ClipController controller;
    private readonly ClipRenderer clip;

    public ClipControllerTests()
    {
        var figure = new GameObject("figure");
        clip = figure.AddComponent<ClipRenderer>();
        controller = figure.AddComponent<ClipController>(made => made.playAutomatically = false);
        clip.frameChanged += shown => heard.Add(shown.currentFrameLabel == "" ? "." : shown.currentFrameLabel);
        controller.stopped += _ => heard.Add("stopped");
    }

    private static ClipAsset TenFrames(params (float, string)[] labels) => new("test", 1 / 3f, ClipLoopMode.Once, labels);

    private void Play(ClipAsset asset)
    {
        clip.asset = asset;
        controller.Play(true);
    }

    [Theory]
    [InlineData(1f / 60)]
    [InlineData(0.09f)]
    [InlineData(5f)]
    public void EveryFrameFiresItsEventOnceWhateverTheTimeStep(float step)
    {
        // The second label would fall on the same frame as the first, and the last ones beyond the end.
        Play(TenFrames((0, "up"), (0.4f, "act1"), (0.41f, "act"), (0.98f, "a"), (1, "b")));
        for (var i = 0; i < 30; i++)
            World.StepFrame(step);
        Assert.Equal("up . . . act1 act . . . a b stopped", string.Join(' ', heard));
        Assert.True(controller.isStopped);
    }

    [Fact]
    public void BackwardPlaybackReversesTheFrames()
    {
        controller.direction = ClipDirection.Backward;
        Play(TenFrames((0, "first"), (0.5f, "middle")));
        Run(30);
        Assert.Equal(". . . . middle . . . . first stopped", string.Join(' ', heard));
    }

    [Fact]
    public void ALoopRepeatsAtTheGivenRateScale()
    {
        controller.loopMode = ClipLoopMode.Loop;
        controller.rateScale = 2;
        Play(TenFrames((0, "start")));
        Run(60);
        // 60 frames a second, and the one on which it began.
        Assert.Equal(61, heard.Count);
        Assert.Equal(7, heard.Count(label => label == "start"));
        Assert.True(controller.isPlaying);
    }

    [Fact]
    public void AFrameHandlerCanStartAnotherClip()
    {
        var next = TenFrames((0, "next"));
        clip.frameChanged += shown =>
        {
            if (shown.currentFrameLabel == "act")
                Play(next);
        };
        Play(TenFrames((0.5f, "act"), (0.6f, "never")));
        World.StepFrame(3);
        World.StepFrame(3);
        Assert.Equal(". . . . . act next . . . . . . . . . stopped", string.Join(' ', heard));
    }

    [Fact]
    public void PlaybackWithoutAClipStopsImmediately()
    {
        Play(TenFrames());
        clip.asset = null;
        Run(1);
        Assert.Equal("stopped", string.Join(' ', heard));
    }
}
