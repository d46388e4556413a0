/*
 * Checks how popups stack, take input, close and report their results. A smaller Z is nearer to
 * the camera; the fader lies just behind the topmost popup, and the back key goes to that popup
 * too. The helpers open an alert and wait until it has appeared, press the back key, or touch a
 * point on the screen's diagonal. Many checks depend on how much time has passed, because opening,
 * closing and accepting taps outside take a while.
 */
namespace Hexbanner.Tests;

public class PopupTests : GameTest
{
    /// <summary>Seconds until a popup has appeared, and until it accepts taps outside.</summary>
    private const float Appeared = 0.6f, Armed = 2.7f;

    public PopupTests() => TestSprites.Camera();

    /// <summary>
    /// Gives 0 when there is no fader.
    /// </summary>
    private static float fadeZ => EngineObject.FindObjectOfType<AnimatedFader>() is { } fade ? fade.transform.position.Z : 0;

    /// <summary>
    /// Without a depth the popup finds its own place in front of the others.
    /// </summary>
    private static AlertPopup Open(float? z = null)
    {
        var popup = z is { } depth ? AlertPopup.Create(depth, "Hello") : AlertPopup.Create("Hello");
        RunSeconds(Appeared);
        return popup;
    }

    private static void PressBack()
    {
        InputFeed.KeyDown(KeyCode.Escape);
        InputFeed.KeyUp(KeyCode.Escape);
        Run(4);
    }

    /// <param name="part">The position on the diagonal of the screen: 0 is the lower left corner, 1 the upper right one.</param>
    private static void Tap(float part)
    {
        InputFeed.TouchDown(0, new Vector2(Screen.width, Screen.height) * part);
        Run(2);
        InputFeed.TouchUp(0, new Vector2(Screen.width, Screen.height) * part);
        Run(4);
    }

    [Fact]
    public void NewPopupsAreInFrontAndTheFaderIsBehindTheTopmostOne()
    {
        var first = Open();
        // The first popup stands at 20 and the next one 5 nearer, with the fader 0.01 behind the
        // topmost. When that one closes, the fader goes back behind the first, and it disappears
        // with the last.
        Assert.Equal((20, 20.01f), (first.transform.position.Z, fadeZ));
        var second = Open();
        Assert.Equal((15, 15.01f, 2), (second.transform.position.Z, fadeZ, PopupBase.popupsCount));
        second.Close();
        RunSeconds(1);
        Assert.Equal((20.01f, 1), (fadeZ, PopupBase.popupsCount));
        first.Close();
        RunSeconds(1);
        Assert.Null(EngineObject.FindObjectOfType<AnimatedFader>());
    }

    /// <summary>Loads until the player has closed its message.</summary>
    private sealed class WaitingPopup : Popup
    {
        private AlertPopup? alert;

        protected override void OnConfigure() => alert = AlertPopup.Create("No connection");

        /// <summary>
        /// A destroyed alert compares equal to null, so loading ends when the player closes the
        /// message.
        /// </summary>
        protected override bool CheckLoading() => alert != null;
    }

    [Fact]
    public void TheMessageOfALoadingPopupCanBeClosed()
    {
        // An alert already lies at 20, so the waiting popup has to take 15 and must not cover its
        // own message.
        Open();
        var loading = Popup.Spawn(Templates.Of(() => Kit.Popup<WaitingPopup>((_, at) => Kit.Panel(at, 0, 0, 300, 200))));
        RunSeconds(Appeared);
        // Two alerts are open now, and the message is the nearer one.
        var alert = EngineObject.FindObjectsOfType<AlertPopup>().MinBy(open => open.transform.position.Z)!;
        var place = Camera.main!.WorldToScreen(alert.okButton.transform.position);
        InputFeed.TouchDown(0, place);
        Run(2);
        InputFeed.TouchUp(0, place);
        RunSeconds(2 * Appeared);
        Assert.True(loading.isAppeared);
        Assert.Equal(15, loading.transform.position.Z);
    }

    /// <summary>
    /// A popup fixed at 30 leaves 20 free for the next. One at 20 moves to 15 when another is fixed
    /// at 20, and one at 10 is already in front and stays.
    /// </summary>
    [Theory]
    [InlineData(30, null, 20)]
    [InlineData(20, 20, 15)]
    [InlineData(10, 20, 10)]
    public void AFixedDepthIsKeptAndOtherPopupsMove(float firstZ, int? secondZ, float expected)
    {
        var first = Open(firstZ);
        var second = Open(secondZ);
        Assert.Equal(expected, (secondZ is null ? second : first).transform.position.Z);
        // The back key goes to the nearer popup.
        PressBack();
        // In the first case the second popup is nearer and closes; in the other two it is the
        // first. Just one may react to a press.
        Assert.Equal(secondZ is null, second.isFinished);
        Assert.NotEqual(first.isFinished, second.isFinished);
    }

