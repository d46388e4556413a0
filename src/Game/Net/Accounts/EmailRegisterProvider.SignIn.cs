using System.Collections;

namespace Hexbanner;

public sealed partial class EmailRegisterProvider
{
    private sealed class RegOperation : RegisterProviderOperation
    {
        public void Finish()
        {
            Complete(true);
            Loader.LoadLevel(MetagameScreen.lastScene);
        }
    }

    /// <summary>Signs in silently at the start, with the stored address and password.</summary>
    private sealed class LoginOperation : RegisterProviderOperation
    {
        public IEnumerator Login(string? oldSessionToken)
        {
            var cache = Player.current.cache;
            var isReserved = cache.isReserved;
            var email = isReserved ? cache.remoteReserveEmail : cache.remoteEmail;
            var encrypted = isReserved ? cache.remoteReservePassword : cache.encryptedPassword;
            if (string.IsNullOrEmpty(email) || Reveal(encrypted) is not { } password)
            {
                Complete(false);
                yield break;
            }
            using var request = Remote.AuthenticateEmail(email, password, oldSessionToken);
            yield return request;
            if (request.error is { } error)
            {
                Refuse(error, isReserved);
                yield break;
            }
            yield return Enter(request, isSilent: true);
        }

        /// <summary>Deletes the stored password only if the server refused it, not after a connection error.</summary>
        private void Refuse(RemoteError error, bool isReserved)
        {
            if (error.code == "prev_session")
                LobbyScreen.error = "prev_session";
            else if (!CheckAccountLost(error) && error.code is "invalid_password" or "invalid_credentials" or "not_found" or "deleted")
            {
                if (isReserved)
                    Player.current.SkipReservedLogin();
                else
                {
                    Player.current.cache.encryptedPassword = null;
                    SaveManager.SaveCache(Player.current);
                }
            }
            Complete(false);
        }
    }

    /// <summary>Loads the account after the player has signed in with the form.</summary>
    private sealed class SignInOperation : RegisterProviderOperation
    {
        /// <summary>Stores the password only once the account is loaded: until then, the stored one belongs to another player.</summary>
        public IEnumerator Login(RemoteRequestAuth request, string password) => Enter(request, isSilent: false, () =>
        {
            Save(password);
            Player.current.ReserveLogin(request.result.Bool("reserveFlag"));
        });
    }
}
