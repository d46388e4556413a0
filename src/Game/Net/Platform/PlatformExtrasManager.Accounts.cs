namespace Hexbanner;

public static partial class PlatformExtrasManager
{
    /// <summary>Nobody is told of new accounts yet.</summary>
    public static void TrackRegister() { }

    /// <summary>After each sign-in.</summary>
    public static void Check() { }
}
