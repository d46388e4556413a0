/*
 * Checks popups whose appearance or content depends on waiting. A loading popup gets a delay
 * before it shows and a minimum time on the screen, and tests close it or notify it at chosen
 * moments. A remote popup runs the routine from its load hook and then swaps the waiting group for
 * the content; the nested LetterPopup stands in for one, with a set duration and outcome.
 */
using System.Collections;

namespace Hexbanner.Tests;

/// <summary>Popups that appear after a delay, or when their content has been loaded.</summary>
public class LoadingPopupTests : GameTest
{
    public LoadingPopupTests() => TestSprites.Camera();

    [Fact]
    public void ShortWaitsShowNothingAndLongOnesAMinimumTime()
    {
        var closed = 0;
        // Closed at 0.3 seconds, before its delay of 0.5 is over, this popup is never seen, yet
        // its close handler still runs.
        var brief = LoadingPopup.Create("Wait", 0.5f, 1);
        brief.onClose = _ => closed++;
        RunSeconds(0.3f);
        Assert.False(brief.isVisible);
        brief.Close();
        Run(1);
        Assert.True(brief == null);

        var longer = LoadingPopup.Create("Wait", 0.5f, 1);
        RunSeconds(0.7f);
        // The closing is put off: asked for at 0.7 seconds, it leaves the popup visible at 1.6 and
        // gone at 2.2.
        longer.Close();
        RunSeconds(0.9f);
        Assert.True(longer.isVisible);
        RunSeconds(0.6f);
        Assert.True(longer == null);
        Assert.Equal(1, closed);
    }

    /// <summary>Otherwise both wait for each other: the work for the answer, and the answer for the popup to close.</summary>
    [Fact]
    public void AMessageThatHasAppearedMeanwhileIsNotCovered()
    {
        var loading = LoadingPopup.Create("Wait", 0.5f, 1);
        RunSeconds(0.1f);
        var message = AlertPopup.Create("Welcome");
        // The delay has long passed, but the popup holds back while the message is open and
        // appears only after the back key has closed it.
        RunSeconds(2);
        Assert.Equal((true, false), (message.isAppeared, loading.isVisible));
        InputFeed.KeyDown(KeyCode.Escape);
        InputFeed.KeyUp(KeyCode.Escape);
        RunSeconds(1);
        Assert.Equal((true, true), (message == null, loading.isVisible));
    }

    /// <summary>
    /// The result comes once before the popup has appeared and once after.
    /// </summary>
    [Theory]
    [InlineData(0.1f)]
    [InlineData(1.5f)]
    public void AResultMessageStaysUntilThePlayerClosesIt(float toldAfter)
    {
        var popup = LoadingPopup.Create("Wait", 0.5f, 0.2f);
        RunSeconds(toldAfter);
        popup.Notify("Done", "tick");
        // The first result wins, and neither a later one nor Close takes it off the screen; only
        // the back key does.
        popup.Notify("Not done", "error");
        popup.Close();
        RunSeconds(2);
        Assert.Equal(("Done", 1f, 0f), (popup._finishLabel.text, popup._finishOpacity.opacity, popup._messageOpacity.opacity));
        InputFeed.KeyDown(KeyCode.Escape);
        InputFeed.KeyUp(KeyCode.Escape);
        RunSeconds(1);
        Assert.True(popup == null);
    }

    [Fact]
    public void ARemotePopupShowsItsContentWhenLoaded()
    {
        var slow = Open(popup => popup.seconds = 1);
        RunSeconds(0.8f);
        Assert.Equal((true, 0f, 1f), Look(slow));
        RunSeconds(1);
        Assert.Equal((true, 1f, 0f), Look(slow));

        // With no seconds to wait OnLoad returns null, so the content is there without a waiting
        // phase.
        var ready = Open(popup => popup.seconds = 0);
        RunSeconds(0.5f);
        Assert.Equal((true, 1f, 0f), Look(ready));
    }

    [Fact]
    public void AFailedLoadClosesTheRemotePopup()
    {
        var failed = Open(popup => (popup.seconds, popup.fails) = (0.2f, true));
        RunSeconds(1);
        Assert.True(failed == null);
        Assert.Contains("no reply", TakeErrors());
        // A refusal is no error: the popup closes and its reason is shown in an alert, while an
        // exception is logged.
        var refused = Open(popup => (popup.seconds, popup.refuses) = (0.2f, true));
        RunSeconds(1);
        Assert.True(refused == null);
        Assert.Equal("Not today", EngineObject.FindObjectOfType<AlertPopup>()!.message);
    }

    /// <summary>
    /// The order is whether it has appeared, then the opacity of the content, then that of the
    /// waiting group.
    /// </summary>
    private static (bool, float, float) Look(LetterPopup popup) =>
        (popup.isAppeared, popup.contentOpacityController.opacity, popup.waitingOpacityController.opacity);

    private static LetterPopup Open(Action<LetterPopup> set) => Popup.Spawn(Templates.Of(() => Kit.Popup<LetterPopup>((it, at) =>
    {
        it.contentOpacityController = Kit.Node(Kit.Group(at, "content"));
        // The content starts hidden and must be revealed by the popup when loading ends.
        it.contentOpacityController.startOpacity = 0;
        it.waitingOpacityController = Kit.Node(Kit.Group(at, "waiting"));
        set(it);
    })));

    private sealed class LetterPopup : RemotePopup
    {
        public float seconds;
        public bool fails;
        public bool refuses;

        protected override IEnumerator? OnLoad() => seconds == 0 ? null : Load();

        /// <summary>
        /// After a refusal the popup has closed itself, so this hook must not run any more.
        /// </summary>
        protected override void OnFinishLoading() => Assert.False(refuses);

        private IEnumerator Load()
        {
            yield return new WaitSeconds(seconds);
            if (fails)
                throw new IOException("no reply");
            if (refuses)
                Close("Not today");
        }
    }
}
