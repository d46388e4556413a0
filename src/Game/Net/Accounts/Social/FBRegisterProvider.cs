/*
 * Supplies the Facebook part of the flows that SocialRegisterProvider runs: tokens, requests,
 * alerts and stored data. Two kinds of credentials are in play: the tokens that the plugin holds,
 * and a login token from the game server. Keep takes the latter from a successful reply and Save
 * encrypts it into the player's cache, from where ReadLoginToken fetches it for a silent sign-in.
 * The salt is stored apart from the cache, so both parts must be present to read the token back.
 */
using System.Buffers.Text;
using System.Security.Cryptography;
using System.Text;

namespace Hexbanner;

/// <summary>The provider of Facebook accounts. The game server gives each device a login token for silent sign-ins.</summary>
public sealed class FBRegisterProvider : SocialRegisterProvider
{
    /// <summary>The name under which the salt of the login token is stored.</summary>
    private const string Salt = "Facebook";

    private static FacebookManager facebook => FacebookManager.current;
    private static PlayerCache cache => Player.current.cache;

    public override string trackingCode => "fb";

    public override bool isAvailable => FacebookManager.isAvailable;

    protected override bool hasToken => GetAccessToken() != "" || GetAuthToken() != "";

    /// <summary>
    /// A saved login token is enough, so a silent sign-in can go ahead even if the plugin has no
    /// token.
    /// </summary>
    protected override bool hasStoredLogin => hasToken || ReadLoginToken() != "";

    protected override string conflictQuestion =>
        Localization.GetMessage("FBRegisterProvider.ExistanceProgress") + Player.current.level + "?";

    protected override string cantConnectAccount => Localization.GetMessage("FBRegisterProvider.CantConnectAccount");

    public override void DoAwake() => facebook.Initialize(GameConfig.server.fbAppId, () => isInitialized = true);

    public override void Disconnect() => facebook.LogOut();

    public static string GetAccessToken() => facebook.accessToken;

    /// <summary>
    /// Stays empty until the callback passed in DoAwake has set isInitialized, so hasToken then
    /// depends on the access token alone.
    /// </summary>
    public string GetAuthToken() => isInitialized ? facebook.authenticationToken : "";

    /// <summary>Stores the server's login token for the next start, encrypted.</summary>
    public static void Save(string loginToken)
    {
        try
        {
            // Encryption comes before either store is touched: if it throws, the earlier salt and
            // token remain a matching pair.
            var salt = EmailRegisterProvider.RandomString();
            var encrypted = EmailRegisterProvider.GetEncryptorPassword(salt, PlatformExtrasManager.GetDeviceId(), loginToken);
            PlatformExtrasManager.SaveSalt(salt, Salt);
            cache.encryptedFacebookLoginToken = encrypted;
            SaveManager.SaveCache(Player.current);
        }
        catch (Exception error) when (error is CryptographicException or ArgumentNullException or IOException)
        {
            // The exception must not escape, because Keep runs before Complete(true) and the
            // operation would never end for its waiters. Without a stored token, only the next
            // silent sign-in is affected.
            Log.Warning($"The login token can't be kept for the next start: {error.Message}");
        }
    }

    protected override void SignIn(Action<bool> answered) => facebook.LogIn(() =>
    {
        // The id and photo URL are put in the cache before the answer lets the waiting operation
        // go on.
        ReadIdentity();
        answered(facebook.isLoggedIn);
    });

    /// <summary>
    /// An interactive sign-in leaves out the stored token, user id and old session, so that only
    /// the account just chosen in the plugin counts.
    /// </summary>
    protected override RemoteRequestAuth MakeSignIn(string? oldSession, bool isSilent) => isSilent
        ? Remote.AuthenticateFB(GetAccessToken(), GetAuthToken(), ReadLoginToken(), cache.facebookUserId, oldSession)
        : Remote.AuthenticateFB(GetAccessToken(), GetAuthToken(), null, null, null);

    protected override RemoteRequestSecure MakeRegistration() => Remote.RegisterFB(GetAccessToken(), GetAuthToken());

