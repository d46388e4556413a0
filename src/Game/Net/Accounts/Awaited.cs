// Sign-ins through other companies, until they land themselves: each says that it can't be used yet. Delete this
// file then.
namespace Hexbanner;

/// <summary>
/// Answers the player when he chooses a sign-in that isn't available: registering, authenticating
/// and continuing tell him so and return an operation that has already failed. The calls that
/// aren't overridden here, such as QuickLogin and NewGame, fail without a message.
/// </summary>
public abstract class AwaitedProvider(string code) : UnavailableProvider
{
    public override string trackingCode => code;

    public override RegisterProviderOperation Register(Component host) => Refuse();
    public override RegisterProviderOperation Authenticate(Component host, RegType type) => Refuse();
    public override RegisterProviderOperation ContinueGame(Component host) => Refuse();
    public override void InviteFriends(CityMan spot) => NotYet.Tell();

    /// <summary>
    /// The message comes with the failure, so a caller only has to handle a failed operation.
    /// </summary>
    private static RegisterProviderOperation Refuse()
    {
        NotYet.Tell();
        return RegisterProviderOperation.Fail();
    }
}

/// <summary>
/// The subclasses differ only in their tracking code.
/// </summary>
public sealed class VKRegisterProvider() : AwaitedProvider("vk");
public sealed class FBRegisterProvider() : AwaitedProvider("fb");
public sealed class AppleRegisterProvider() : AwaitedProvider("apple");
public sealed class YandexRegisterProvider() : AwaitedProvider("ya");
public sealed class GoogleRegisterProvider() : AwaitedProvider("google");

public partial class SocialPopup : Popup;
