namespace Hexbanner;

/// <summary>Accounts registered with Yandex on other platforms. Signing in isn't possible here.</summary>
public sealed class YandexRegisterProvider : UnavailableProvider
{
    public override string trackingCode => "ya";

    public override RegisterProviderOperation Register(Component host)
    {
        Player.current.SkipReservedLogin();
        return RegisterProviderOperation.Fail();
    }
}
