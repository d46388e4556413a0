namespace Hexbanner;

/// <summary>Accounts that were made at Apple. Nobody can sign in to them on this platform.</summary>
public sealed class AppleRegisterProvider : UnavailableProvider
{
    public override string trackingCode => "apple";

    public override bool hasGameGroup => EmailRegisterProvider.gameGroupUrl != "";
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
