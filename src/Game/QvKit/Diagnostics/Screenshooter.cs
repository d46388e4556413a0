namespace Hexbanner;

/// <summary>Marks objects that were made for taking pictures of the game.</summary>
public sealed class Screenshooter : Component
{
    /// <summary>There is one set of pictures for all screens.</summary>
    public static bool isRetina => false;
}
