namespace Hexbanner.Engine;

/// <summary>The window's picture. Needs an open window; hosts call it, nobody else.</summary>
public static class Drawing
{
    /// <summary>After the window has opened: loads shaders and buffers.</summary>
    public static void Start() { }

    /// <summary>Draws what all cameras see. The host begins the frame and swaps the buffers.</summary>
    public static void DrawFrame() { }

    /// <summary>Draws a frame and returns it as a PNG file.</summary>
    public static byte[] Screenshot() => throw new NotImplementedException();

    /// <summary>Before the window closes.</summary>
    public static void Stop() { }
}
