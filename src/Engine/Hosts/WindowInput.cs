/*
 * Drains the window's event queue when the host calls Read and hands mouse, wheel, keys and text
 * on to InputFeed. Take deals with the input itself and leaves changes of the window's state to
 * TakeState. The left mouse button is reported as touch 0, so isMouseDown has to stay in step with
 * the touches sent. The host polls the two public flags; isClosing is never reset, while
 * isWindowChanged starts anew with each Read.
 */
using SDL;
using static SDL.SDL3;

namespace Hexbanner.Engine;

/// <summary>Forwards the window's events in the order in which they occurred.</summary>
internal sealed unsafe class WindowInput
{
    private const int Mouse = 0;

    private bool isMouseDown;

    /// <summary>The player wants to close the window.</summary>
    public bool isClosing { get; private set; }

    /// <summary>The size or state of the window has changed since the last <see cref="Read"/>.</summary>
    public bool isWindowChanged { get; private set; }

    public void Read()
    {
        // Cleared first, so that the flag covers the events of this call alone when the host
        // decides whether to store the placement.
        isWindowChanged = false;
        SDL_Event message;
        while (SDL_PollEvent(&message))
            Take(message);
    }

    /// <summary>For tools without user input: processes the events, but ignores them.</summary>
    public static void Ignore()
    {
        // Flushing drops what is already queued, so the system's pending events have to be
        // collected first.
        SDL_PumpEvents();
        SDL_FlushEvents(SDL_EventType.SDL_EVENT_FIRST, SDL_EventType.SDL_EVENT_LAST);
    }

    private void Take(in SDL_Event message)
    {
        switch (message.Type)
        {
            case SDL_EventType.SDL_EVENT_QUIT:
                isClosing = true;
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                Move(message.motion.x, message.motion.y);
                break;
            // The condition covers both press and release. Other buttons end up in TakeState,
            // which has no case for them.
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN or SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP
                when message.button.Button == SDLButton.SDL_BUTTON_LEFT:
                Press(message.button);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                InputFeed.TurnWheel(message.wheel.y);
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                HandleKey(message.key);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                InputFeed.Type(message.text.GetText() ?? "");
                break;
            default:
                TakeState(message.Type);
                break;
        }
    }

    private void TakeState(SDL_EventType type)
    {
        switch (type)
        {
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                // Otherwise, later moves would still be sent for the cancelled touch.
                isMouseDown = false;
                InputFeed.CancelTouches();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN or SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN:
                // Sets the request and the known state together, so that WindowFrame.Follow sees
                // no difference and doesn't switch again.
                WindowFrame.TakeFullScreen(type == SDL_EventType.SDL_EVENT_WINDOW_ENTER_FULLSCREEN);
                isWindowChanged = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESIZED
                or SDL_EventType.SDL_EVENT_WINDOW_MAXIMIZED or SDL_EventType.SDL_EVENT_WINDOW_RESTORED:
                isWindowChanged = true;
                break;
        }
    }

    private void Move(float x, float y)
    {
        var pixel = PixelAt(x, y);
        InputFeed.PointAt(pixel);
        if (isMouseDown)
            InputFeed.TouchMove(Mouse, pixel);
    }

    private void Press(in SDL_MouseButtonEvent button)
    {
        var pixel = PixelAt(button.x, button.y);
        InputFeed.PointAt(pixel);
        isMouseDown = button.down;
        if (isMouseDown)
            InputFeed.TouchDown(Mouse, pixel);
        else
            InputFeed.TouchUp(Mouse, pixel);
    }

    /// <summary>The window uses system units from its upper left corner.</summary>
    private static Vector2 PixelAt(float x, float y)
    {
        // Flips the y axis in window units, then scales to pixels and takes off the bars. In a
        // window 720 units high with density 2, (10, 700) becomes (20, 40), and with bars of 0 by
        // 10 it ends as (20, 30).
        var place = new Vector2(x, NativeWindow.size.height - y) * NativeWindow.density;
        return place - new Vector2(Screen.bars.width, Screen.bars.height);
    }

    private static void HandleKey(in SDL_KeyboardEvent message)
    {
        var key = WindowKeys.Find(message.key);
        if (key == KeyCode.None)
            return;
        var isAltHeld = (message.mod & SDL_Keymod.SDL_KMOD_ALT) != 0;
        if (!message.down)
            InputFeed.KeyUp(key);
        else if (message.repeat)
            InputFeed.KeyRepeat(key);
        else
        {
            // Repeats don't get here, so holding the key toggles once. WindowFrame.Follow applies
            // the request when the next frame is presented.
            if (key == KeyCode.F11 || (key == KeyCode.Enter && isAltHeld))
                Screen.isFullScreen = !Screen.isFullScreen;
            InputFeed.KeyDown(key);
        }
        if (message.down && key == KeyCode.Backspace)
            InputFeed.Type("\b");
        // Alt suppresses the line break, since Alt+Enter is the shortcut for full screen. Repeats
        // do type one.
        if (message.down && !isAltHeld && key is KeyCode.Enter or KeyCode.KeypadEnter)
            InputFeed.Type("\n");
    }
}
