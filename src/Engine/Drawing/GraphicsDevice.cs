using Raylib_cs;

namespace Hexbanner.Engine;

/// <summary>What the window's host calls to get a picture.</summary>
internal static class GraphicsDevice
{
    /// <summary>The window is open: textures and shaders can be made.</summary>
    public static void Open() { }

    /// <summary>Draws what all cameras see; the host has begun the picture and ends it.</summary>
    public static void DrawFrame() => Raylib.ClearBackground(new Raylib_cs.Color(27, 16, 48, 255));

    public static void Close() { }
}
