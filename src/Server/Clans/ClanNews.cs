namespace Hexbanner.Server;

/// <summary>
/// System notices in the clan chat about its members. The client parses their format, such as "Berit#Join" or
/// "Berit#Promote#Aldo#3".
/// </summary>
internal static class ClanNews
{
    public static void Post(GameServer server, long clan, params ReadOnlySpan<string> parts) => Post(server, clan, server.Now, parts);

    /// <summary>Replaces an earlier notice with the same text, so that nobody fills the chat by coming and going.</summary>
    public static void Post(GameServer server, long clan, DateTime time, params ReadOnlySpan<string> parts)
    {
        Remove(server, clan, parts);
        ClanMessages.Post(server, clan, ClanMessageKind.Notice, null, string.Join('#', parts!), time: time);
    }

    public static void Remove(GameServer server, long clan, params ReadOnlySpan<string> parts) => server.Db.Run(
        "delete from clan_message where clan = ?1 and kind = ?2 and body = ?3", clan, (int)ClanMessageKind.Notice, string.Join('#', parts!));

    public static void TellGift(GameServer server, long clan, string from, string to, int diamonds) => ClanMessages.Post(
        server, clan, ClanMessageKind.Gift, null, new JObject { ["from"] = from, ["to"] = to, ["amount"] = diamonds }.ToJson());

    /// <summary>Returns the newest message and the newest invitation to a battle, for the notifications on the city and the map.</summary>
    [Action("checkBossBattle")]
    private static JObject Check(Call call)
    {
        var member = ClanMember.Playing(call);
        call.Db.Run("update account set seen = ?2 where id = ?1", call.Account.Id, call.Now);
        Raid.InviteFromAi(call, member);
        var reply = new JObject();
        var last = call.Db.First(
            "select id, kind from clan_message where clan = ?1 and kind in (?2, ?3) order by id desc limit 1",
            row => new { Id = row.GetInt64(0), Kind = row.GetInt32(1) },
            member.Clan, (int)ClanMessageKind.Text, (int)ClanMessageKind.ResourceRequest);
        if (last is not null)
        {
            reply["lastPostedTextMessageId"] = $"{last.Id}";
            reply["lastPostedTextMessageType"] = $"{last.Kind}";
        }
        if (ClanBattle.FindLastCall(call, member) is { } invitation)
            (reply["lastRequest"], reply["lastRequestType"], reply["lastRequestAuthor"]) =
                (invitation.Time, (int)invitation.Kind, invitation.Author);
        return reply;
    }
}
