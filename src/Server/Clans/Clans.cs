/*
 * Answers the client's requests to found, join, edit and manage clans, and offers the basic steps
 * on the clan tables as public methods. Create and Join check the request and end in Enter, which
 * adds the membership, updates the account's record and posts the news. Leaving, expelling and
 * making room go through Remove, which settles what is open, deletes the row and lets FindLeader
 * repair or delete the clan. Add and SetRole check nothing themselves, so callers must keep a
 * single leader and the limit on full members.
 */
using System.Text.RegularExpressions;

namespace Hexbanner.Server;

/// <summary>Founding, joining and leaving clans, and the management of their members.</summary>
internal static partial class Clans
{
    private const int MaxRating = 3200, MaxInfoLength = 300;

    /// <summary>How many accounts of one household can join the same clan in an hour. Otherwise one player could fill it with his own.</summary>
    private const int MaxOfHousehold = 10;

    private static readonly TimeSpan hour = TimeSpan.FromHours(1);

    /// <summary>The server's record of an account that was in a clan before: whether the latest one is its first.</summary>
    private const string Record = "clans";

    [Action("createClan", PerHour = 20)]
    private static JObject? Create(Call call)
    {
        var config = call.Server.Rules["config"];
        var name = call.Text("name", 100).Trim();
        // The length counts after trimming, and a name of spaces only is empty by now, so the
        // pattern refuses it.
        if (!NamePattern().IsMatch(name) || name.Length < config.Int("minClanNameLength") || name.Length > config.Int("maxClanNameLength"))
            throw new Refusal("invalid_name");
        // The client repeats the request if the reply was lost.
        if (ClanMember.Find(call.Server, call.Account.Id) is { } member)
            return member.Role == ClanRole.Leader && Clan.Find(call.Server, member.Clan)!.Name == name
                ? null
                : throw new Refusal("already_in_clan");
        // Insert stores the result of the same Names.Key, so both places must keep using it or
        // duplicates go unnoticed.
        if (call.Db.Exists("select 1 from clan where name_key = ?1", Names.Key(name)))
            throw new Refusal("name_exists");
        var clan = Insert(call.Server, name, call.LanguageOrNull("language") ?? Clan.AnyLanguage);
        // The founder takes part in the current event at once; the rule for late members applies
        // only to joining.
        Enter(call, clan, ClanRole.Leader, ClanEvents.Current(call.Server).Id);
        return null;
    }

    [Action("joinClan", PerHour = 60)]
    private static JObject Join(Call call)
    {
        var member = ClanMember.Find(call.Server, call.Account.Id);
        var current = ClanEvents.Current(call.Server);
        // The client repeats the request if the reply was lost.
        if (member is null)
            Join(call, current);
        else if (member.Clan != call.Long("id"))
            throw new Refusal("already_in_clan");
        // The record is read after Enter has written it, so a repeated request gets the same
        // isFirstClan as the first one.
        return new JObject
        {
            ["currentEvent"] = new JObject { ["id"] = current.Id, ["activeTo"] = current.End },
            ["timeCurrent"] = call.Now,
            ["isFirstClan"] = call.Read(Record).Bool("isFirst"),
        };
    }

    private static void Join(Call call, Period current)
    {
        var clan = Clan.Find(call.Server, call.Long("id")) ?? throw new Refusal("not_found");
        if (call.Account.Rating < clan.MinRating)
            throw new Refusal("rating");
        // Applications count as well as direct entries, because this runs before the role is
        // chosen.
        CountOfHousehold(call, clan.Id);
        // An open clan takes the player as a full member at once and needs a free place. Otherwise
        // he becomes a candidate, and Manage makes room when he is promoted.
        var isOpen = clan.Entry == ClanEntryType.Open;
        if (isOpen)
            MakeRoom(call.Server, clan.Id);
        // Late members get no chest for the current event. The client applies the same rule.
        var isLate = current.End - call.Now <= ClanEvents.LateTime;
        // The last argument is the first event that counts for the member: if event 41 is about to
        // end, a late member gets 42.
        Enter(call, clan.Id, isOpen ? ClanRole.Member : ClanRole.Candidate, isLate ? current.Id + 1 : current.Id);
    }

