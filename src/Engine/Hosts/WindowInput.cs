using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>Hands on what the window reports, once after each of its polls.</summary>
internal sealed class WindowInput
{
    private const int Mouse = 0;

    private readonly List<KeyboardKey> down = [];
    private bool hadFocus;

    private static bool isAltHeld => Raylib.IsKeyDown(KeyboardKey.LeftAlt) || Raylib.IsKeyDown(KeyboardKey.RightAlt);

    public void Read()
    {
        ReadMouse();
        ReadKeys();
        ReadText();
    }

    private void ReadMouse()
    {
        // On some screens the window counts in units that are larger than its pixels.
        var height = Raylib.GetRenderHeight();
        var place = Raylib.GetMousePosition() * height / Math.Max(1, Raylib.GetScreenHeight());
        var pixel = new Vector2(place.X - Screen.bars.width, height - place.Y - Screen.bars.height);
        InputFeed.PointAt(pixel);
        InputFeed.TurnWheel(Raylib.GetMouseWheelMove());
        if (Raylib.IsMouseButtonPressed(MouseButton.Left))
            InputFeed.TouchDown(Mouse, pixel);
        else if (Raylib.IsMouseButtonReleased(MouseButton.Left))
            InputFeed.TouchUp(Mouse, pixel);
        else if (Raylib.IsMouseButtonDown(MouseButton.Left))
            InputFeed.TouchMove(Mouse, pixel);
        if (hadFocus && !Raylib.IsWindowFocused())
            InputFeed.CancelTouches();
        hadFocus = Raylib.IsWindowFocused();
    }

    private void ReadKeys()
    {
        for (var i = down.Count - 1; i >= 0; i--)
        {
            if (Raylib.IsKeyPressedRepeat(down[i]))
                InputFeed.KeyRepeat((KeyCode)down[i]);
            if (Raylib.IsKeyDown(down[i]))
                continue;
            InputFeed.KeyUp((KeyCode)down[i]);
            down.RemoveAt(i);
        }
        while ((KeyboardKey)Raylib.GetKeyPressed() is var key && key != KeyboardKey.Null)
        {
            if (key == KeyboardKey.F11 || (key == KeyboardKey.Enter && isAltHeld))
                Screen.isFullScreen = !Screen.isFullScreen;
            InputFeed.KeyDown((KeyCode)key);
            down.Add(key);
        }
    }

    private static void ReadText()
    {
        while (Raylib.GetCharPressed() is var character and not 0)
            InputFeed.Type(char.ConvertFromUtf32(character));
        if (IsStruck(KeyboardKey.Backspace))
            InputFeed.Type("\b");
        if (!isAltHeld && (IsStruck(KeyboardKey.Enter) || IsStruck(KeyboardKey.KpEnter)))
            InputFeed.Type("\n");
    }

    private static bool IsStruck(KeyboardKey key) => Raylib.IsKeyPressed(key) || Raylib.IsKeyPressedRepeat(key);
}
