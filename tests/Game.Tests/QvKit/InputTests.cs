/*
 * Simulates touches, keys and the mouse wheel and checks which button, layer or list reacts. The
 * helpers feed an event to InputFeed and run frames, so that QvInputManager passes it to the
 * layers from front to back, and buttons made by Button write their names to a shared list. A
 * layer with a smaller z is in front, and buttons outside any layer belong to the ground layer
 * behind them. Components need a frame after their creation before they are touched, hence the
 * Run(1) after most setups.
 */
namespace Hexbanner.Tests;

/// <summary>The camera shows one world unit per pixel, so touches are given in world units.</summary>
public class InputTests : GameTest
{
    /// <summary>
    /// Reaches 10 units from the centre of a button in each direction, so a touch at 30 is outside.
    /// </summary>
    private static readonly Rect Area = new(-10, -10, 20, 20);

    /// <summary>
    /// The names of the tapped buttons in order. The test framework creates a new instance for each
    /// test, so it starts empty.
    /// </summary>
    private readonly List<string> fired = [];

    /// <summary>
    /// An orthographic size is half the visible height, so half the screen height gives one unit
    /// per pixel.
    /// </summary>
    public InputTests() => TestSprites.Camera().orthographicSize = Screen.height / 2f;

    /// <summary>
    /// The world's origin is in the middle of the screen, while pixels count from a corner.
    /// </summary>
    private static Vector2 Pixel(float x, float y) => new(x + Screen.width / 2f, y + Screen.height / 2f);

    /// <summary>
    /// Runs a frame after the event, as Move and Up do, so that a press and its release are not
    /// handled in the same frame.
    /// </summary>
    private static void Down(float x, float y, int finger = 1)
    {
        InputFeed.TouchDown(finger, Pixel(x, y));
        Run(1);
    }

    private static void Move(float x, float y, int finger = 1)
    {
        InputFeed.TouchMove(finger, Pixel(x, y));
        Run(1);
    }

    private static void Up(float x, float y, int finger = 1)
    {
        InputFeed.TouchUp(finger, Pixel(x, y));
        Run(1);
    }

    private static void Tap(float x, float y)
    {
        Down(x, y);
        Up(x, y);
    }

    private static void Back()
    {
        InputFeed.KeyDown(KeyCode.Escape);
        InputFeed.KeyUp(KeyCode.Escape);
        // The second frame is for the cancel action, which does not come in the frame of the key.
        Run(2);
    }

    private T Button<T>(string name, float x = 0, Transform? parent = null) where T : QvButtonBase, new()
    {
        var at = new GameObject(name, parent);
        at.transform.localPosition = new Vector3(x, 0, 0);
        return at.AddComponent<T>(it => (it.TouchArea, it.Tap) = (Area, tapped => fired.Add(tapped.name)));
    }

    /// <summary>
    /// Without an area the layer covers the whole screen. It takes the touches in its area even if
    /// no button is there.
    /// </summary>
    private static TouchLayerArea Layer(string name, float z, Rect? area = null)
    {
        var at = new GameObject(name);
        at.transform.localPosition = new Vector3(0, 0, z);
        return at.AddComponent<TouchLayerArea>(it => (it.FullScreen, it.TouchArea) = (area is null, area ?? default));
    }

    [Fact]
    public void ATapMustBeginAndEndInsideTheButton()
    {
        Button<QvButton>("a");
        Run(1);
        Tap(0, 0);
        Assert.Equal(["a"], fired);
        Down(5, 0);
        // Leaving the button during the touch does no harm if the finger returns before it is
        // lifted.
        Move(100, 0);
        Move(3, 3);
        Up(3, 3);
        Assert.Equal(["a", "a"], fired);
        // First a touch that ends outside, then one that begins outside. Neither counts.
        Down(0, 0);
        Up(30, 0);
        Down(30, 0);
        Up(0, 0);
        Assert.Equal(2, fired.Count);
    }

