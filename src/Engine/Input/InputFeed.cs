namespace Hexbanner.Engine;

/// <summary>
/// The source of all input: used by the window's host, tests and scripted players. Events are visible from the next frame on;
/// each press and each release lasts at least one frame.
/// </summary>
public static class InputFeed
{
    /// <param name="finger">0 is the mouse; fingers of a touch screen, or of a test, count from 1.</param>
    /// <param name="pixel">From the lower left corner of the window.</param>
    public static void TouchDown(int finger, Vector2 pixel) => Input.fingers.Add(finger, TouchPhase.Began, pixel);

    public static void TouchMove(int finger, Vector2 pixel) => Input.fingers.Add(finger, TouchPhase.Moved, pixel);

    public static void TouchUp(int finger, Vector2 pixel) => Input.fingers.Add(finger, TouchPhase.Ended, pixel);

    /// <summary>Cancels all touches without a tap, for example when the window loses the focus.</summary>
    public static void CancelTouches() => Input.fingers.CancelAll();

    public static void PointAt(Vector2 pixel) => Input.pointer = pixel;

    /// <param name="notches">Upwards is positive.</param>
    public static void TurnWheel(float notches) => Input.turned += notches;

    public static void KeyDown(KeyCode key) => Input.keys.Add(key, true);

    public static void KeyUp(KeyCode key) => Input.keys.Add(key, false);

    /// <summary>Repeats a held key.</summary>
    public static void KeyRepeat(KeyCode key) => Input.keys.Repeat(key);

    /// <summary>Characters as typed on the keyboard, with '\b' for backspace and '\n' for Enter.</summary>
    public static void Type(string text) => Input.keys.Type(text);
}
