namespace Hexbanner;

/// <summary>
/// Distinguishes a mouse that was moved to something from one that rested while it appeared, for example in a new window. Tooltips
/// then wait for the next move, because they would cover what the player is about to read.
/// </summary>
internal struct MouseMoves
{
    /// <summary>In pixels. A click alone can move the mouse a little.</summary>
    private const float MinDistance = 6;

    private Vector2? _last;

    /// <summary>Where the mouse rests; null after it was moved.</summary>
    private Vector2? _rest;

    /// <summary>Call this once per frame. Returns whether the mouse was moved since the thing below it appeared.</summary>
    /// <param name="hasChanged">Something else than in the last frame is below the mouse.</param>
    public bool Follow(bool hasChanged)
    {
        var mouse = Input.pointer;
        if (_last is null || (hasChanged && mouse == _last))
            _rest = mouse;
        else if (_rest is { } rest && Vector2.Distance(rest, mouse) >= MinDistance)
            _rest = null;
        _last = mouse;
        return _rest is null;
    }
}