    [Fact]
    public void TheSecondClickOfADoubleClickDoesNotPressWhatTheFirstOneHasOpened()
    {
        // Replaces the handler from Button by one that opens a layer in front, with a button at
        // the same place.
        Button<QvButton>("shop").Tap = _ =>
        {
            fired.Add("shop");
            Button<QvButton>("yes", parent: Layer("question", 10).transform);
        };
        Run(1);
        // The clicks follow each other every 0.2 seconds, so the last three belong to the series
        // that opened the question and are ignored.
        for (var clicks = 0; clicks < 4; clicks++, RunSeconds(0.2f))
            Tap(0, 0);
        Assert.Equal(["shop"], fired);
        // The pause ends the series, and the next click is meant for the new button.
        RunSeconds(0.5f);
        Tap(0, 0);
        Assert.Equal(["shop", "yes"], fired);
    }

    /// <summary>Somebody clicks five times a second while a popup or scene loads.</summary>
    [Theory]
    [InlineData(0.5f)]
    [InlineData(3)]
    public void WhatAppearsIgnoresASeriesOfClicksThatHasBegunBefore(float loadingSeconds)
    {
        var overlay = Layer("loading", 10);
        Run(1);
        // These clicks land on the overlay, but they begin the series that continues after it has
        // gone.
        ClickFor(loadingSeconds);
        overlay.IsEnabled = false;
        Button<QvButton>("fight");
        // Tells the manager that something new can be touched. A series that is still going on
        // must not press it.
        QvInputManager.current.ReportAppearance();
        ClickFor(0.5f);
        Assert.Empty(fired);
        // Together with the last wait in ClickFor this makes a pause of 0.6 seconds, enough to end
        // the series.
        RunSeconds(0.4f);
        Tap(0, 0);
        Assert.Equal(["fight"], fired);

        // This time no series goes on when something appears, so both quick clicks count, and the
        // total is three.
        QvInputManager.current.ReportAppearance();
        RunSeconds(0.4f);
        Tap(0, 0);
        Tap(0, 0);
        Assert.Equal(3, fired.Count);

        static void ClickFor(float seconds)
        {
            // Uses unscaled time. Half a second gives three clicks, at about 0, 0.23 and 0.47
            // seconds.
            for (var end = Time.unscaled + seconds; Time.unscaled < end; RunSeconds(0.2f))
                Tap(0, 0);
        }
    }

    [Fact]
    public void OnlyOneOfTwoOverlappingButtonsIsTriggered()
    {
        Button<QvButton>("a");
        Button<QvButton>("b");
        Run(1);
        Tap(0, 0);
        // Which of the two receives the tap is left open.
        Assert.Single(fired);
    }

    [Fact]
    public void AHiddenButtonOfTheScreenDoesNotCoverTheMap()
    {
        var screen = new GameObject("screen");
        screen.transform.localPosition = new Vector3(0, 0, 10);
        screen.AddComponent<ScreenButtons>();
        var invitation = Button<QvButton>("invitation", parent: screen.transform);
        Button<QvButton>("dungeon");
        Run(1);
        Tap(0, 0);
        // The button stays where it is but no longer takes touches. The layer of the screen must
        // then let the tap through to the map behind it.
        invitation.ShouldReceiveInput = false;
        RunSeconds(1);
        Tap(0, 0);
        Assert.Equal(["invitation", "dungeon"], fired);
    }

    [Fact]
    public void StateButtonsDoNotCaptureTouches()
    {
        Button<QvStateButton>("a");
        Button<QvStateButton>("b");
        Run(1);
        Tap(0, 0);
        // Unlike ordinary buttons, both react to the same touch.
        Assert.Equal(["a", "b"], fired);
    }

