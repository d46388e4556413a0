using System.Text;

namespace Hexbanner.Engine;

/// <summary>
/// The keys of a frame. A key that was pressed and released between two frames is reported as pressed in one frame and released
/// in the next.
/// </summary>
internal sealed class KeyQueue
{
    private readonly List<(KeyCode Key, bool IsDown)> waiting = [];
    private readonly HashSet<KeyCode> repeating = [];
    private readonly StringBuilder typing = new();

    /// <summary>
    /// Typed after a Tab that waits. The text before a Tab, the key itself and the text after it are reported in three frames, because
    /// they belong to different text fields.
    /// </summary>
    private readonly StringBuilder typedAfterTab = new();

    public readonly HashSet<KeyCode> held = [];
    public readonly HashSet<KeyCode> pressed = [];
    public readonly HashSet<KeyCode> released = [];
    public readonly HashSet<KeyCode> repeated = [];

    public string typed { get; private set; } = "";

    public void Add(KeyCode key, bool isDown) => waiting.Add((key, isDown));

    public void Repeat(KeyCode key) => repeating.Add(key);

    public void Type(string text) => (isTabWaiting ? typedAfterTab : typing).Append(text);

    private bool isTabWaiting => waiting.Contains((KeyCode.Tab, true));

    public void NextFrame()
    {
        pressed.Clear();
        released.Clear();
        repeated.Clear();
        repeated.UnionWith(repeating);
        repeating.Clear();
        typed = typing.Length == 0 ? "" : typing.ToString();
        typing.Clear();
        var isTabLater = typed != "" && isTabWaiting;
        if (!isTabLater)
        {
            typing.Append(typedAfterTab);
            typedAfterTab.Clear();
        }
        if (waiting.Count > 0)
            ApplyWaiting(isTabLater);
    }

    /// <summary>A method of its own, because its lambda would otherwise allocate memory in every frame.</summary>
    private void ApplyWaiting(bool isTabLater) =>
        waiting.RemoveAll(change => !(isTabLater && change.Key == KeyCode.Tab) && Apply(change.Key, change.IsDown));

    /// <summary>False when the key has already changed in this frame, so that the event must wait.</summary>
    private bool Apply(KeyCode key, bool isDown)
    {
        if (pressed.Contains(key) || released.Contains(key))
            return false;
        if (isDown && held.Add(key))
            pressed.Add(key);
        else if (!isDown && held.Remove(key))
            released.Add(key);
        return true;
    }

    public void Clear()
    {
        waiting.Clear();
        repeating.Clear();
        repeated.Clear();
        typing.Clear();
        typedAfterTab.Clear();
        held.Clear();
        pressed.Clear();
        released.Clear();
        typed = "";
    }
}
