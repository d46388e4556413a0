/*
 * Keeps Apple accounts in the provider table without a sign-in of its own. Both community methods
 * open their page at once and return null, because there is no operation to wait for.
 */
namespace Hexbanner;

/// <summary>Accounts registered with Apple on other platforms. Signing in isn't possible here.</summary>
public sealed class AppleRegisterProvider : UnavailableProvider
{
    public override string trackingCode => "apple";

    public override bool hasGameGroup => EmailRegisterProvider.gameGroupUrl != "";
    /// <summary>
    /// Unlike the check in RegisterProvider, this stays true when both community URLs are equal.
    /// </summary>
    public override bool hasPlatformGroup => GameConfig.gameUrl != "";

    public override void DoAwake() { }

    public override RegisterProviderOperation? JoinPlatformGroup()
    {
        PlatformUtilities.OpenUrl(GameConfig.gameUrl);
        return null;
    }

    public override RegisterProviderOperation? JoinGameGroup()
    {
        EmailRegisterProvider.OpenGameGroup();
        return null;
    }
}