    [Fact]
    public void TheFrontmostLayerReceivesTheTouch()
    {
        var popup = Layer("popup", 10);
        Button<QvButton>("behind");
        Button<QvButton>("popup", 0, popup.transform);
        // A small layer in front of the popup. It has no button, but it keeps the tap at 55, 55
        // from the one behind it.
        Layer("corner", 5, new Rect(50, 50, 10, 10));
        // Button sets only the horizontal position, so the vertical one is added here.
        Button<QvButton>("covered", 55, popup.transform).transform.localPosition = new Vector3(55, 55, 0);
        Run(1);
        Tap(0, 0);
        Tap(55, 55);
        Assert.Equal(["popup"], fired);
        popup.IsEnabled = false;
        Tap(0, 0);
        Assert.Equal(["popup", "behind"], fired);
    }

    /// <summary>The overlay's camera is destroyed with the old scene, and the click looks for another one.</summary>
    [Fact]
    public void AClickDuringAChangeOfTheSceneKeepsTheOrderOfTheLayers()
    {
        var overlay = Layer("overlay", 0);
        Run(1);
        EngineObject.Destroy(Camera.main!.gameObject);
        Run(1);
        // The same scale as before, or the touches would land elsewhere.
        TestSprites.Camera().orthographicSize = Screen.height / 2f;
        Button<QvButton>("corner", parent: Layer("corner", 15, Area).transform);
        Run(1);
        // This click arrives after the change of the camera and makes the overlay look for the new
        // one.
        Tap(100, 0);
        // In front of the corner (10 against 15) and at the same place. If the click had disturbed
        // the order, "corner" would be fired instead.
        Button<QvButton>("popup", parent: Layer("popup", 10).transform);
        Run(1);
        // The overlay has taken the touches until now.
        EngineObject.Destroy(overlay.gameObject);
        Run(1);
        Tap(0, 0);
        Assert.Equal(["popup"], fired);
    }

    [Fact]
    public void AnInvisiblePopupLetsTouchesThrough()
    {
        var node = new GameObject("node").AddComponent<QvOpacityController>();
        Layer("popup", 10).OpacityController = node;
        Button<QvButton>("behind");
        Run(1);
        Tap(0, 0);
        // A visible layer blocks the tap even though it has no button.
        Assert.Empty(fired);
        node.opacity = 0;
        Tap(0, 0);
        Assert.Equal(["behind"], fired);
    }

    [Fact]
    public void TheBackKeyOnlyReachesTheTopmostLayer()
    {
        // Both buttons would react to the back key, but one press must close one layer.
        foreach (var (name, z) in new[] { ("lower", 20f), ("upper", 10f) })
            Button<QvButton>(name, 0, Layer(name, z).transform).TriggerOnCancel = true;
        Run(1);
        Back();
        Assert.Equal(["upper"], fired);
    }

    [Fact]
    public void ATapOutsideCancelsUnlessItWasCaptured()
    {
        var popup = Layer("popup", 10);
        // Decides which points count as outside, here those to the right of 50.
        popup.Layer.CancelCheckDelegate = point => point.X > 50;
        Button<QvButton>("close", 0, popup.transform).TriggerOnCancel = true;
        Button<QvButton>("outside", 100, popup.transform);
        Run(1);
        // Outside, and no button is there, so the tap acts as a cancel and triggers "close" a
        // frame later.
        Tap(70, 0);
        Run(1);
        Assert.Equal(["close"], fired);
        // Also to the right of 50, but the button there captures the touch, so "close" is not
        // triggered again.
        Tap(100, 0);
        Run(2);
        Assert.Equal(["close", "outside"], fired);
    }

    [Fact]
    public void AnExclusiveCaptureCancelsTheTouchForOthers()
    {
        Button<QvButton>("a");
        Run(1);
        Down(0, 0);
        var view = QvInputManager.current.groundLayer.Touches[0];
        // A second handle for the same touch, with a state of its own.
        var drag = view.Retain()!;
        Assert.True(drag.UpgradeToExclusive());
        // Once a touch is exclusive, nobody else can take hold of it.
        Assert.Null(view.Retain());
        Move(1, 0);
        Assert.Equal(QvTouchState.Moved, drag.State);
        // The other handle sees a cancellation while the exclusive one goes on following the
        // finger. The button has lost the touch in the same way, so no tap is fired in the end.
        Assert.Equal(QvTouchState.Canceled, view.State);
        Up(1, 0);
        Assert.Equal(QvTouchState.Ended, drag.State);
        drag.Release();
        // A second release of the same handle has no effect.
        drag.Release();
        Run(1);
        Assert.Empty(QvInputManager.current.groundLayer.Touches);
        Assert.Empty(fired);
    }

