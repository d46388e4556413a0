namespace Hexbanner;

/// <summary>Accounts that were made at Yandex. Nobody can sign in to them on this platform.</summary>
public sealed class YandexRegisterProvider : UnavailableProvider
{
    public override string trackingCode => "ya";

    public override RegisterProviderOperation Register(Component host)
    {
        Player.current.SkipReservedLogin();
        return RegisterProviderOperation.Fail();
    }
}
