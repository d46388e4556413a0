/*
 * Maps SDL key codes to the engine's KeyCode for WindowInput, which drops a key that comes out as
 * None. Find moves letters, digits and F1 to F12 by their distance from the start of their range,
 * so SDLK_C, two after SDLK_A, becomes KeyCode.A + 2. This needs both enumerations to be
 * consecutive and in the same order within each range.
 */
using SDL;

namespace Hexbanner.Engine;

/// <summary>Translates key codes. Letters depend on the player's keyboard layout, or the Latin one beside it.</summary>
internal static class WindowKeys
{
    /// <summary>
    /// Keys outside Find's ranges, except Space. A missing key yields default(KeyCode), which has
    /// to stay KeyCode.None, so a new key needs an entry here or an arm in Find.
    /// </summary>
    private static readonly Dictionary<SDL_Keycode, KeyCode> special = new()
    {
        [SDL_Keycode.SDLK_ESCAPE] = KeyCode.Escape,
        [SDL_Keycode.SDLK_RETURN] = KeyCode.Enter,
        [SDL_Keycode.SDLK_KP_ENTER] = KeyCode.KeypadEnter,
        [SDL_Keycode.SDLK_TAB] = KeyCode.Tab,
        [SDL_Keycode.SDLK_BACKSPACE] = KeyCode.Backspace,
        [SDL_Keycode.SDLK_INSERT] = KeyCode.Insert,
        [SDL_Keycode.SDLK_DELETE] = KeyCode.Delete,
        [SDL_Keycode.SDLK_RIGHT] = KeyCode.Right,
        [SDL_Keycode.SDLK_LEFT] = KeyCode.Left,
        [SDL_Keycode.SDLK_DOWN] = KeyCode.Down,
        [SDL_Keycode.SDLK_UP] = KeyCode.Up,
        [SDL_Keycode.SDLK_PAGEUP] = KeyCode.PageUp,
        [SDL_Keycode.SDLK_PAGEDOWN] = KeyCode.PageDown,
        [SDL_Keycode.SDLK_HOME] = KeyCode.Home,
        [SDL_Keycode.SDLK_END] = KeyCode.End,
        [SDL_Keycode.SDLK_LSHIFT] = KeyCode.LeftShift,
        [SDL_Keycode.SDLK_LCTRL] = KeyCode.LeftControl,
        [SDL_Keycode.SDLK_LALT] = KeyCode.LeftAlt,
        [SDL_Keycode.SDLK_LGUI] = KeyCode.LeftSuper,
        [SDL_Keycode.SDLK_RSHIFT] = KeyCode.RightShift,
        [SDL_Keycode.SDLK_RCTRL] = KeyCode.RightControl,
        [SDL_Keycode.SDLK_RALT] = KeyCode.RightAlt,
        [SDL_Keycode.SDLK_RGUI] = KeyCode.RightSuper,
    };

    /// <summary><see cref="KeyCode.None"/> for unknown keys.</summary>
    public static KeyCode Find(SDL_Keycode key) => key switch
    {
        >= SDL_Keycode.SDLK_A and <= SDL_Keycode.SDLK_Z => KeyCode.A + (int)(key - SDL_Keycode.SDLK_A),
        >= SDL_Keycode.SDLK_0 and <= SDL_Keycode.SDLK_9 => KeyCode.D0 + (int)(key - SDL_Keycode.SDLK_0),
        >= SDL_Keycode.SDLK_F1 and <= SDL_Keycode.SDLK_F12 => KeyCode.F1 + (int)(key - SDL_Keycode.SDLK_F1),
        SDL_Keycode.SDLK_SPACE => KeyCode.Space,
        _ => special.GetValueOrDefault(key),
    };
}
