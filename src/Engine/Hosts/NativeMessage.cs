using SDL;
using static SDL.SDL3;

namespace Hexbanner.Engine;

/// <summary>Shows why the program can't continue.</summary>
public static unsafe class NativeMessage
{
    /// <summary>On the console, and in a message box for players without one.</summary>
    public static void Show(string text)
    {
        Console.Error.WriteLine(text);
        if (Console.IsErrorRedirected)
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, App.Name, text, null);
    }
}
