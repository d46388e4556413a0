namespace Hexbanner.Engine;

/// <summary>
/// The keys and the text of a frame. A key that was pressed and released between two frames is reported as pressed in one frame and
/// released in the next. The text before a Tab, the Tab, and all input after it are reported in three frames, because they belong to
/// different text fields.
/// </summary>
internal sealed class KeyQueue
{
    /// <summary>The input that no frame has reported yet, in its order. Text has no key.</summary>
    private readonly List<(KeyCode Key, bool IsDown, string Text)> waiting = [];

    private readonly HashSet<KeyCode> repeating = [];

    /// <summary>The rest of the input belongs to later frames.</summary>
    private bool isFrameFull;

    public readonly HashSet<KeyCode> held = [];
    public readonly HashSet<KeyCode> pressed = [];
    public readonly HashSet<KeyCode> released = [];
    public readonly HashSet<KeyCode> repeated = [];

    public string typed { get; private set; } = "";

    public void Add(KeyCode key, bool isDown) => waiting.Add((key, isDown, ""));

    public void Repeat(KeyCode key) => repeating.Add(key);

    public void Type(string text) => waiting.Add((default, false, text));

    public void NextFrame()
    {
        pressed.Clear();
        released.Clear();
        repeated.Clear();
        repeated.UnionWith(repeating);
        repeating.Clear();
        typed = "";
        isFrameFull = false;
        if (waiting.Count > 0)
            waiting.RemoveAll(Apply);
    }

    /// <summary>False if the input must wait for the next frame.</summary>
    private bool Apply((KeyCode Key, bool IsDown, string Text) input)
    {
        if (isFrameFull)
            return false;
        if (input.Text != "")
        {
            typed += input.Text;
            return true;
        }
        isFrameFull = input is { Key: KeyCode.Tab, IsDown: true };
        if ((isFrameFull && typed != "") || pressed.Contains(input.Key) || released.Contains(input.Key))
            return false;
        if (input.IsDown && held.Add(input.Key))
            pressed.Add(input.Key);
        else if (!input.IsDown && held.Remove(input.Key))
            released.Add(input.Key);
        return true;
    }

    public void Clear()
    {
        waiting.Clear();
        repeating.Clear();
        repeated.Clear();
        held.Clear();
        pressed.Clear();
        released.Clear();
        typed = "";
    }
}