    /// <summary>With long lines the window becomes wider; otherwise it keeps its width.</summary>
    [Fact]
    public void AMessageStaysWithinItsWindow()
    {
        var (narrow, wide) = (AlertPopup.Create("Hello"), AlertPopup.Create(new string('W', 60)));
        RunSeconds(Appeared);
        Assert.Equal(540, Kit.SizeOf(narrow.back).X, 1f);
        // The window must exceed both its usual width and the measured line, so that the text
        // keeps a border.
        Assert.True(Kit.SizeOf(wide.back).X > Math.Max(540, wide._messageLabel.requiredTextMesh.size.X));
    }

    [Fact]
    public void TheButtonBelowTheMouseIsHighlighted()
    {
        var first = (QvSpriteButton)Open().okButton;
        InputFeed.PointAt(Camera.main!.WorldToScreen(first.transform.position));
        Run(2);
        Assert.Equal((QvButtonState.Hover, "button2_hover"), (first.state, Shown(first)));
        // The mouse doesn't move: the new popup covers the first button, which must lose its
        // highlight to the one now below the pointer.
        var second = (QvSpriteButton)Open().okButton;
        Assert.Equal((QvButtonState.Normal, "button2"), (first.state, Shown(first)));
        Assert.Equal(QvButtonState.Hover, second.state);

        // The sprite knows only its current animation, so the name is looked up backwards in its
        // bundle.
        static string Shown(QvSpriteButton button) => button.visual.spriteBundle!.EnumerateAnimations()
            .Single(entry => entry.Value == button.visual.currentAnimation).Key;
    }

    [Fact]
    public void ATapOutsideClosesAPopupAfterADelay()
    {
        var popup = Open();
        // The popup has appeared but doesn't accept taps outside yet.
        Tap(0.2f);
        Assert.False(popup.isFinished);
        RunSeconds(Armed);
        // Even later, a tap close to the corner of the screen is ignored, and one in the centre
        // hits the popup itself.
        Tap(0.05f);
        Tap(0.5f);
        Assert.False(popup.isFinished);
        Tap(0.2f);
        Assert.True(popup.isFinished);
    }

    [Fact]
    public void APopupClosedBeforeItOpensIsNeverVisible()
    {
        var closed = 0;
        var popup = AlertPopup.Create("Hello");
        popup.onClose = _ => closed++;
        popup.Close();
        // The second call must not run the close handler again, nor lower the count of popups
        // twice.
        popup.Close();
        Assert.False(popup.isVisible);
        Run(2);
        Assert.Equal((1, 0), (closed, PopupBase.popupsCount));
    }

    [Fact]
    public void ClosingAPopupDuringItsOpeningRestoresTheTimeScale()
    {
        Player.current.cache.vars.raw = new JObject { ["remoteSpeedModeFactor"] = 0.5f };
        var popup = AlertPopup.Create("Hello");
        // Stops in the middle of the opening, when the game is slowed to the factor set above.
        // Close must restore the scale at once, so it is checked before the game advances.
        Run(8);
        Assert.Equal(0.5f, Time.scale);
        popup.Close();
        Assert.Equal(1, Time.scale);
        RunSeconds(1);
        Assert.True(popup == null);
    }

    [Fact]
    public void APromptReportsOneAnswer()
    {
        var answers = new List<(PromptPopupResult, string?)>();
        // Opens a prompt, answers it in the given way and waits until it is gone, so that a second
        // report would show up in the list as an extra entry.
        void Ask(Action<PromptPopup> answer)
        {
            var prompt = PromptPopup.Create("Well?", 1, 1);
            prompt.onResult = given => answers.Add((given.result, given.currentEvent));
            RunSeconds(Appeared);
            answer(prompt);
            RunSeconds(1);
            Assert.True(prompt == null);
        }

        // Closing from code counts as a no without an event, whereas the back key reports the
        // event of the no button.
        Ask(prompt => prompt.Close());
        Ask(_ => PressBack());
        Ask(prompt =>
        {
            var place = Camera.main!.WorldToScreen(prompt.yesButton.transform.position);
            InputFeed.TouchDown(0, place);
            InputFeed.TouchUp(0, place);
        });
        Assert.Equal([(PromptPopupResult.No, null), (PromptPopupResult.No, "no"), (PromptPopupResult.Yes, "yes")], answers);
    }

    /// <summary>
    /// The message is trimmed and gets a full stop if it has no closing mark; a blank one is
    /// replaced by a standard text.
    /// </summary>
    [Theory]
    [InlineData("New sails!", "New sails!")]
    [InlineData(" New sails ", "New sails.")]
    [InlineData("  ", "A newer edition of this story has been printed, and this page is only in there.")]
    public void TheUpdateMessageOnlyAsksWhereTheNewVersionCanBeGot(string message, string expected)
    {
        Assert.Equal(expected, Show<AlertPopup>().message);
        GameConfig.storeUrl = "https://store.example/";
        Assert.Equal(expected + " Open the page where you can get it?", Show<PromptPopup>().message);
        // The setting is static and would otherwise reach the tests that follow.
        GameConfig.storeUrl = "";

        T Show<T>() where T : Popup
        {
            var isOver = false;
            // The cast is part of the check: it throws if the other kind of popup was made.
            // Closing must call back right away, as the game isn't advanced here.
            var popup = (T)CommonUI.current.MakeInvalidVersionPopup(message, () => isOver = true);
            popup.Close();
            Assert.True(isOver);
            return popup;
        }
    }
}
