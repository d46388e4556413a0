namespace Hexbanner.Server;

/// <summary>The clan chat: texts of members, system notices, requests and invitations.</summary>
internal static class ClanMessages
{
    private const int MaxTextLength = 140, MaxIds = 500;

    /// <summary>A clan's chat keeps so many texts of its members, and besides them so many notices, requests and invitations.</summary>
    private const int MaxTexts = 200, MaxOthers = 100;

    /// <summary>
    /// The rate limit: messages per time span in seconds. The client's own limit is a little stricter, so that network delays
    /// never break this one.
    /// </summary>
    private const int MaxPosts = 5, PostSeconds = 50;

    private const string Columns =
        """
        select clan_message.id, kind, clan_message.author, account.name, role, body, made, details
        from clan_message left join account on account.id = clan_message.author
        """;

    /// <param name="author">Null for a system notice.</param>
    /// <param name="details">Fields of this message type; see <see cref="Change"/>.</param>
    public static long Post(
        GameServer server, long clan, ClanMessageKind kind, ClanMember? author, string body, JObject? details = null, DateTime? time = null)
    {
        server.Db.Run(
            "insert into clan_message (clan, kind, author, role, body, made, details) values (?1, ?2, ?3, ?4, ?5, ?6, ?7)",
            clan, (int)kind, author?.Account, (int)(author?.Role ?? ClanRole.Candidate), body, time ?? server.Now, details ?? new JObject());
        var id = server.Db.LastId;
        var isText = kind == ClanMessageKind.Text;
        RemoveOld(server, clan, isText, isText ? MaxTexts : MaxOthers);
        return id;
    }

    /// <summary>
    /// Removes the oldest messages, but no invitation that is still open, and no request that is open or has something left to collect.
    /// </summary>
    private static void RemoveOld(GameServer server, long clan, bool areTexts, int kept) => server.Db.Run(
        """
        delete from clan_message where clan = ?1 and (kind = ?2) = ?3
        and id <= (select id from clan_message where clan = ?1 and (kind = ?2) = ?3 order by id desc limit 1 offset ?4)
        and not exists (select 1 from clan_team where message = clan_message.id and started is null)
        and not exists (select 1 from clan_battle where message = clan_message.id)
        and not exists (
            select 1 from clan_request join account on account.id = account
            where message = clan_message.id and (collected < given and rival is null or given < total and expires > ?5))
        """,
        clan, (int)ClanMessageKind.Text, areTexts ? 1 : 0, kept, server.Now);

    /// <summary>Replaces the details of a message, such as an invitation. Clients get the change with their next poll.</summary>
    /// <param name="time">When what the message now tells has happened; null if it still tells the same.</param>
    public static void Change(GameServer server, long id, JObject details, DateTime? time = null) =>
        server.Db.Run("update clan_message set details = ?2, made = coalesce(?3, made) where id = ?1", id, details, time);

    /// <summary>The id of the newest message; 0 without any.</summary>
    public static long FindNewest(GameServer server, long clan) =>
        server.Db.Number("select max(id) from clan_message where clan = ?1", clan);

    public static int CountSince(GameServer server, long clan, long id) =>
        (int)server.Db.Number("select count(*) from clan_message where clan = ?1 and id > ?2", clan, id);

    [Action("getClanMessages")]
    private static JObject List(Call call)
    {
        var member = ClanMember.Playing(call);
        call.Db.Run("update account set seen = ?2 where id = ?1", call.Account.Id, call.Now);
        ClanMates.CatchUp(call.Server, member.Clan);
        ClanBattle.Watch(call.Server);
        ClanHelpers.HelpReader(call, member);
        Raid.InviteFromAi(call, member);
        return Read(call, member);
    }

    [Action("postClanMessage")]
    private static JObject Write(Call call)
    {
        var member = ClanMember.Playing(call);
        var text = Clean(call.Text("body", MaxTextLength));
        if (text == "")
            throw new Refusal(Refusal.InvalidInput, detail: "body");
        var recent = call.Db.Number("select count(*) from clan_message where author = ?1 and kind = ?2 and made > ?3",
            member.Account, (int)ClanMessageKind.Text, call.Now.AddSeconds(-PostSeconds));
        if (recent >= MaxPosts)
            throw new Refusal("too_often");
        Post(call.Server, member.Clan, ClanMessageKind.Text, member, text);
        return Read(call, member);
    }

    /// <summary>Replaces control characters, such as line breaks and changes of the writing direction.</summary>
    private static string Clean(string text) => string.Concat(text.Select(
        letter => char.IsControl(letter) || letter is >= '\u2028' and <= '\u202E' or >= '\u2066' and <= '\u2069' ? ' ' : letter)).Trim();

    /// <summary>Returns new messages, and the current state of those that the client has and that can change.</summary>
    private static JObject Read(Call call, ClanMember member)
    {
        var known = (call.JsonOrNull<JArray>("extraIds") ?? []).Take(MaxIds).Select(id => id.Long()).ToHashSet();
        var from = call.Long("from");
        var messages = call.Db.All(Columns + " where clan = ?1 order by clan_message.id", row => new Row(
            row.GetInt64(0), (ClanMessageKind)row.GetInt32(1), row.IsDBNull(2) ? null : row.GetInt64(2), row.GetTextOrNull(3) ?? "",
            row.GetInt32(4), row.GetString(5), row.GetTime(6), row.GetJson(7)), member.Clan);
        var nextRequest = ClanRequests.FindNextTime(call);
        var skins = new Dictionary<long, string>();
        return new JObject
        {
            ["now"] = call.Now,
            ["messages"] = messages.Where(row => row.Id > from || known.Contains(row.Id))
                .Select(row => (JValue)Describe(call, row, skins)).ToJArray(),
            ["onlinePlayers"] = Math.Max(1, ClanMember.FindAll(call.Server, member.Clan).Count(mate => ClanPages.IsOnline(call, mate))),
            ["canAskResources"] = nextRequest <= call.Now,
            ["timeToAskResource"] = (int)Math.Max(0, (nextRequest - call.Now).TotalSeconds),
        }.AppendExtra(Raids.Describe(call))!;
    }

    private sealed record Row(
        long Id, ClanMessageKind Kind, long? Author, string Name, int Role, string Body, DateTime Made, JObject Details);

    /// <param name="skins">A cache of the authors' hero skins, by account.</param>
    private static JObject Describe(Call call, Row row, Dictionary<long, string> skins)
    {
        var message = new JObject
        {
            ["id"] = row.Id,
            ["type"] = (int)row.Kind,
            ["timestamp"] = row.Made,
            ["author"] = row.Name,
            ["role"] = row.Role,
            ["body"] = row.Body,
            ["isSelf"] = row.Author == call.Account.Id,
        };
        if (row is { Kind: ClanMessageKind.Text, Author: { } author })
        {
            if (!skins.TryGetValue(author, out var skin) && Account.Find(call.Server, author) is { } account)
                skins[author] = skin = ClanPages.SkinOf(call, account);
            message["skin"] = skin ?? "";
        }
        message.AppendExtra(row.Details);
        if (row.Kind is ClanMessageKind.ResourceRequest or ClanMessageKind.CreatureRequest)
            message.AppendExtra(ClanRequests.Describe(call, row.Id));
        return message;
    }
}