    protected override void Keep(JObject? result)
    {
        // A reply with no token, or an empty one, leaves the stored token as it is.
        if (result.String("loginToken") is { Length: > 0 } loginToken)
            Save(loginToken);
    }

    protected override void AlertCantConnect() => AlertPopup.Create(Localization.GetMessage("FBRegisterProvider.CantConnect"));

    /// <summary>Shows nothing: the player has cancelled the sign-in himself.</summary>
    protected override void AlertNotSignedIn()
    {
        if (facebook.isLoggedIn)
            AlertPopup.Create(Localization.GetMessage("FBRegisterProvider.CantConnect2"));
    }

    public override void RegistrationUpdated(int oldType, int newType, PlayerCache cache)
    {
        base.RegistrationUpdated(oldType, newType, cache);
        // The parameter hides the static cache property, so the data is deleted from the cache
        // that was passed in. The salt may stay: ReadLoginToken returns "" once the encrypted
        // token is gone.
        if (newType != Fb)
        {
            cache.encryptedFacebookLoginToken = null;
            cache.facebookUserId = null;
            cache.facebookImageUrl = null;
        }
    }

    public override void InviteFriends(CityMan spot) =>
        PromptPopup.Ask(Localization.GetMessage("FBRegisterProvider.OpenGroup"), () => JoinGameGroup());

    public override RegisterProviderOperationPhoto GetPhotoUser(Component host)
    {
        var photo = new PhotoOperation();
        // With redirect=0 the Graph API answers with JSON that holds the picture's URL, as Read
        // expects, and not with the image itself. No coroutine runs, so the host isn't needed.
        facebook.Get("/me/picture?redirect=0&height=200&width=200&type=normal", photo.Read);
        return photo;
    }

    public override bool hasGameGroup => GameConfig.server.fbPageUrl != "";

    public override RegisterProviderOperation? JoinGameGroup()
    {
        PlatformUtilities.OpenUrl(GameConfig.server.fbPageUrl);
        return null;
    }

    private static string ReadLoginToken() =>
        cache.encryptedFacebookLoginToken is { Length: > 0 } encrypted && PlatformExtrasManager.HasSalt(Salt)
            ? EmailRegisterProvider.GetDecryptorPassword(
                PlatformExtrasManager.GetSalt(Salt), PlatformExtrasManager.GetDeviceId(), encrypted) ?? ""
            : "";

    /// <summary>
    /// Reads the player's id and photo URL from the signed identity token, for display only: the server verifies the token
    /// itself.
    /// </summary>
    private void ReadIdentity()
    {
        // A signed token has three parts divided by dots: "h.c.s" gives the claims "c". An empty
        // token splits into a single part and ends here.
        if (GetAuthToken().Split('.') is not [_, var claims, _])
            return;
        try
        {
            // Token parts use the URL-safe Base64 alphabet without padding, which the ordinary
            // Base64 decoder rejects.
            var identity = JValue.FromJson(Encoding.UTF8.GetString(Base64Url.DecodeFromChars(claims)));
            // A claim that is missing or isn't a string keeps the cached value.
            cache.facebookImageUrl = identity.Value("picture") is JString picture ? picture.ToString() : cache.facebookImageUrl;
            cache.facebookUserId = identity.Value("sub") is JString user ? user.ToString() : cache.facebookUserId;
        }
        catch (Exception error) when (error is FormatException or JsonException or InvalidCastException)
        {
            Log.Warning($"The identity that Facebook has sent can't be read: {error.GetType().Name}");
        }
    }

    private sealed class PhotoOperation : RegisterProviderOperationPhoto
    {
        public void Read(JObject? reply)
        {
            // A reply like {"data":{"url":"u"}} gives "u". A null reply or another shape gives "",
            // which completes the operation as failed.
            imageUrl = reply?.Value("data") is JObject picture && picture.Value("url") is JString address ? address.ToString() : "";
            Complete(imageUrl != "");
        }
    }
}
