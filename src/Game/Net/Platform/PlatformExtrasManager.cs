namespace Hexbanner;

public static partial class PlatformExtrasManager
{
    /// <summary>Push notices go to phones; here there is nobody to tell.</summary>
    public static void UpdateTags() { }
}
