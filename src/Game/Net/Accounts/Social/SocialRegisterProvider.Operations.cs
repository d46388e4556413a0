/*
 * Runs the sign-in and registration flows of social accounts as coroutines that
 * SocialRegisterProvider starts on a host component. Depending on the flow, the player is first
 * asked through the network's plugin; then a request goes to the game server, and its reply leads
 * to Enter, a new game or an error. Tokens, requests, alerts and storage come from the provider,
 * so the flows need no code for a particular network. Complete ends the wait of whoever yields the
 * operation, and comes before a scene is loaded.
 */
using System.Collections;

namespace Hexbanner;

public abstract partial class SocialRegisterProvider
{
    private abstract class NetworkOperation(SocialRegisterProvider provider) : RegisterProviderOperation
    {
        protected readonly SocialRegisterProvider provider = provider;

        /// <summary>Whether the player has signed in to the network, and not cancelled.</summary>
        protected bool isAllowed { get; private set; }

        /// <summary>
        /// Every path must reach Complete, directly or through Enter or OpenGame, or the waiting
        /// coroutine hangs.
        /// </summary>
        public abstract IEnumerator Run();

        protected IEnumerator AskPlayer()
        {
            // Null means that no answer has come yet. The plugin may call back frames later, hence
            // the polling; if it answers within SignIn, the loop is skipped.
            bool? answer = null;
            provider.SignIn(isSignedIn => answer = isSignedIn);
            while (answer is null)
                yield return null;
            isAllowed = answer.Value;
        }

        /// <summary>Waits for a request while a loading popup is shown.</summary>
        protected IEnumerator WaitFor(RemoteRequest request)
        {
            provider.isProcessing = true;
            // The finally block also closes the popup if the enumerator is disposed or the wait
            // throws.
            try
            {
                yield return request;
            }
            finally
            {
                provider.isProcessing = false;
            }
        }

        /// <summary>
        /// Keep is passed as a callback because Enter calls it only after the account has loaded; a
        /// reply whose account fails to load isn't stored.
        /// </summary>
        protected IEnumerator EnterGame(RemoteRequestAuth request) =>
            Enter(request, isSilent: false, () => provider.Keep(request.result));

        /// <summary>Replaces the game on this device by the one that belongs to the network's account.</summary>
        protected IEnumerator OpenGame()
        {
            using var request = provider.MakeSignIn(null, isSilent: false);
            yield return WaitFor(request);
            if (request.error is null)
                yield return EnterGame(request);
            else
            {
                Complete(false);
                ProcessError();
            }
        }
    }

    /// <summary>Signs in silently at the start. The lobby shows any error.</summary>
    private sealed class LoginOperation(SocialRegisterProvider provider, string? oldSession) : NetworkOperation(provider)
    {
        /// <summary>
        /// For Facebook this gives "fb_disconnected".
        /// </summary>
        private string disconnected => provider.trackingCode + "_disconnected";

        public override IEnumerator Run()
        {
            if (!provider.hasStoredLogin)
            {
                LobbyScreen.error = disconnected;
                Complete(false);
                yield break;
            }
            using var request = provider.MakeSignIn(oldSession, isSilent: true);
            yield return request;
            if (request.error is not { } error)
            {
                yield return Enter(request, isSilent: true, () => provider.Keep(request.result));
                yield break;
            }
            // Both codes sign the player out with SaveDelete, and an invalid token also signs out
            // of the network. Other errors leave both alone, so the next start can try the same
            // credentials again.
            if (error.code is "invalid_credentials" or "invalid_token")
                yield return Player.current.Logout(RemoveMode.SaveDelete);
            if (error.code == "invalid_token")
                provider.Disconnect();
            // Set before Complete, so that a waiting lobby finds it. An unlisted code "x" becomes
            // "fb_unknown" for Facebook.
            LobbyScreen.error = error.code switch
            {
                "invalid_credentials" => "wipe_server",
                "invalid_token" => disconnected,
                "prev_session" => error.code,
                _ => provider.trackingCode + "_unknown",
            };
            Complete(false);
        }
    }

