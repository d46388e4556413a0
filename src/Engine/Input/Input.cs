namespace Hexbanner.Engine;

/// <summary>What the player did since the last frame. It changes only between frames; <see cref="InputFeed"/> fills it.</summary>
public static class Input
{
    internal static readonly TouchQueue fingers = new();
    internal static readonly KeyQueue keys = new();

    /// <summary>The fingers of this frame, the first to touch first. The left mouse button is finger 0.</summary>
    public static IReadOnlyList<Touch> touches => fingers.current;

    /// <summary>The characters typed since the last frame, with '\b' for backspace and '\n' for Enter.</summary>
    public static string typedText => keys.typed;

    /// <summary>Where the mouse points, in pixels from the lower left corner.</summary>
    public static Vector2 pointer { get; internal set; }

    /// <summary>How many notches the mouse wheel was turned since the last frame; upwards is positive.</summary>
    public static float wheel { get; private set; }

    /// <summary>True also with a mouse: its left button is a finger.</summary>
    public static bool isTouchSupported => true;

    /// <summary>That of the system when there is a window, else the game's own.</summary>
    public static string clipboard
    {
        get => readClipboard();
        set => writeClipboard(value);
    }

    /// <summary>True while the key is held.</summary>
    public static bool IsHeld(KeyCode key) => keys.held.Contains(key);

    /// <summary>True in the frame in which the key went down.</summary>
    public static bool IsPressed(KeyCode key) => keys.pressed.Contains(key);

    /// <summary>True in the frame in which the key went down, and again and again while it is held.</summary>
    public static bool IsStruck(KeyCode key) => IsPressed(key) || keys.repeated.Contains(key);

    /// <summary>True in the frame in which the key came up.</summary>
    public static bool IsReleased(KeyCode key) => keys.released.Contains(key);

    internal static float turned;

    private static string ownClipboard = "";

    internal static Func<string> readClipboard = ReadOwn;
    internal static Action<string> writeClipboard = WriteOwn;

    private static string ReadOwn() => ownClipboard;
    private static void WriteOwn(string text) => ownClipboard = text;

    internal static void ForgetClipboard() => (readClipboard, writeClipboard) = (ReadOwn, WriteOwn);

    internal static void NextFrame()
    {
        fingers.NextFrame();
        keys.NextFrame();
        wheel = turned;
        turned = 0;
    }

    internal static void Reset()
    {
        fingers.Clear();
        keys.Clear();
        pointer = default;
        wheel = 0;
        turned = 0;
        ownClipboard = "";
    }
}
