namespace Hexbanner.Engine;

/// <summary>
/// Where input comes from: the window's host writes here, and so does a test or a scripted player.
/// Everything is seen from the next frame on, and lasts at least one frame as pressed, then one as released.
/// </summary>
public static class InputFeed
{
    /// <param name="finger">0 is the mouse; fingers of a touch screen, or of a test, count from 1.</param>
    /// <param name="pixel">From the lower left corner of the window.</param>
    public static void TouchDown(int finger, Vector2 pixel) => Input.fingers.Add(finger, TouchPhase.Began, pixel);

    public static void TouchMove(int finger, Vector2 pixel) => Input.fingers.Add(finger, TouchPhase.Moved, pixel);

    public static void TouchUp(int finger, Vector2 pixel) => Input.fingers.Add(finger, TouchPhase.Ended, pixel);

    /// <summary>Takes all fingers off the screen without a tap, as when the window loses the focus.</summary>
    public static void CancelTouches() => Input.fingers.CancelAll();

    public static void PointAt(Vector2 pixel) => Input.pointer = pixel;

    /// <param name="notches">Upwards is positive.</param>
    public static void TurnWheel(float notches) => Input.turned += notches;

    public static void KeyDown(KeyCode key) => Input.keys.Add(key, true);

    public static void KeyUp(KeyCode key) => Input.keys.Add(key, false);

    /// <summary>A key that is held strikes again.</summary>
    public static void KeyRepeat(KeyCode key) => Input.keys.Repeat(key);

    /// <summary>Characters as the keyboard makes them, with '\b' for backspace and '\n' for Enter.</summary>
    public static void Type(string text) => Input.keys.Type(text);
}
