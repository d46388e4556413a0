namespace Hexbanner.Engine;

/// <summary>
/// Where input comes from: the window's host writes here, and so does a test or a scripted player.
/// Everything is seen from the next frame on, and lasts at least one frame as pressed, then one as released.
/// </summary>
public static class InputFeed
{
    public static void TouchDown(int finger, Vector2 pixel) { }

    public static void TouchMove(int finger, Vector2 pixel) { }

    public static void TouchUp(int finger, Vector2 pixel) { }

    public static void TouchCancel(int finger) { }

    public static void KeyDown(KeyCode key) { }

    public static void KeyUp(KeyCode key) { }

    public static void Type(string text) { }
}
