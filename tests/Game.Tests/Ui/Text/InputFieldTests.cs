/*
 * Tests focus, typing, the tab key, the clipboard and visibility with a form of one text field and
 * one password field. The constructor builds the form, and the helpers Type, Press and Tap feed
 * input and then run frames, because the fields take it in only as frames run.
 * WhatIsTypedRightAfterTabBelongsToTheNextField feeds its keys directly, since the helpers would
 * spread them over several frames.
 */
namespace Hexbanner.Tests;

/// <summary>Input fields as created by the UI kit.</summary>
public class InputFieldTests : GameTest
{
    private readonly QvOpacityController form;
    private readonly InputField name;
    private readonly InputField word;

    public InputFieldTests()
    {
        new GameObject("camera").AddComponent<Camera>();
        form = new GameObject("form").AddComponent<QvOpacityController>();
        form.gameObject.AddComponent<TouchLayerArea>(it => it.FullScreen = true);
        // The 10 is the greatest length of the text: "Aldwin" with " the Bold" typed behind it
        // ends as "Aldwin the".
        name = Kit.TextField(form.transform, "Aldwin", 0, 50, 300, 10);
        word = Kit.PasswordField(form.transform, 0, -50, 300, "Password");
        Run(2);
    }

    [Fact]
    public void TypedTextGoesToTheFocusedField()
    {
        var (changes, ends) = (0, new List<string>());
        name.onValueChanged = _ => changes++;
        name.onEndEdit = ends.Add;
        // No field has the focus yet, so this text must go nowhere.
        Type("lost");
        // The touch lands to the right of the short text, which puts the cursor at its end.
        Tap(name, 140);
        Type(" the Bold");
        Assert.Equal("Aldwin the", name.text);
        Press(KeyCode.Home);
        Press(KeyCode.Delete);
        Type("B");
        // The three changes are the text typed at once, the deletion and the "B". Moving the
        // cursor with Home doesn't count.
        Assert.Equal(("Bldwin the", 3), (name.text, changes));
        Type("\n");
        Assert.Equal("Bldwin the", Assert.Single(ends));
        Assert.False(name.isSelected);
    }

    [Fact]
    public void TabCyclesThroughTheFields()
    {
        name.ActivateInputField();
        Press(KeyCode.Tab);
        Assert.True(word.isSelected);
        Press(KeyCode.Tab);
        Assert.True(name.isSelected);
        // Going back from the first field wraps around to the last one.
        Press(KeyCode.Tab, KeyCode.LeftShift);
        Assert.True(word.isSelected);
    }

    /// <summary>A slow frame receives several keys at once.</summary>
    [Fact]
    public void WhatIsTypedRightAfterTabBelongsToTheNextField()
    {
        // Activating a field selects its text, so "Ada" replaces "Aldwin" instead of being added
        // to it.
        name.ActivateInputField();
        InputFeed.Type("Ada");
        InputFeed.KeyDown(KeyCode.Tab);
        InputFeed.Type("secret");
        InputFeed.KeyUp(KeyCode.Tab);
        Run(3);
        Assert.Equal(("Ada", "secret"), (name.text, word.text));
    }

    [Fact]
    public void PasswordsCannotBeCopied()
    {
        name.ActivateInputField();
        // The whole name is selected by the activation, so cutting empties the field.
        Press(KeyCode.X, KeyCode.LeftControl);
        Assert.Equal(("", "Aldwin"), (name.text, Input.clipboard));
        Input.clipboard = "Mor\ngana";
        Press(KeyCode.V, KeyCode.LeftControl);
        // The field has a single line, so the line break from the clipboard becomes a space.
        Assert.Equal("Mor gana", name.text);
        Press(KeyCode.Tab);
        Type("secret");
        Assert.Equal("••••••", word.label.text);
        Press(KeyCode.A, KeyCode.LeftControl);
        Press(KeyCode.C, KeyCode.LeftControl);
        // The clipboard still holds the earlier text with its line break, so copying the selected
        // password has changed nothing.
        Assert.Equal("Mor\ngana", Input.clipboard);
    }

    [Fact]
    public void CoveredAndInvisibleFieldsIgnoreInput()
    {
        var cover = new GameObject("cover").AddComponent<TouchLayerArea>(it => it.FullScreen = true);
        // The smaller Z brings the cover in front of the form, where it catches the touch.
        cover.transform.localPosition = new Vector3(0, 0, -5);
        Run(2);
        Tap(name, 0);
        Assert.False(name.isSelected);
        EngineObject.Destroy(cover.gameObject);
        Run(1);
        Tap(name, 0);
        Assert.True(name.isSelected);
        form.opacity = 0;
        Run(2);
        // A field that fades out with its form loses the focus as well, or typing would still
        // change it unseen.
        Assert.False(name.isSelected);
        Assert.Equal(0, name.label.color.a);
    }

    private static void Type(string text)
    {
        InputFeed.Type(text);
        Run(1);
    }

    /// <summary>
    /// The held key goes down first and comes up last, so it counts as held in the frame that
    /// handles the other key. Without one, KeyCode.None is fed.
    /// </summary>
    private static void Press(KeyCode key, KeyCode held = KeyCode.None)
    {
        InputFeed.KeyDown(held);
        InputFeed.KeyDown(key);
        Run(1);
        InputFeed.KeyUp(key);
        InputFeed.KeyUp(held);
        Run(2);
    }

    /// <summary>
    /// The distance is measured in world units from the field's position and decides where in the
    /// text the cursor lands.
    /// </summary>
    private static void Tap(InputField field, float right)
    {
        var place = field.transform.position + new Vector3(right, 0, 0);
        InputFeed.TouchDown(1, Camera.main!.WorldToScreen(place));
        InputFeed.TouchUp(1, Camera.main.WorldToScreen(place));
        Run(3);
    }
}
