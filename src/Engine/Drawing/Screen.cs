namespace Hexbanner.Engine;

public readonly record struct Resolution(int width, int height);

/// <summary>The window, in pixels. Hosts keep the size up to date and carry out what is asked here.</summary>
public static class Screen
{
    public static int width { get; internal set; } = 1280;
    public static int height { get; internal set; } = 720;

    public static bool isFullScreen { get; set; }
    public static bool verticalSync { get; set; } = true;

    /// <summary>What the monitor offers, the smallest first.</summary>
    public static IReadOnlyList<Resolution> resolutions { get; internal set; } = [new(1280, 720)];

    /// <summary>Set by the game, carried out by the host before the next picture.</summary>
    internal static Resolution? requested;

    public static void SetResolution(int newWidth, int newHeight, bool fullScreen)
    {
        requested = new Resolution(newWidth, newHeight);
        isFullScreen = fullScreen;
    }
}
