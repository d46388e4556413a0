namespace Hexbanner.Engine;

/// <summary>What the player did since the last frame. It changes only between frames.</summary>
public static partial class Input
{
    /// <summary>The fingers of this frame, the first to touch first. The left mouse button is finger 0.</summary>
    public static IReadOnlyList<Touch> touches => [];

    /// <summary>The characters typed since the last frame, with '\b' for backspace and '\n' for Enter.</summary>
    public static string typedText => "";

    /// <summary>Where the mouse points, in pixels from the lower left corner.</summary>
    public static Vector2 pointer => default;

    public static bool isTouchSupported => true;

    public static string clipboard { get; set; } = "";

    /// <summary>True while the key is held.</summary>
    public static bool IsHeld(KeyCode key) => false;

    /// <summary>True in the frame in which the key went down.</summary>
    public static bool IsPressed(KeyCode key) => false;

    /// <summary>True in the frame in which the key came up.</summary>
    public static bool IsReleased(KeyCode key) => false;
}
