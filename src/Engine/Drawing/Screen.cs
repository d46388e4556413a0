namespace Hexbanner.Engine;

public readonly record struct Resolution(int width, int height);

/// <summary>The rendered area of the window in pixels. The host updates its size and executes the requests made here.</summary>
public static class Screen
{
    /// <summary>The supported aspect ratios. Other windows get black bars, so that nothing is cut off.</summary>
    private const double Narrowest = 4.0 / 3, Widest = 2.4;

    public static int width { get; internal set; } = 1280;
    public static int height { get; internal set; } = 720;

    /// <summary>The size of the whole window including the bars.</summary>
    internal static Resolution window { get; private set; } = new(1280, 720);

    /// <summary>The width of the bars at the sides, and the height of those at the top and bottom.</summary>
    internal static Resolution bars { get; private set; }

    public static bool isFullScreen { get; set; }
    public static bool verticalSync { get; set; } = true;

    /// <summary>Prevents the screen saver, and the dimming or locking of the screen.</summary>
    public static bool isKeptAwake { get; set; }

    /// <summary>Requests the player's attention when another window is active.</summary>
    public static void CallPlayer() => isCalling = true;

    internal static bool isCalling;

    /// <summary>The resolutions of the monitor in ascending order.</summary>
    public static IReadOnlyList<Resolution> resolutions { get; internal set; } = [new(1280, 720)];

    /// <summary>Set by the game, applied by the host before the next frame.</summary>
    internal static Resolution? requested;

    public static void SetResolution(int newWidth, int newHeight, bool fullScreen)
    {
        requested = new Resolution(newWidth, newHeight);
        isFullScreen = fullScreen;
    }

    internal static void FitInto(int windowWidth, int windowHeight)
    {
        window = new Resolution(windowWidth, windowHeight);
        width = Math.Min(windowWidth, (int)Math.Round(windowHeight * Widest));
        height = Math.Min(windowHeight, (int)Math.Round(windowWidth / Narrowest));
        bars = new Resolution((windowWidth - width) / 2, (windowHeight - height) / 2);
    }
}
