/*
 * Keeps one record per player and island, with the last battle won, the cycle, the dates of
 * victories and the end of the cooldown. Battle reports in a save move the player forward one
 * battle at a time, in the order of the catalogue, and Refresh starts the next cycle once the last
 * battle is won. The two operations at the end only set the time at which the cooldown ends. The
 * ladder and the ring dates are read from the same records.
 */
using System.Globalization;

namespace Hexbanner.Server;

/// <summary>
/// Stores the progress of each player on the two islands. The client reports its battles with each save. The reports are
/// numbered, so that repeated ones can be ignored.
/// </summary>
internal static class Islands
{
    /// <summary>
    /// An island's type is 0 or 1. It is the index into the rings and the catalogue's battles, and
    /// part of the record's name. GetTop and CheckIsland name both values directly, so a further
    /// island needs changes there too.
    /// </summary>
    private const int Kinds = 2;
    /// <summary>
    /// Sent in the ladder instead of a battle's number when the player has finished the last cycle.
    /// </summary>
    private const int Won = -1;
    private const string FirstVictory = "firstVictory";

    /// <summary>The ring that is won on each island, and what the status calls the date.</summary>
    private static readonly (string Ring, string Date)[] rings = [("RingGladiator", "volcanoCompleteDate"), ("RingMaster", "sandCompleteDate")];

    [Status]
    private static void Add(Call call, JObject status)
    {
        foreach (var (ring, date) in rings)
            status[date] = FindDate(call, ring);
    }

    /// <summary>The day on which the player won a ring on an island, for its card; null for other items.</summary>
    public static string? FindDate(Call call, string item)
    {
        // The place in the array is the island's type, so the order of the rings must not change.
        var type = Array.FindIndex(rings, entry => entry.Ring == item);
        if (type < 0)
            return null;
        var state = Read(call, type);
        // In the first cycle, there is no battle after the last one.
        var won = state.Int("cycle") == 0 && state.Int("node") >= LastNode(call, type) ? "lastBattle" : FirstVictory;
        // A date that was never set reads as the default and becomes null, so an island that isn't
        // won yet has no date.
        return state.DateTimeUtc(won) is var date && date != default ? date.ToString("dd.MM.yyyy", CultureInfo.InvariantCulture) : null;
    }

    [Action("getAdditionalContent")]
    private static JObject Get(Call call)
    {
        var (rules, type) = (call.Server.Rules["islands"], Type(call));
        var state = Read(call, type);
        return new()
        {
            ["data"] = new JObject
            {
                ["node"] = state.Int("node"),
                ["cooldownTimer"] = SecondsToBattle(call, type),
                ["cycle"] = state.Int("cycle"),
                ["maxCycle"] = rules.Int("maxCycle"),
                ["availableContent"] = rules.Array("availableContent"),
            },
        };
    }

    /// <summary>Begins the next cycle after a victory in the last battle.</summary>
    [Action("refreshAdditionalContent")]
    private static JObject? Refresh(Call call)
    {
        var type = Type(call);
        var state = Read(call, type);
        // A request that comes too early, or in the last cycle, changes nothing and isn't refused.
        // Cycles count from 0: with a "maxCycle" of 3, the player can go through the island four
        // times.
        if (state.Int("node") < LastNode(call, type) || state.Int("cycle") >= call.Server.Rules["islands"].Int("maxCycle"))
            return null;
        // Later cycles overwrite "lastBattle", so the date of the first victory is saved before
        // they begin. FindDate reads it from here on.
        if (state.Int("cycle") == 0)
            state[FirstVictory] = state.Value("lastBattle");
        // From 0, NextBattle leads to the first battle of the island again.
        state["node"] = 0;
        state["cycle"] = state.Int("cycle") + 1;
        call.Write(NameOf(type), state);
        return null;
    }

    [Action("getAdditionalContentTop")]
    private static JObject GetTop(Call call)
    {
        var rules = call.Server.Rules["islands"];
        var ladder = new JArray();
        // The higher cycle comes first, then the higher battle, then the earlier victory. A player
        // with victories on both islands has two rows, and records without a victory are left out.
        var rows = call.Db.All(
            """
            select account.id, account.name, record.name, record.value from record join account on account.id = record.account
            where record.name in (?1, ?2) and json_extract(record.value, '$.lastBattle') is not null
            order by json_extract(record.value, '$.cycle') desc, json_extract(record.value, '$.node') desc,
                json_extract(record.value, '$.lastBattle')
            limit ?3
            """,
            row => (Id: row.GetInt64(0), Name: row.GetString(1), Island: row.GetString(2), State: row.GetJson(3)),
            NameOf(0), NameOf(1), rules.Int("ladderRows"));
        foreach (var (id, name, island, state) in rows)
        {
            var type = island == NameOf(0) ? 0 : 1;
            // Only a full member is shown with his clan; all others get clan id 0 and no name.
            var clan = ClanMember.Find(call.Server, id) is { IsFull: true } member ? Clan.Find(call.Server, member.Clan) : null;
            // Having won the last battle isn't enough: before the last cycle, the row still shows
            // that battle's number.
            var isFinished = state.Int("cycle") >= rules.Int("maxCycle") && state.Int("node") >= LastNode(call, type);
            ladder.Add(new JObject
            {
                ["name"] = name,
                ["id"] = id,
                ["isSelf"] = id == call.Account.Id,
                ["clanId"] = clan?.Id ?? 0,
                ["clanName"] = clan?.Name,
                ["battles"] = isFinished ? Won : state.Int("node"),
                ["cycle"] = state.Int("cycle"),
                ["type"] = type,
                ["lastBattle"] = ((long)(call.Now - state.DateTimeUtc("lastBattle")).TotalSeconds).ToString(),
            });
        }
        return new() { ["ladder"] = ladder, ["availableContent"] = rules.Array("availableContent") };
    }