    /// <summary>
    /// Counts the other accounts that entered this clan from the same address within the hour. The
    /// caller's own entry is left out, so entering again doesn't count against him.
    /// </summary>
    private static void CountOfHousehold(Call call, long clan)
    {
        // This clears old entries of all clans, so the query below needs no time limit of its own.
        call.Db.Run("delete from clan_entry where made <= ?1", call.Now - hour);
        var others = call.Db.All(
            "select made from clan_entry where clan = ?1 and household = ?2 and account <> ?3 order by made", row => row.GetTime(0),
            clan, call.Address, call.Account.Id);
        // The entries are sorted by time, so a place is free again when the first one expires.
        // With ten others, the oldest from 12:10, a request at 12:50 has to wait 20 minutes.
        if (others.Count >= MaxOfHousehold)
            throw Refusal.TooOften(call.Now, others[0] + hour - call.Now);
        call.Db.Run("insert or replace into clan_entry values (?1, ?2, ?3, ?4)", clan, call.Account.Id, call.Address, call.Now);
    }

    [Action("editClan")]
    private static JObject? Edit(Call call)
    {
        var member = ClanMember.Find(call.Server, call.Account.Id);
        if (member is null || member.Clan != call.Long("id"))
            throw new Refusal("not_found");
        if (!member.Permissions.HasFlag(ClanPermissions.EditClan))
            throw new Refusal("not_allowed");
        // A field that wasn't sent is null, and coalesce then keeps the stored value, so the
        // client can send only what changed.
        call.Db.Run(
            """
            update clan set info = coalesce(?2, info), language = coalesce(?3, language), entry = coalesce(?4, entry),
            min_rating = coalesce(?5, min_rating) where id = ?1
            """,
            member.Clan, call.TextOrNull("description", MaxInfoLength), call.LanguageOrNull("language"),
            call.IntOrNull("premoderate", most: (int)ClanEntryType.Premoderated), call.IntOrNull("rating", most: MaxRating));
        return null;
    }

    /// <summary>Promotes, demotes or expels a member. Expelling oneself means leaving.</summary>
    [Action("memberClan")]
    private static JObject Manage(Call call)
    {
        var action = call.Text("action", 20);
        if (action is not ("promote" or "demote" or "kick"))
            throw new Refusal("unknown_action");
        var me = ClanMember.Find(call.Server, call.Account.Id) ?? throw new Refusal("not_found");
        var changes = new JArray();
        // Handled before the permissions, because leaving needs none. NeededFor would refuse it to
        // a leader.
        if (call.Long("player") is var id && id == me.Account)
        {
            if (action != "kick")
                throw new Refusal("not_allowed");
            // Announced first, because the clan is deleted with its last player.
            if (me.IsFull)
                ClanNews.Post(call.Server, me.Clan, me.Name, "Leave");
            else
                ClanNews.Remove(call.Server, me.Clan, me.Name, "Apply");
            Remove(call.Server, me);
            return new JObject { ["changes"] = changes };
        }
        var member = ClanMember.Find(call.Server, id);
        if (member is null || member.Clan != me.Clan)
            throw new Refusal("not_found");
        // NeededFor also guards the ranks: it is null for demoting a candidate or member and for
        // any action on the leader. So Above and Below can't leave the list, and nobody is demoted
        // to candidate.
        if (ClanRights.NeededFor(action, member.Role) is not { } needed || !me.Permissions.HasFlag(needed))
            throw new Refusal("not_allowed");
        if (action == "kick")
        {
            // The clan still exists for the news afterwards, as the expelling player remains in
            // it.
            Remove(call.Server, member);
            ClanNews.Post(call.Server, me.Clan, member.Name, "Kick", me.Name);
            return new JObject { ["changes"] = changes };
        }
        var role = action == "promote" ? ClanRights.Above(member.Role) : ClanRights.Below(member.Role);
        // AI players never lead a player's clan.
        if (role == ClanRole.Leader && member.IsAi)
            throw new Refusal("bad_state");
        // A promoted candidate takes up a place. This comes before the role change, since it
        // refuses the promotion if no AI player can go.
        if (!member.IsFull)
            MakeRoom(call.Server, me.Clan);
        Change(member, role);
        // Only a leader may promote a vice leader, so the caller hands over his own role here. The
        // clan keeps one leader, and the reply lists both changes.
        if (role == ClanRole.Leader)
            Change(me, ClanRole.ViceLeader);
        ClanNews.Post(call.Server, me.Clan, member.Name, action == "promote" ? "Promote" : "Demote", me.Name, $"{(int)role}");
        return new JObject { ["changes"] = changes };

        void Change(ClanMember changed, ClanRole to)
        {
            SetRole(call.Server, changed.Account, to);
            changes.Add(new JObject { ["id"] = changed.Account, ["role"] = (int)to });
        }
    }

