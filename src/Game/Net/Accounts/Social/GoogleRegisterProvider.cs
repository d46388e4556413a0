/*
 * Signs in and registers with an identity from Google Play Games. The public methods create a
 * GoogleOperation, start one of its coroutines on the host and return it at once, so callers wait
 * by yielding it. The coroutines first wait for the platform token, then send the identity to the
 * game server; Enter loads the account after a successful sign-in.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The provider of Google Play Games accounts.</summary>
public sealed class GoogleRegisterProvider : UnavailableProvider
{
    /// <summary>
    /// Looked up at every use, so requests built after the wait for the token see the data as it is
    /// then.
    /// </summary>
    private static PlatformExtrasData identity => PlatformExtrasManager.current.data;

    public override string trackingCode => "google";

    public override RegisterProviderOperation NewGame(Component host)
    {
        var operation = new GoogleOperation(this);
        // No scene is given, so the game that has just started goes on where it is; Register loads
        // "main" instead.
        host.StartCoroutine(operation.Register("RegisterProvider.CantStartNewGame", scene: null));
        return operation;
    }

    public override RegisterProviderOperation QuickLogin(Component host, string? oldSessionToken)
    {
        var operation = new GoogleOperation(this);
        host.StartCoroutine(operation.QuickLogin());
        return operation;
    }

    public override RegisterProviderOperation Register(Component host)
    {
        Player.current.SkipReservedLogin();
        var operation = new GoogleOperation(this);
        host.StartCoroutine(operation.Register("RegisterProvider.Prohibited", "main"));
        return operation;
    }

    public override RegisterProviderOperation Authenticate(Component host, RegType type)
    {
        Player.current.SkipReservedLogin();
        return SignIn(host, "LobbyScreen.CantEnterTheGame");
    }

    public override RegisterProviderOperation ContinueGame(Component host) => SignIn(host, "LobbyScreen.CantConnect");

    private GoogleOperation SignIn(Component host, string failure)
    {
        var operation = new GoogleOperation(this);
        host.StartCoroutine(operation.SignIn(failure));
        return operation;
    }

    /// <summary>
    /// First requests a token from Google Play Games. Without one the server is called all the same, and its reply decides.
    /// </summary>
    private sealed class GoogleOperation(GoogleRegisterProvider provider) : RegisterProviderOperation
    {
        /// <summary>Signs in silently at the start. The lobby shows any error.</summary>
        public IEnumerator QuickLogin()
        {
            yield return PlatformExtrasManager.current.PlayGamesServicesToken();
            // The request is disposed when the coroutine ends, so it is still usable while Enter
            // loads the account.
            using var request = Remote.AuthenticatePlatformGoogle(identity.googleId, identity.googleToken);
            yield return request;
            if (request.error is null)
                yield return Enter(request, isSilent: true);
            else
            {
                // The error is set before Complete, so that a waiting lobby finds it. Codes other
                // than "prev_session" are passed on as an empty string.
                LobbyScreen.error = request.error.code == "prev_session" ? "prev_session" : "";
                Complete(false);
            }
        }

        /// <summary>Binds the current game to the account.</summary>
        public IEnumerator Register(string failure, string? scene)
        {
            yield return PlatformExtrasManager.current.PlayGamesServicesToken();
            using var request = Remote.RegisterGoogle(identity.googleId, identity.googleName, identity.googleToken);
            yield return request;
            if (request.error is not null)
            {
                // Completion waits until the popup is closed, so the caller doesn't move on
                // beneath the alert.
                yield return Utilities.WaitForPopup(AlertPopup.Create(Localization.GetMessage(failure)));
                Complete(false);
                yield break;
            }
            // Completes before the scene is loaded, since loading can end the host and this
            // coroutine with it.
            Complete(true);
            PlatformExtrasManager.TrackRegister();
            if (scene is not null)
                Loader.LoadLevel(scene);
        }

        public IEnumerator SignIn(string failure)
        {
            provider.isProcessing = true;
            yield return PlatformExtrasManager.current.PlayGamesServicesToken();
            using var request = Remote.AuthenticatePlatformGoogle(identity.googleId, identity.googleToken);
            yield return request;
            // Closes the loading popup before the reply is handled, so that it covers neither the
            // alert nor the loading of the account.
            provider.isProcessing = false;
            if (request.error is null)
                yield return Enter(request, isSilent: false);
            else
            {
                // Unlike in Register, the operation completes while this alert is still open.
                AlertPopup.Create(Localization.GetMessage(failure));
                Complete(false);
            }
        }
    }
}