    /// <summary>Processes the battle reports that are new in this save.</summary>
    [OnSave]
    private static void Count(Call call, JObject before, JObject after)
    {
        // The counter in the previous save tells which reports have been handled already.
        var known = before.Object("additionalContent").Int("counter");
        // A report counts only if it has at least three parts and the third is "1". The parts "0",
        // "12", "1" lead to Advance with type 0 and node 12; a report that can't be read, or names
        // another island, is skipped without an error.
        foreach (var report in BattleReports.FindNew(after.Object("additionalContent"), known))
            if (BattleReports.Read(report, "val") is [var island, var node, "1", ..]
                && int.TryParse(island, out var type) && type is >= 0 and < Kinds && int.TryParse(node, out var id))
                Advance(call, type, id);
    }

    /// <summary>Advances the player after a victory in the next battle; other battles don't count.</summary>
    private static void Advance(Call call, int type, int node)
    {
        // Read anew for each report, so several victories in one save build on each other as long
        // as they come in order. With battles 1, 3 and 5 and the player at 3, only 5 is accepted.
        var state = Read(call, type);
        if (node != NextBattle(call, type, state.Int("node")))
            return;
        state["node"] = node;
        state["lastBattle"] = call.Now;
        call.Write(NameOf(type), state);
    }

    /// <summary>Starts the cooldown between two battles.</summary>
    public static void StartTimer(Call call, int type)
    {
        var state = Read(call, type);
        // The end of the cooldown is stored, not its length, so a later change of
        // "cooldownSeconds" doesn't affect one that is already running.
        state["readyOn"] = call.Now.AddSeconds(call.Server.Rules["islands"].Int("cooldownSeconds"));
        call.Write(NameOf(type), state);
    }

    /// <summary>
    /// A time that has passed gives 0, never a negative number.
    /// </summary>
    public static double SecondsToBattle(Call call, int type) =>
        Math.Max(0, (Read(call, type).DateTimeUtc("readyOn") - call.Now).TotalSeconds);

    public static void EndTimer(Call call, int type)
    {
        var state = Read(call, type);
        state["readyOn"] = call.Now;
        call.Write(NameOf(type), state);
    }

    private static int Type(Call call) => call.Int("type", most: Kinds - 1);

    /// <summary>
    /// This is the name in the database, which GetTop also searches for. Changing it would cut
    /// players off from their progress.
    /// </summary>
    private static string NameOf(int type) => "island" + type;

    /// <summary>
    /// A new player gets a record in memory only; it is stored when a caller writes it.
    /// </summary>
    private static JObject Read(Call call, int type) => call.Read(NameOf(type)) ?? new JObject { ["node"] = 0, ["cycle"] = 0 };

    /// <summary>
    /// Takes the last element, and NextBattle the first larger one, so the catalogue must list the
    /// battles in ascending order.
    /// </summary>
    private static int LastNode(Call call, int type) => call.Server.Catalogue.IslandBattles[type][^1];

    private static int NextBattle(Call call, int type, int node) =>
        Array.Find(call.Server.Catalogue.IslandBattles[type], battle => battle > node);
}

/// <summary>Starts the cooldown; the client sends it before each battle on an island.</summary>
[Operation(28)]
internal sealed class StartIslandTimer : Operation
{
    public override void Check(Call call, JObject order) => CheckIsland(order);

    public override JObject Confirm(Call call, JObject order)
    {
        Islands.StartTimer(call, order.Int("serverId"));
        return new() { ["success"] = true };
    }

    /// <summary>
    /// Shared by both timer operations. The default of -1 makes a missing "serverId" fail like a
    /// wrong one.
    /// </summary>
    public static void CheckIsland(JObject order)
    {
        if (order.Int("serverId", -1) is not (0 or 1))
            throw new Refusal(Refusal.InvalidInput, detail: "serverId");
    }
}

/// <summary>Ends the cooldown for one diamond per started minute.</summary>
[Operation(29)]
internal sealed class EndIslandTimer : Operation
{
    public override void Check(Call call, JObject order) => StartIslandTimer.CheckIsland(order);

    public override void Fill(Call call, JObject order)
    {
        // A wait of 61.5 seconds gives a cooldown of 61 and a cost of 2. The cost is at least 1,
        // even if the cooldown has run out by now.
        var wait = Islands.SecondsToBattle(call, order.Int("serverId"));
        order["cooldown"] = (int)wait;
        order["cost"] = Math.Max(1, (int)Math.Ceiling(wait / 60));
    }

    public override JObject Confirm(Call call, JObject order)
    {
        Islands.EndTimer(call, order.Int("serverId"));
        return new() { ["success"] = true };
    }
}