    [Fact]
    public void TheMouseWheelScrollsTheListBelowThePointer()
    {
        // Covers -100 to 100 horizontally. Of its length of 350, 100 are visible, so the offset
        // goes up to 250.
        var list = Kit.Scroll(new GameObject("list").transform, 0, 0, 200, 100, length: 350);
        var popup = Layer("popup", -5, new Rect(50, -50, 100, 100));
        Turn(100, -1);
        Turn(0, -1);
        // The first turn was over the popup in front and did nothing. The second moved the list by
        // 100 for one notch.
        Assert.Equal(100, list.offset, 0.01);
        popup.IsEnabled = false;
        // Nine notches would be far too many, so the offset stops at 250.
        Turn(99, -9);
        Assert.Equal(250, list.offset);
        // Just beyond the edge of the list, so nothing moves.
        Turn(101, 1);
        Assert.Equal(250, list.offset);

        static void Turn(float x, float notches)
        {
            InputFeed.PointAt(Pixel(x, 0));
            InputFeed.TurnWheel(notches);
            // Gives the list time to finish its movement.
            Run(60);
        }
    }

    [Fact]
    public void TheScrollIndicatorCanBeDragged()
    {
        var popup = Layer("popup", 0, new Rect(-200, -200, 400, 400)).transform;
        var list = Kit.Scroll(popup, 0, 0, 200, 100, length: 350);
        // A bar beside the list, so touches on it do not touch the entries.
        var mark = Kit.Stretched(popup, "scroll_mark", 110, 0, 10, 100);
        list.ShowPosition(mark);
        Run(2);
        Down(110, 40);
        Move(110, 10);
        // Dragging down by 30 moves the list by half of its 250.
        Assert.Equal(125, list.offset, 0.5);
        Up(110, 10);
        // Pressing near the lower end goes there without a drag.
        Down(110, -49);
        Assert.Equal(250, list.offset);
        (list.length, list.offset) = (list.height, 0); // without hidden entries there is nothing to drag
        Run(1);
        Assert.Equal(0, list.offset);
    }

    [Fact]
    public void ASpriteButtonShowsItsState()
    {
        // TestSprites.Shown gives a number in this order: 0 for the normal picture, 1 for the
        // pressed one and 2 for the disabled one.
        var bundle = TestSprites.Bundle(
            TestSprites.Animation("b"), TestSprites.Animation("b_tap"), TestSprites.Animation("b_disabled"));
        var sprite = TestSprites.Show(bundle, "b");
        var button = sprite.gameObject.AddComponent<QvSpriteButton>(it => it.TouchArea = Area);
        Run(2);
        Assert.Equal(0, TestSprites.Shown(sprite));
        Down(0, 0);
        Run(1);
        Assert.Equal(1, TestSprites.Shown(sprite));
        // The finger is still down but has left the button, which therefore looks normal.
        Move(50, 0);
        Run(1);
        Assert.Equal(0, TestSprites.Shown(sprite));
        // Shows the pressed picture although no finger is on the button.
        button.keepPressed = true;
        Run(1);
        Assert.Equal(1, TestSprites.Shown(sprite));
        button.keepPressed = false;
        // The button is disabled by its own tap, and this must win over the state that follows the
        // release.
        button.Tap = _ => button.IsEnabled = false;
        Up(0, 0);
        Run(1);
        Assert.Equal(QvButtonState.Disabled, button.state);
        Assert.Equal(2, TestSprites.Shown(sprite));
        button.IsEnabled = true;
        Run(2);
        Assert.Equal(0, TestSprites.Shown(sprite));
    }

