/*
 * Signs a guest in, either silently at the start or when he continues from the lobby. Both
 * operations authenticate with the server, let CheckAccountLost judge an error before they look at
 * its code, and log out with the same remove mode for the same code. They differ in how they
 * report: the silent one leaves a code in LobbyScreen.error, while the other shows popups and
 * changes the scene itself.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class GuestRegisterProvider
{
    /// <summary>Signs in silently at the start. The lobby shows any error.</summary>
    private sealed class LoginOperation : RegisterProviderOperation
    {
        public IEnumerator Login(string? oldSessionToken)
        {
            // Without a token there is nothing to authenticate with, so this fails without a
            // request and without setting an error.
            if (string.IsNullOrEmpty(Player.current.cache.remoteToken))
            {
                Complete(false);
                yield break;
            }
            using var request = Remote.Authenticate(oldSessionToken);
            yield return request;
            if (request.error is not { } error)
            {
                yield return Enter(request, isSilent: true);
                yield break;
            }
            // Ends here for a lost account, so that neither the logouts nor the lobby error below
            // apply to it.
            if (CheckAccountLost(error))
            {
                Complete(false);
                yield break;
            }
            // Only these two codes log the player out. After any other error, such as a lost
            // connection, his data stays and the next start can try again.
            if (error.code == "invalid_credentials")
                yield return Player.current.Logout(RemoveMode.SaveDelete);
            else if (error.code == "invalid_registration")
                yield return Player.current.Logout(RemoveMode.SaveCacheDelete);
            // Set after the logout and before Complete, so that the error is there when the caller
            // goes on. "invalid_credentials" becomes "wipe_server"; a code not listed leaves the
            // present value as it is.
            LobbyScreen.error = error.code switch
            {
                "invalid_credentials" => "wipe_server",
                "invalid_registration" or "prev_session" => error.code,
                _ => LobbyScreen.error,
            };
            Complete(false);
        }
    }

    /// <summary>Continues the game of a guest from the lobby.</summary>
    private sealed class ContinueOperation(GuestRegisterProvider provider) : RegisterProviderOperation
    {
        public IEnumerator ContinueGame()
        {
            // Marks the provider as busy only while the request runs; the flag is cleared before
            // the reply is examined, so each outcome below leaves it false.
            provider.isProcessing = true;
            using var request = Remote.Authenticate(null);
            yield return request;
            provider.isProcessing = false;
            if (request.status != RemoteRequestStatus.OK)
            {
                // A lost account restarts the loader instead of being refused. Without an error
                // object the code is null, which Refuse treats as a general error.
                if (request.error is { } error && CheckAccountLost(error))
                    LoaderScreen.Restart();
                else
                    yield return Refuse(request.error?.code);
                yield break;
            }
            var login = Player.current.Login(request);
            yield return login;
            if (login.Result == PlayerLoginResult.OK)
            {
                LeaveTo("main");
                yield break;
            }
            // The server accepted the guest but his game couldn't be loaded, so he is logged out
            // with RemoveMode.None, and the lobby explains the login result.
            yield return Player.current.Logout(RemoveMode.None);
            Complete(false);
            LobbyScreen.ShowError(LobbyScreen.GetLoginError(login.Result), null);
        }

        /// <summary>
        /// Tells the player why he can't continue. The two known codes end his session and reload
        /// the lobby, and others go to ProcessError; in each case the operation then completes as
        /// failed.
        /// </summary>
        private IEnumerator Refuse(string? code)
        {
            if (code == "invalid_credentials")
                yield return Leave("GuestRegisterProvider.UserNotExist", RemoveMode.SaveDelete);
            else if (code == "invalid_registration")
                yield return Leave("GuestRegisterProvider.AccountUpdate", RemoveMode.SaveCacheDelete);
            else
                ProcessError();
            Complete(false);
        }

        private static IEnumerator Leave(string key, RemoveMode mode)
        {
            // Waits until the player has closed the message, since the logout and the scene change
            // follow directly.
            yield return Utilities.WaitForPopup(AlertPopup.Create(Localization.GetMessage(key)));
            yield return Player.current.Logout(mode);
            Loader.LoadLevel("lobby");
        }
    }
}
