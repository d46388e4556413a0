// The reports to the tracking service, until they land themselves: delete this file then.
namespace Hexbanner;

public sealed partial class PlatformExtrasManager
{
    /// <summary>After each sign-in.</summary>
    public static void Check() { }

    public static void TrackNewGame() { }
    public static void TrackRegister() { }
}
