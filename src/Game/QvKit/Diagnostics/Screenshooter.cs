namespace Hexbanner;

/// <summary>Marks objects that were created for screenshots.</summary>
public sealed class Screenshooter : Component
{
    /// <summary>The textures are the same for all screens.</summary>
    public static bool isRetina => false;
}
