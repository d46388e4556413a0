namespace Hexbanner.Engine;

/// <summary>The input since the last frame. It only changes between frames and is filled by <see cref="InputFeed"/>.</summary>
public static class Input
{
    internal static readonly TouchQueue fingers = new();
    internal static readonly KeyQueue keys = new();

    /// <summary>The touches of this frame in the order in which they began. The left mouse button is finger 0.</summary>
    public static IReadOnlyList<Touch> touches => fingers.current;

    /// <summary>The characters typed since the last frame, with '\b' for backspace and '\n' for Enter.</summary>
    public static string typedText => keys.typed;

    /// <summary>The position of the mouse in pixels from the lower left corner.</summary>
    public static Vector2 pointer { get; internal set; }

    /// <summary>The movement of the mouse wheel since the last frame in notches; positive is up.</summary>
    public static float wheel { get; private set; }

    /// <summary>Also true with a mouse: its left button is reported as a touch.</summary>
    public static bool isTouchSupported => true;

    /// <summary>The system clipboard if there is a window, otherwise an internal one.</summary>
    public static string clipboard
    {
        get => readClipboard();
        set => writeClipboard(value);
    }

    /// <summary>True while the key is pressed.</summary>
    public static bool IsHeld(KeyCode key) => keys.held.Contains(key);

    /// <summary>True in the frame in which the key was pressed.</summary>
    public static bool IsPressed(KeyCode key) => keys.pressed.Contains(key);

    /// <summary>True in the frame in which the key was pressed, and for every repetition while it is held.</summary>
    public static bool IsPressedOrRepeated(KeyCode key) => IsPressed(key) || keys.repeated.Contains(key);

    /// <summary>True in the frame in which the key was released.</summary>
    public static bool IsReleased(KeyCode key) => keys.released.Contains(key);

    internal static float turned;

    private static string ownClipboard = "";

    internal static Func<string> readClipboard = ReadOwn;
    internal static Action<string> writeClipboard = WriteOwn;

    private static string ReadOwn() => ownClipboard;
    private static void WriteOwn(string text) => ownClipboard = text;

    internal static void ResetClipboard() => (readClipboard, writeClipboard) = (ReadOwn, WriteOwn);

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
