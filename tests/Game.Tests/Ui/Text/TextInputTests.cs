/*
 * Tests TextInput, which handles focus and state, together with TextInputControl, which keeps the
 * text, its greatest length and the placeholder. Both sit on one label in the middle of the
 * screen. Listeners record the state changes and the ends of input in two lists, which the tests
 * compare after feeding touches and keys and running frames.
 */
namespace Hexbanner.Tests;

public class TextInputTests : GameTest
{
    /// <summary>
    /// The label is created at the origin, which the camera shows in the middle of the screen.
    /// </summary>
    private static readonly Vector2 inside = new Vector2(Screen.width, Screen.height) / 2;

    private readonly TextInput input;
    private readonly TextInputControl control;
    private readonly List<TextInputState> states = [];
    private readonly List<bool> done = [];

    public TextInputTests()
    {
        new GameObject("camera").AddComponent<Camera>();
        var label = Kit.Label(new GameObject("form").transform, "ab", 0, 0, TextLook.Paper).gameObject;
        input = label.AddComponent<TextInput>(it => it.touchArea = new Rect(-100, -20, 200, 40));
        control = label.AddComponent<TextInputControl>(it => (it.maxLength, it.emptyPlaceholder) = (5, "Name?"));
        input.onStateChanged.AddListener(changed => states.Add(changed.state));
        input.onDone.AddListener((_, byEnter) => done.Add(byEnter));
        Run(1);
    }

    [Fact]
    public void TypedTextIsAcceptedUntilEnter()
    {
        Type("ignored");
        Tap(inside, inside);
        Assert.Equal(TextInputState.Focused, input.state);
        // The backspace turns "ab" into "a"; of the letters after it only "cdef" fit into the five
        // allowed.
        Type("\bcdefgh");
        Assert.Equal("acdef", control.text);
        Assert.StartsWith("acdef", control.GetComponent<QvTextMesh>()!.text);
        // All three characters arrive in one frame: the backspace leaves "acde", Enter ends the
        // input and the "x" after it is dropped.
        Type("\b\nx");
        Assert.Equal(("acde", TextInputState.Normal), (control.text, input.state));
        Assert.Equal([true], done);
    }

    [Fact]
    public void OnlyATapThatEndsInsideSetsTheFocus()
    {
        // The touch area reaches only 20 units up from its middle, so 200 pixels higher is meant
        // to be well outside.
        var outside = inside + new Vector2(0, 200);
        Tap(inside, outside);
        Assert.Equal(TextInputState.Normal, input.state);
        Tap(inside, inside);
        control.text = "";
        Tap(outside, outside);
        // False tells that the input ended without Enter, here by a tap elsewhere. The empty text
        // then gives way to the placeholder.
        Assert.Equal([false], done);
        Assert.Equal("Name?", control.GetComponent<QvTextMesh>()!.text);
    }

    [Fact]
    public void StateChangesPassThroughNormal()
    {
        input.SetFocused(true);
        input.isEnabled = false;
        Run(1);
        // Disabling a focused input reports Normal first, so a listener that waits for the end of
        // the focus isn't skipped.
        Assert.Equal([TextInputState.Focused, TextInputState.Normal, TextInputState.Disabled], states);
    }

    private static void Type(string text)
    {
        InputFeed.Type(text);
        Run(1);
    }

    private static void Tap(Vector2 from, Vector2 to)
    {
        InputFeed.TouchDown(1, from);
        InputFeed.TouchMove(1, to);
        InputFeed.TouchUp(1, to);
        Run(4);
    }
}