    /// <summary>Binds a game that has just been started to the network's account.</summary>
    private sealed class NewGameOperation(SocialRegisterProvider provider) : NetworkOperation(provider)
    {
        public override IEnumerator Run()
        {
            // The player isn't asked here: AuthOperation has already had him sign in before it
            // started the new game.
            using var request = provider.MakeRegistration();
            yield return request;
            if (request.error is null)
            {
                provider.Keep(request.result);
                provider.WhenRegistered();
            }
            else
                yield return Utilities.WaitForPopup(AlertPopup.Create(provider.cantConnectAccount));
            Complete(request.error is null);
        }
    }

    /// <summary>Binds the current game to the network's account.</summary>
    private sealed class RegOperation(SocialRegisterProvider provider) : NetworkOperation(provider)
    {
        public override IEnumerator Run()
        {
            yield return AskPlayer();
            if (isAllowed && provider.hasToken)
                yield return Register();
            else
            {
                // A cancelled sign-in ends without a message; the alert is for a player who signed
                // in but for whom the plugin has no token.
                if (isAllowed)
                    provider.AlertCantConnect();
                Complete(false);
            }
        }

        private IEnumerator Register()
        {
            using var request = provider.MakeRegistration();
            yield return WaitFor(request);
            if (request.error is not { } error)
            {
                provider.Keep(request.result);
                provider.WhenRegistered();
                Complete(true);
                Loader.LoadLevel("main");
                yield break;
            }
            // The code is built from trackingCode, "fb_in_use" for Facebook, so changing a
            // tracking code would also break this match.
            if (error.code == provider.trackingCode + "_in_use")
            {
                var prompt = PromptPopup.Create(provider.conflictQuestion, 1, 1);
                yield return prompt.WaitForResult();
                if (prompt.result == PromptPopupResult.Yes)
                {
                    // OpenGame completes the operation itself. Without the exit below,
                    // Complete(false) would overwrite its success.
                    yield return OpenGame();
                    yield break;
                }
                // The player keeps the current game, so the network's account that belongs to
                // another game is signed out.
                provider.Disconnect();
            }
            else if (error.code == MaintenanceNotice.Code)
                MaintenanceNotice.Show(error);
            else if (error.code == "invalid_token")
                provider.AlertCantConnect();
            Complete(false);
        }
    }

    /// <summary>Opens the game of the network's account, or starts a new one if it has none.</summary>
    private sealed class AuthOperation(SocialRegisterProvider provider) : NetworkOperation(provider)
    {
        public override IEnumerator Run()
        {
            yield return AskPlayer();
            if (!isAllowed || !provider.hasToken)
            {
                if (isAllowed)
                    provider.AlertCantConnect();
                Complete(false);
                yield break;
            }
            using var request = provider.MakeSignIn(null, isSilent: false);
            yield return WaitFor(request);
            switch (request.error)
            {
                case null:
                    yield return EnterGame(request);
                    yield break;
                // Here the code means that the network's account has no game yet, so it counts as
                // success. LoginOperation treats the same code as a lost save, because there a
                // game was expected.
                case { code: "invalid_credentials" }:
                    // Completes first, since StartNewGame loads another scene.
                    Complete(true);
                    provider.StartNewGame();
                    yield break;
                case { code: ProhibitedError }:
                    AlertPopup.Create(Localization.GetMessage("RegisterProvider.Prohibited"));
                    break;
                case var error:
                    provider.AlertSignInRefused(error);
                    break;
            }
            Complete(false);
        }
    }

    /// <summary>Continues the game from the lobby.</summary>
    private sealed class ContinueOperation(SocialRegisterProvider provider) : NetworkOperation(provider)
    {
        public override IEnumerator Run()
        {
            // A token that the plugin still holds spares the player the sign-in. After asking, the
            // token is checked again and decides alone; isAllowed isn't consulted.
            if (!provider.hasToken)
                yield return AskPlayer();
            if (!provider.hasToken)
            {
                provider.AlertNotSignedIn();
                Complete(false);
                yield break;
            }
            yield return OpenGame();
        }
    }
}
