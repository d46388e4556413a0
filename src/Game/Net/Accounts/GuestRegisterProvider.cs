/*
 * Lets someone play without entering an address or password. A new game needs no sign-in step, and
 * later ones are opened by LoginOperation or ContinueOperation, which run as coroutines on the
 * host. What needs a real account, such as inviting friends or joining the community, asks the
 * player first and then sends him to the lobby with a static flag that says why he comes.
 */
namespace Hexbanner;

/// <summary>The provider of guest accounts, which only a token on this device opens.</summary>
public sealed partial class GuestRegisterProvider : RegisterProvider
{
    public override string trackingCode => "none";

    public override void Disconnect() { }
    public override void DoAwake() { }

    public override RegisterProviderOperation NewGame(Component host)
    {
        var operation = new NewGameOperation();
        // Already completed when the caller receives it, because a guest has nothing to fill in.
        operation.Complete(true);
        return operation;
    }

    public override RegisterProviderOperation QuickLogin(Component host, string? oldSessionToken)
    {
        var operation = new LoginOperation();
        host.StartCoroutine(operation.Login(oldSessionToken));
        return operation;
    }

    /// <summary>
    /// A guest has no registration form, so a call here is a programming error and throws instead
    /// of returning a failed operation. The same holds for Authenticate.
    /// </summary>
    public override RegisterProviderOperation Register(Component host) =>
        throw new InvalidOperationException("Register provider Guest");

    public override RegisterProviderOperation Authenticate(Component host, RegType type) =>
        throw new InvalidOperationException("Authenticate provider Guest");

    /// <summary>
    /// A guest has no password to be asked for, so this step fails at once.
    /// </summary>
    public override RegisterProviderOperation BeforeContinueGame(Component host) => RegisterProviderOperation.Fail();

    public override RegisterProviderOperation ContinueGame(Component host)
    {
        var operation = new ContinueOperation(this);
        host.StartCoroutine(operation.ContinueGame());
        return operation;
    }

    public override void RegistrationUpdated(int oldType, int newType, PlayerCache cache)
    {
        base.RegistrationUpdated(oldType, newType, cache);
        // Once the account has another type, the guest token is dropped, and a silent guest
        // sign-in then ends without a request.
        if (newType != Guest)
            cache.remoteToken = null;
    }

    /// <summary>Guests can only join the VK community.</summary>
    public override bool hasGameGroup => VKManager.isAvailable;

    public override void InviteFriends(CityMan spot) => Ask("GuestRegisterProvider.InviteFriends", isYes =>
    {
        if (!isYes)
            return;
        // Set before the scene is loaded; being static, the flag is still there when the lobby
        // opens.
        LobbyScreen.sOfferRegistration = true;
        Loader.LoadLevel("lobby");
    });

    public override RegisterProviderOperation JoinGameGroup()
    {
        var operation = new JoinGameGroupOperation();
        operation.Request();
        return operation;
    }

    /// <summary>
    /// Any result other than Yes reaches the callback as false.
    /// </summary>
    private static void Ask(string key, Action<bool> answer) =>
        PromptPopup.Create(Localization.GetMessage(key)).onResult = prompt => answer(prompt.result == PromptPopupResult.Yes);

    private sealed class NewGameOperation : RegisterProviderOperation;

    private sealed class JoinGameGroupOperation : RegisterProviderOperation
    {
        public void Request() => Ask("GuestRegisterProvider.RegWithVK", isYes =>
        {
            // Completes with true for either answer, so the caller is released even if the player
            // declines; only Yes leads on to the lobby.
            Complete(true);
            if (!isYes)
                return;
            LobbyScreen.sJoinGroup = true;
            Loader.LoadLevel("lobby");
        });
    }
}
