/*
 * Sends the clan calls: ladder, search, membership, settings, chat, and the requests and gifts
 * posted there. Each method puts its arguments into a RemoteForm and hands it to
 * MakeSecureRequest, which adds the session token and starts the request before returning it, so a
 * caller must not start it again. The methods keep no state; the reply is reached through the
 * returned request, by yielding it, polling its status or using OnCompleted.
 */
namespace Hexbanner;

public sealed partial class Remote
{
    /// <summary>Tells <see cref="EditClan"/> to keep a value.</summary>
    public const int Unchanged = int.MinValue;

    /// <summary>
    /// Read anew on each access, so a change of locale applies from the next request on. Add turns
    /// a null code into an empty field; it doesn't drop the field.
    /// </summary>
    private static string? languageCode => Localization.GetLanguageCode(Localization.currentLocale);

    public static RemoteRequestSecure GetClansLadder(bool global) =>
        MakeSecureRequest("getClansLadder", new RemoteForm().AddFlag("cluster", global));

    /// <param name="rating">The minimum rating; -1 for any.</param>
    public static RemoteRequestSecure ListClans(int count, string? name, int rating, bool language, bool ad)
    {
        var form = new RemoteForm().Add("count", count).AddGiven("name", name);
        // Only -1 drops the filter: a rating of 0 is sent as "0".
        if (rating != -1)
            form.Add("rating", rating);
        if (language)
            form.Add("language", languageCode);
        if (ad)
            form.Add("ad", 1);
        return MakeSecureRequest("listClans", form);
    }

    public static RemoteRequestSecure GetClan(int id, long clanChatMaxId)
    {
        var form = new RemoteForm();
        // The id is left out only for 0, while the chat id below is left out for negative values
        // too.
        if (id != 0)
            form.Add("id", id);
        if (clanChatMaxId > 0)
            form.Add("clanChatMaxId", clanChatMaxId);
        return MakeSecureRequest("getClan", form);
    }

    public static RemoteRequestSecure CreateClan(string name) =>
        MakeSecureRequest("createClan", new RemoteForm().Add("name", name).Add("language", languageCode));

    public static RemoteRequestSecure JoinClan(int id) => MakeSecureRequest("joinClan", new RemoteForm().Add("id", id));

    /// <summary>
    /// A null text or an Unchanged number leaves its field out, but an empty description is sent as
    /// an empty field. Since Unchanged is int.MinValue, 0 and -1 remain usable values: EditClan(7,
    /// null, rating: 0) sends "id" 7 and "rating" 0, without the other settings.
    /// </summary>
    public static RemoteRequestSecure EditClan(
        int id, string? description, int premoderate = Unchanged, int rating = Unchanged, string? language = null)
    {
        var form = new RemoteForm().Add("id", id);
        if (description is not null)
            form.Add("description", description);
        if (language is not null)
            form.Add("language", language);
        if (premoderate != Unchanged)
            form.Add("premoderate", premoderate);
        if (rating != Unchanged)
            form.Add("rating", rating);
        return MakeSecureRequest("editClan", form);
    }

    /// <param name="action">"promote", "demote" or "kick".</param>
    public static RemoteRequestSecure MemberClan(string action, int id) =>
        MakeSecureRequest("memberClan", new RemoteForm().Add("action", action).Add("player", id));

    public static RemoteRequestSecure GetClanMessages(long fromMessageId, IReadOnlyCollection<long>? ids)
    {
        var form = new RemoteForm().Add("from", fromMessageId);
        // The pattern fails for null and for an empty collection, so "extraIds" is never sent as
        // an empty array.
        if (ids is { Count: > 0 })
            form.AddJson("extraIds", ids.Select(id => (JValue)id).ToJArray());
        return MakeSecureRequest("getClanMessages", form);
    }

    public static RemoteRequestSecure PostClanMessage(string body, long fromMessageId) =>
        MakeSecureRequest("postClanMessage", new RemoteForm().Add("body", body).Add("from", fromMessageId));

    /// <summary>
    /// Here "from" carries a string, whereas the other chat calls put a message id into the field
    /// of that name.
    /// </summary>
    public static RemoteRequestSecure PostClanMessageGift(string from, string to, int amount, int clanId) => MakeSecureRequest(
        "postClanMessageGift", new RemoteForm().Add("from", from).Add("to", to).Add("amount", amount).Add("clanId", clanId));

    public static RemoteRequestSecure GetAvaiableRequestItems() => MakeSecureRequest("getAskResources");

    public static RemoteRequestSecure GetAskCreaturesConfiguration() => MakeSecureRequest("getAskCreaturesConfiguration");

    public static RemoteRequestSecure ClanSendResourceRequest(string itemId, long fromMessageId) =>
        MakeSecureRequest("clanSendResourceRequest", new RemoteForm().Add("itemId", itemId).Add("from", fromMessageId));

    public static RemoteRequestSecure ClanSendCreatureRequest(string itemId, int cost, long fromMessageId) => MakeSecureRequest(
        "clanSendCreatureRequest", new RemoteForm().Add("itemId", itemId).Add("cost", cost).Add("from", fromMessageId));

    public static RemoteRequestSecure GetClanGiftOffer() => MakeSecureRequest("getClanGiftOffer");

    public static RemoteRequestSecure GetClanAdOffer() => MakeSecureRequest("getClanAdOffer");
}