    public static long Insert(GameServer server, string name, string language)
    {
        // The clan starts without members, and its settled time equals its creation. LastId has to
        // be read before another insert.
        server.Db.Run("insert into clan (name, name_key, language, created, settled) values (?1, ?2, ?3, ?4, ?4)",
            name, Names.Key(name), language, server.Now);
        return server.Db.LastId;
    }

    public static void Add(GameServer server, long account, long clan, ClanRole role, long firstEvent, DateTime? joined = null) => server.Db.Run(
        "insert into clan_member (account, clan, role, joined, first_event) values (?1, ?2, ?3, ?4, ?5)",
        account, clan, role, joined ?? server.Now, firstEvent);

    public static void SetRole(GameServer server, long account, ClanRole role) =>
        server.Db.Run("update clan_member set role = ?2 where account = ?1", account, role);

    /// <summary>Removes a member. If he was the leader, another player takes over; without players the clan is deleted.</summary>
    public static void Remove(GameServer server, ClanMember member)
    {
        // Everything that needs the membership is done before the row is deleted.
        ClanRequests.Settle(server, member);
        // The call is made for the removed member, not for the player whose request removes him.
        // Only chests of events before the current one are sent.
        if (member is { IsAi: false, IsFull: true })
            ClanChestOrder.SendUnopened(
                new Call(server, new Form(), Account.Find(server, member.Account), ""), member, before: ClanEvents.Current(server).Id);
        server.Db.Run("delete from clan_member where account = ?1", member.Account);
        // Clans with an AiIndex are left alone, even without a leader.
        if (Clan.Find(server, member.Clan) is { AiIndex: null } clan)
            FindLeader(server, clan);
    }

    /// <summary>
    /// Gives a players' clan a new leader if it has none or he was absent for too long: the player with the highest role, and
    /// among those the longest membership. Without players the clan is deleted.
    /// </summary>
    /// <returns>False if the clan was deleted.</returns>
    public static bool FindLeader(GameServer server, Clan clan)
    {
        // Time when the server was down doesn't count as absence: with 14 days allowed and 2 days
        // of downtime, the leader must have been seen within 16 days.
        var limit = server.Now.AddDays(-Clan.Rules(server).Int("leaderAbsenceInDays")) - server.Downtime;
        var people = ClanMember.FindAll(server, clan.Id).FindAll(member => !member.IsAi);
        var leader = people.Find(member => member.Role == ClanRole.Leader);
        if (leader?.Seen >= limit)
            return true;
        if (people.Count == 0)
        {
            server.Db.Run("delete from clan where id = ?1", clan.Id);
            return false;
        }
        // If there is no leader, any player qualifies, even a candidate or an absent one. An
        // absent leader is replaced only by a full member who was seen in time. MaxBy keeps the
        // first of equals, so the preference for long membership rests on the order of FindAll.
        var heir = people.Where(member => member != leader && (leader is null || member is { IsFull: true } && member.Seen >= limit))
            .MaxBy(member => ClanRights.Rank(member.Role));
        // Only possible with an absent leader, who then keeps his role.
        if (heir is null)
            return true;
        if (leader is not null)
            SetRole(server, leader.Account, ClanRole.ViceLeader);
        SetRole(server, heir.Account, ClanRole.Leader);
        ClanNews.Post(server, clan.Id, heir.Name, "Lead");
        return true;
    }

    private static void Enter(Call call, long clan, ClanRole role, long firstEvent)
    {
        Add(call.Server, call.Account.Id, clan, role, firstEvent);
        // Read runs before Write, so isFirst is true only if the account had no record yet.
        call.Write(Record, new JObject { ["joined"] = true, ["isFirst"] = call.Read(Record) is null });
        if (role != ClanRole.Leader)
            ClanNews.Post(call.Server, clan, call.Account.Name, role == ClanRole.Candidate ? "Apply" : "Join");
    }

    /// <summary>Removes an AI member if the clan is full.</summary>
    private static void MakeRoom(GameServer server, long clan)
    {
        // Candidates take no place. Callers run this before the newcomer counts, so one place
        // below the maximum is enough.
        var members = ClanMember.FindAll(server, clan).FindAll(member => member.IsFull);
        if (members.Count < Clan.MaxSize(server))
            return;
        Remove(server, members.FindLast(member => member is { IsAi: true, Role: not ClanRole.Leader }) ?? throw new Refusal("max_players"));
    }

    /// <summary>
    /// Letters of any alphabet, digits, underscores and spaces; other punctuation is refused.
    /// </summary>
    [GeneratedRegex(@"^[ \w]+$")]
    private static partial Regex NamePattern();
}
