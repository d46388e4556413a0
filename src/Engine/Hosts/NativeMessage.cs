using SDL;
using static SDL.SDL3;

namespace Hexbanner.Engine;

/// <summary>Tells whoever started the program why it can't go on.</summary>
public static unsafe class NativeMessage
{
    /// <summary>On the terminal; and in a window for those who have none.</summary>
    public static void Show(string text)
    {
        Console.Error.WriteLine(text);
        if (Console.IsErrorRedirected)
            SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, App.Name, text, null);
    }
}
