namespace Hexbanner.Engine;

public readonly record struct Resolution(int width, int height);

/// <summary>The picture in the window, in pixels. Hosts keep the size up to date and carry out what is asked here.</summary>
public static class Screen
{
    /// <summary>The shapes that screens are laid out for. Other windows get black bars, so that nothing is cut off.</summary>
    private const double Narrowest = 4.0 / 3, Widest = 2.4;

    public static int width { get; internal set; } = 1280;
    public static int height { get; internal set; } = 720;

    /// <summary>The inside of the whole window, with its bars.</summary>
    internal static Resolution window { get; private set; } = new(1280, 720);

    /// <summary>The width of each bar at the sides, and the height of those below and above.</summary>
    internal static Resolution bars { get; private set; }

    public static bool isFullScreen { get; set; }
    public static bool verticalSync { get; set; } = true;

    /// <summary>While true, the system neither starts its screen saver nor dims or locks the screen.</summary>
    public static bool isKeptAwake { get; set; }

    /// <summary>Asks for the player's attention, should he be looking at another window.</summary>
    public static void CallPlayer() => isCalling = true;

    internal static bool isCalling;

    /// <summary>What the monitor offers, the smallest first.</summary>
    public static IReadOnlyList<Resolution> resolutions { get; internal set; } = [new(1280, 720)];

    /// <summary>Set by the game, carried out by the host before the next picture.</summary>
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
