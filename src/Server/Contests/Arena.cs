using System.Globalization;

namespace Hexbanner.Server;

/// <summary>
/// The online arena, which starts anew every few days. Killed stacks give prestige, which opens the chests of its stages. The client
/// opens them and draws their contents; the server only sends those that are left when the arena is over.
/// </summary>
internal static class Arena
{
    public const string Mode = "arena";

    public static Period Current(GameServer server) => Standings.PeriodOf(server, Standings.Prestige);

    private static JObject Rules(GameServer server) => server.Rules["arena"];

    [Action("getOnlineArena")]
    private static JObject Get(Call call)
    {
        SettleOldArenas(call);
        var (period, factor) = (Current(call.Server), PrestigeFactor.Read(call));
        return new()
        {
            ["data"] = new JObject
            {
                ["prestige"] = Rules(call.Server).Object("prestige"),
                ["stages"] = period.EntryOf(Rules(call.Server).Array("cycle")!).Array("stages"),
            },
            // The client expects strings here.
            ["extra"] = new JObject
            {
                ["Prestige"] = Text(Standings.Get(call, Standings.Prestige, period.Id)),
                ["Factor"] = Text(factor.Value),
                ["SecondsToFull"] = Text((long)factor.UntilFull.TotalSeconds),
                ["Id"] = Text(period.Id),
                ["ActiveTo"] = period.End,
            },
            ["utc"] = call.Now,
        };
    }

    /// <summary>Sends the unopened chests of past arenas as a parcel. The client tells how many it has opened in its last one.</summary>
    private static void SettleOldArenas(Call call)
    {
        if (call.IntOrNull("id") is not { } last)
            return;
        var left = new JArray();
        foreach (var arena in Standings.FindUnsettled(call, Standings.Prestige))
        {
            // The client has seen a later one, so those before were settled then.
            if (arena >= last)
                foreach (var reward in DrawChests(call, arena, arena == last ? call.Int("opened") : 0))
                    left.Add(reward);
            Standings.Settle(call, Standings.Prestige, arena);
        }
        if (left.Count > 0)
            Parcels.Send(call, call.Account, ChestGoods.Pack(call, left), ParcelReason.Arena);
    }

    /// <summary>Draws the chests of the reached stages from the given one on.</summary>
    private static IEnumerable<JValue?> DrawChests(Call call, long arena, int firstStage)
    {
        var rules = Rules(call.Server);
        var stages = new Period(arena, default, default).EntryOf(rules.Array("cycle")!).Array("stages")!;
        var prestige = Standings.Get(call, Standings.Prestige, arena);
        for (var stage = firstStage; stage < stages.Count && prestige >= stages[stage].Int("neededPrestige"); stage++)
        {
            var rewards = new Rewards(call, call.Random("arenaChest", call.Account.Id, arena, stage));
            foreach (var reward in rewards.Draw(rules.Object("chests").Array(stages[stage].String("reward")!)!))
                yield return reward;
        }
    }

    [OnClockRepair]
    private static void Reopen(GameServer server) => Standings.Reopen(server, Standings.Prestige);

    private static string Text(long number) => number.ToString(CultureInfo.InvariantCulture);

    [OnDuel]
    private static void Count(Call call, DuelResult duel)
    {
        if (duel.Mode != Mode || !duel.IsRated)
            return;
        var factor = PrestigeFactor.Read(call);
        duel.Prestige = Blessing.ApplyBonus(call, BlessBonusType.Prestige, duel.BeatenStacks * factor.Value);
        Standings.Add(call, Standings.Prestige, Current(call.Server).Id, duel.Prestige);
        factor.Lower(call);
    }
}

/// <summary>The prestige for each killed stack. It falls with each battle and recovers with time.</summary>
internal readonly record struct PrestigeFactor(int Value, TimeSpan UntilFull)
{
    private const string Record = "prestigeFactor", FullAt = "fullAt";

    public static PrestigeFactor Read(Call call)
    {
        var (initial, step) = (Rules(call).Int("initialFactor"), Step(call));
        var untilFull = call.Read(Record) is { } record ? record.Long(FullAt).ToTime() - call.Now : TimeSpan.Zero;
        return untilFull > TimeSpan.Zero ? new(initial - (int)Math.Ceiling(untilFull / step), untilFull) : new(initial, TimeSpan.Zero);
    }

    public void Lower(Call call)
    {
        var rules = Rules(call);
        var most = (rules.Int("initialFactor") - call.Server.Rules["arena"].Int("lowestFactor")) * Step(call);
        var untilFull = UntilFull + rules.Int("loweringFactor") * Step(call);
        call.Write(Record, new JObject { [FullAt] = (call.Now + (untilFull < most ? untilFull : most)).ToUnixMilliseconds() });
    }

    private static JObject Rules(Call call) => call.Server.Rules["arena"].Object("prestige")!;

    /// <summary>The time in which the factor recovers by one.</summary>
    private static TimeSpan Step(Call call) => TimeSpan.FromMinutes(Rules(call).Double("recoveringTime"));
}

/// <summary>Duels of the arena.</summary>
internal sealed class ArenaDuel : MatchKind
{
    public override string Name => Arena.Mode;
    public override bool HasRecordedEnemy => true;

    public override bool IsAsked(Call call) =>
        MatchFields.IsDuel(call) && MatchFields.EventOf(call) == EventType.Unknown
        && call.IntOrNull("eventId") == Arena.Current(call.Server).Id;
}