    /// <summary>Otherwise it would vanish.</summary>
    [Fact]
    public void ADisabledButtonWithoutAPictureForThatShowsItsNormalOne()
    {
        // There is no picture for the disabled state.
        var sprite = TestSprites.Show(TestSprites.Bundle(TestSprites.Animation("b"), TestSprites.Animation("c")), "b");
        var button = sprite.gameObject.AddComponent<QvSpriteButton>(it => it.IsEnabled = false);
        Run(2);
        // A disabled button must take over the new normal picture too, here number 1.
        button.ChangeSprite("c");
        Run(1);
        Assert.Equal(1, TestSprites.Shown(sprite));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AButtonThatIsBlockedWhilePressedDoesNotStayPressed(bool isHidden)
    {
        var sprite = TestSprites.Show(TestSprites.Bundle(TestSprites.Animation("b"), TestSprites.Animation("b_tap")), "b");
        var button = sprite.gameObject.AddComponent<QvSpriteButton>(it => it.TouchArea = Area);
        Run(1);
        Down(0, 0);
        Assert.Equal(QvButtonState.Pressed, button.state);
        Block(true);
        // The button is blocked at this moment and does not see the release. It must have dropped
        // the pressed state by itself when it can be used again.
        Up(0, 0);
        Block(false);
        Run(1);
        Assert.Equal(QvButtonState.Normal, button.state);

        void Block(bool isBlocked)
        {
            // There are two ways to block a button: hide its object or refuse its input.
            if (isHidden)
                button.gameObject.SetActive(!isBlocked);
            else
                button.ShouldReceiveInput = !isBlocked;
        }
    }

    [Fact]
    public void AStateButtonThatIsBlockedWhilePressedDoesNotStayPressed()
    {
        var button = Button<QvStateButton>("a");
        Run(1);
        Down(0, 0);
        Assert.Equal(QvButtonState.Pressed, button.state);
        button.ShouldReceiveInput = false;
        // The finger is still down, so the block itself must end the pressed state.
        Run(1);
        Assert.Equal(QvButtonState.Normal, button.state);
    }

    [Fact]
    public void ButtonAppearancesAreRevertedBeforeTheNextOne()
    {
        var button = Button<QvStateButton>("a");
        button.SupportsDisable = true;
        // Moves the button itself down by 3 while it is pressed.
        var look = button.gameObject.AddComponent<QvSpriteButtonTapShift>(
            it => (it.target, it.tapShift) = (button.transform, new Vector3(0, -3, 0)));
        Run(1);
        Down(0, 0);
        Assert.Equal(-3, button.transform.localPosition.Y);
        // Goes from pressed to disabled directly, without a release. The shift has to be undone on
        // the way, or the button would stay 3 too low.
        button.IsEnabled = false;
        Run(1);
        Assert.Equal(QvButtonState.Disabled, button.state);
        Assert.Equal(0, button.transform.localPosition.Y);
        Assert.NotNull(look);
    }

    [Fact]
    public void ADuplicateTouchIdCancelsTheFirstTouch()
    {
        Run(1);
        Down(0, 0);
        // Kept so that its state can be read after the manager has dropped the touch.
        var first = QvInputManager.current.groundLayer.Touches[0].Retain()!;
        // The same finger goes down again without having been lifted, as if the release had been
        // lost.
        Down(5, 0);
        Assert.Equal(QvTouchState.Canceled, first.State);
        Run(1);
        // The cancelled touch is gone after a frame, and the new one remains.
        Assert.Single(QvInputManager.current.groundLayer.Touches);
        first.Release();
    }

    [Fact]
    public void DisablingAPressedButtonReleasesTheTouch()
    {
        var button = Button<QvButton>("a");
        Run(1);
        Down(0, 0);
        button.gameObject.SetActive(false);
        // The finger is lifted while the button is off. Switching it on again must not turn the
        // old press into a tap.
        Up(0, 0);
        button.gameObject.SetActive(true);
        Run(2);
        Assert.Empty(fired);
    }
}
