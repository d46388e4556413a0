namespace Hexbanner.Engine;

public enum TouchPhase { Began, Moved, Stationary, Ended, Canceled }

/// <summary>A finger, or the mouse with its left button held, in one frame.</summary>
/// <param name="position">Pixels from the lower left corner of the window.</param>
/// <param name="isDirect">False for what points without touching the screen, as a stylus that hovers.</param>
public readonly record struct Touch(int fingerId, TouchPhase phase, Vector2 position, bool isDirect = true);
