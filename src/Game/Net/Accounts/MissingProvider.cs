/*
 * Gives callers a provider they can use like any other where no sign-in is possible.
 * UnavailableProvider answers the account and group calls with operations that have already
 * failed, and does nothing where no result is expected. A subclass has to add its tracking code
 * and can override the calls that should also tell the player something; MissingProvider adds the
 * code alone.
 */
namespace Hexbanner;

/// <summary>Null object for account types that this version doesn't know.</summary>
public sealed class MissingProvider : UnavailableProvider
{
    /// <summary>
    /// One shared instance is enough, as the class adds no fields for a particular account.
    /// </summary>
    public static readonly MissingProvider instance = new();

    public override string trackingCode => "unknown";
}

/// <summary>
/// A provider without an implementation on this platform: its operations fail at once, so that no caller waits for them.
/// </summary>
public abstract class UnavailableProvider : RegisterProvider
{
    public override void Disconnect() { }
    /// <summary>
    /// Reports itself ready at once, since there is nothing to start up.
    /// </summary>
    public override void DoAwake() => isInitialized = true;
    public override RegisterProviderOperation NewGame(Component host) => RegisterProviderOperation.Fail();
    public override RegisterProviderOperation QuickLogin(Component host, string? oldSessionToken) => RegisterProviderOperation.Fail();
    public override RegisterProviderOperation Register(Component host) => RegisterProviderOperation.Fail();
    public override RegisterProviderOperation Authenticate(Component host, RegType type) => RegisterProviderOperation.Fail();
    public override RegisterProviderOperation ContinueGame(Component host) => RegisterProviderOperation.Fail();
    public override RegisterProviderOperation BeforeContinueGame(Component host) => RegisterProviderOperation.Fail();
    public override void InviteFriends(CityMan spot) { }
    public override RegisterProviderOperationFriends GetInvitees() => RegisterProviderOperationFriends.Fail();
    public override RegisterProviderOperation? JoinPlatformGroup() => RegisterProviderOperation.Fail();
    public override RegisterProviderOperation? JoinGameGroup() => RegisterProviderOperation.Fail();
    /// <summary>
    /// Both group flags are false, in keeping with the joins above, which can only fail.
    /// </summary>
    public override bool hasGameGroup => false;
    public override bool hasPlatformGroup => false;
}
