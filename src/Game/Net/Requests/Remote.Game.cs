/*
 * Sends the save, exchange operations, reports and general queries. Save and
 * ReserveExchangeOperation encode their payload with the key of the current session before
 * MakeSecureRequest adds that session's token. ReportErrors is the exception, as it goes out
 * without a session field.
 */
namespace Hexbanner;

// Saves, exchange operations and general queries.
public sealed partial class Remote
{
    /// <param name="save">The save as JSON text.</param>
    /// <param name="offers">The offers that have ended, as lists "accepted" and "rejected".</param>
    internal static RemoteRequestSecure Save(string save, string? log, JValue? consumedParcels, JValue? offers, JObject extra)
    {
        var form = new RemoteForm();
        // Adds "data" and "extra" to the form, and returns the log separately because it is
        // attached as a file. The key must belong to the token that MakeSecureRequest sends below;
        // without a key, all of it stays uncompressed plain text and "packed" is left out.
        var logFile = FillLogAndData(
            form, K(remoteSessionToken), save, log, extra, Player.current.cache.vars.allowSaveCompression);
        form.AddJson("consumedParcels", consumedParcels)
            .AddJson("offersAccepted", offers.Value("accepted"))
            .AddJson("offersRejected", offers.Value("rejected"))
            .AddGiven("ingameLang", Localization.GetLanguageCode(Localization.currentLocale));
        // Null if the log was null or empty; the save is then sent without a file.
        if (logFile is not null)
            form.AddFile("log", logFile, "log");
        return MakeSecureRequest("save", form);
    }

    /// <summary>Requests the complete status of the account.</summary>
    public static RemoteRequestSecure RefreshStatus() => MakeSecureRequest("getStatus", fullStatus: true);

    public static RemoteRequestSecure GetParcels(bool openingCity) =>
        MakeSecureRequest("getParcels", openingCity ? new RemoteForm().Add("openingCity", 1) : null);

    public static RemoteRequestSecure ReserveExchangeOperation(JObject exchangeJson) =>
        MakeSecureRequest("reserveExchangeOperation", new RemoteForm().Add("exchangeOperation", FillValue(exchangeJson)));

    /// <summary>
    /// Has effects beyond its reply: on completion, DoComplete updates Remote.isOnline, and a
    /// status in the reply is applied to the player.
    /// </summary>
    public static RemoteRequestSecure Ping() => MakeSecureRequest("checkPing");

    /// <summary>
    /// Needs no session token. A status in the reply is only stored in the request, not applied to
    /// the player.
    /// </summary>
    public static RemoteRequestUnsecure ReportErrors(string errors) => MakeUnsecureRequest("reportErrors", new RemoteForm()
        .Add("userId", Player.current.userId)
        .Add("installationId", GameConfig.installationId)
        .AddFile("errors", System.Text.Encoding.UTF8.GetBytes(errors), "errors.log"));

    public static RemoteRequestSecure ReportFeedback(string body) =>
        MakeSecureRequest("ReportFeedback", new RemoteForm().Add("body", body));

    /// <summary>
    /// The system's language is always sent, the game's own only if it has a code.
    /// </summary>
    public static RemoteRequestSecure GetPrivacy(string type) => MakeSecureRequest(
        "GetPrivacy", new RemoteForm().Add("type", type).Add("language", Localization.GetSystemLanguageCode())
            .AddGiven("ingameLang", Localization.GetLanguageCode(Localization.currentLocale)));

    public static RemoteRequestSecure DescribeRemoteMessage(int id, int shows) =>
        MakeSecureRequest("describeRemoteMessage", new RemoteForm()
            .Add("id", id).Add("shows", shows).Add("locale", Localization.GetLocaleCode(Localization.currentLocale)));

    /// <param name="id">The account's id; 0 for the player's own.</param>
    public static RemoteRequestSecure GetProfile(int id) =>
        MakeSecureRequest("getProfile", id > 0 ? new RemoteForm().Add("id", id) : null);
}
