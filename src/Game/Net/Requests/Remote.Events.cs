/*
 * Sends the calls for the main event, its patrol and clan teams, the battle pass and additional
 * content. Each method names a server action, adds the ids it needs and starts the request through
 * MakeSecureRequest; nothing is kept or checked here, so every argument is sent as given.
 */
namespace Hexbanner;

// The main event and its teams, the battle pass and the islands.
public sealed partial class Remote
{
    public static RemoteRequestSecure GetMainEvent() => MakeSecureRequest("getMainEvent");

    public static RemoteRequestSecure GetMainEventRewardSlots() => MakeSecureRequest("getMainEventRewardSlots");

    public static RemoteRequestSecure GetMaineventRewardStatus() => MakeSecureRequest("getMainEventRewardStatus");

    /// <summary>
    /// The event's id goes into "id" here and in the other two team queries, while the calls that
    /// join, leave or close a clan team name it "eventId".
    /// </summary>
    public static RemoteRequestSecure GetPatrolTeam(int eventId, int clanId) =>
        MakeSecureRequest("getPatrolTeam", new RemoteForm().Add("id", eventId).Add("clanId", clanId));

    public static RemoteRequestSecure GetPatrolTop(int eventId) =>
        MakeSecureRequest("getPatrolTop", new RemoteForm().Add("id", eventId));

    public static RemoteRequestSecure GetClanTeam(int eventId, int clanId) =>
        MakeSecureRequest("getClanTeam", new RemoteForm().Add("id", eventId).Add("clanId", clanId));

    /// <summary>
    /// Here "id" is the last argument, not the event. All three are ints, so the compiler won't
    /// notice swapped arguments.
    /// </summary>
    public static RemoteRequestSecure LeaveClanTeam(int eventId, int clanId, int id) =>
        MakeSecureRequest("leaveClanTeam", new RemoteForm().Add("id", id).Add("eventId", eventId).Add("clanId", clanId));

    public static RemoteRequestSecure JoinClanTeam(int eventId, int clanId) =>
        MakeSecureRequest("joinClanTeam", new RemoteForm().Add("eventId", eventId).Add("clanId", clanId));

    public static RemoteRequestSecure CloseAssembleClanTeam(int eventId, int clanId, int count) =>
        MakeSecureRequest(
            "closeAssembleClanTeam", new RemoteForm().Add("eventId", eventId).Add("clanId", clanId).Add("count", count));

    public static RemoteRequestSecure GetBattlepass() => MakeSecureRequest("getBattlepass");

    public static RemoteRequestSecure GetBattlepassAvailable() => MakeSecureRequest("getBattlepassAvailable");

    public static RemoteRequestSecure GetAdditionalContent(int type) =>
        MakeSecureRequest("getAdditionalContent", new RemoteForm().Add("type", type));

    /// <summary>
    /// Sends the same form as GetAdditionalContent; only the action tells the server which of the
    /// two is meant.
    /// </summary>
    public static RemoteRequestSecure RefreshAdditionalContent(int type) =>
        MakeSecureRequest("refreshAdditionalContent", new RemoteForm().Add("type", type));

    public static RemoteRequestSecure GetAdditionalContentTop() => MakeSecureRequest("getAdditionalContentTop");
}
