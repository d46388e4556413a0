namespace Hexbanner.Server;

/// <summary>
/// The online hunt, which starts anew each week. Each day another faction can hunt, and a player has a few attempts. Points open
/// the chests, one after the other.
/// </summary>
internal static class Hunt
{
    public const string Mode = "hunt";

    [Action("getOnlineHunt")]
    private static JObject Get(Call call)
    {
        SettleOldHunts(call);
        var state = HuntState.Current(call);
        var stage = state.Stages[Math.Min(state.Claimed, state.Stages.Count - 1)]!;
        var isNew = state.IsNewFaction;
        // With "checkHero" the city only asks whether today's faction is new to the player.
        if (!call.Flag("checkHero"))
            state.MarkSeen();
        return new()
        {
            ["data"] = new JObject
            {
                ["huntHeroTimer"] = (state.Day.End - call.Now).TotalSeconds,
                ["huntAttemptTimer"] = (state.Attempts.End - call.Now).TotalSeconds,
                ["huntTimer"] = (state.Week.End - call.Now).TotalSeconds,
                ["eventId"] = state.Week.Id,
                ["maxStage"] = state.Stages.Count,
                ["stagePoints"] = stage.Int("stagePoints"),
                ["currentStage"] = state.Claimed + 1,
                ["currentPoints"] = state.Points,
                ["currentAttempts"] = state.AttemptsLeft,
                ["currentFaction"] = (int)state.Faction,
                ["currentChest"] = stage.Int("currentChest"),
                ["chestSpecialChance"] = state.Rules.Int("chestSpecialChance"),
                ["checkHero"] = isNew,
                ["hasAttempts"] = state.AttemptsLeft > 0,
                ["chestAvailable"] = state.Claimed < state.Reached,
                ["allCollect"] = state.Claimed == state.Stages.Count,
            },
        };
    }

    [OnDuel]
    private static void Count(Call call, DuelResult duel)
    {
        if (duel.Mode != Mode || !duel.IsRated)
            return;
        var rules = call.Server.Rules["hunt"].Object("points");
        double points = duel.BeatenStacks * rules.Int("perKilledStack");
        points = duel.Won ? points + rules.Int("win") : points * call.Server.Rules["vars"].Double("huntRankDecreaseFactor");
        duel.HuntPoints = Blessing.ApplyBonus(call, BlessBonusType.Hunt, points);
        Standings.Add(call, Standings.Hunt, HuntState.Current(call).Week.Id, duel.HuntPoints);
    }

    /// <summary>Sends the untaken chests of past hunts as a parcel.</summary>
    private static void SettleOldHunts(Call call)
    {
        var left = new JArray();
        foreach (var week in Standings.FindUnsettled(call, Standings.Hunt))
        {
            var hunt = HuntState.Of(call, week);
            while (hunt.Claimed < hunt.Reached)
                foreach (var reward in hunt.Claim())
                    left.Add(reward);
            Standings.Settle(call, Standings.Hunt, week);
        }
        if (left.Count > 0)
            Parcels.Send(call, call.Account, ChestGoods.Pack(call, left), ParcelReason.Hunt);
    }

    [OnClockRepair]
    private static void Reopen(GameServer server)
    {
        ClockRepair.ForEach(
            server, "select distinct account from standing where kind = ?1 and period > ?2", Standings.Hunt,
            Standings.PeriodOf(server, Standings.Hunt).Id, SettleOldHunts);
        Standings.Reopen(server, Standings.Hunt);
    }
}

/// <summary>Duels of the hunt.</summary>
internal sealed class HuntDuel : MatchKind
{
    public override string Name => Hunt.Mode;
    public override bool HasRecordedEnemy => true;

    public override bool IsAsked(Call call) =>
        MatchFields.IsDuel(call) && MatchFields.EventOf(call) == EventType.Unknown
        && call.IntOrNull("eventId") == Standings.PeriodOf(call.Server, Standings.Hunt).Id;

    public override void Check(Call call, JObject wish)
    {
        if (HuntState.Current(call).AttemptsLeft == 0)
            throw new Refusal("not_available");
    }
}

/// <summary>Pays for drawing another faction before the day is over.</summary>
[Operation(20)]
internal sealed class HuntFactionChange : Operation
{
    private const string Day = "day";

    public override void Check(Call call, JObject order)
    {
        var state = HuntState.Current(call);
        // The faction has changed by itself since the order, so the player must not pay for it.
        if (order.Long(Day, state.Day.Id) != state.Day.Id)
            throw new Refusal("not_available");
        CheckPrice(order, new(GameCurrency.Diamonds, PriceOf(call, state)), orMore: true);
    }

    public override void Fill(Call call, JObject order) => order[Day] = HuntState.Current(call).Day.Id;

    public override JObject Confirm(Call call, JObject order)
    {
        HuntState.Current(call).ChangeFaction();
        return new() { ["success"] = true };
    }

    /// <summary>The price falls with every minute, so it is never higher than the one that the player has confirmed.</summary>
    private static int PriceOf(Call call, HuntState state)
    {
        var minutes = Math.Max(1, Math.Floor((state.Day.End - call.Now).TotalMinutes));
        return (int)Math.Ceiling(call.Server.Rules["vars"].Double("huntHeroChangeCost") * minutes);
    }
}

/// <summary>Opens the chest of the next stage.</summary>
[Operation(21)]
internal sealed class HuntChest : Operation
{
    private const string Week = "week";

    public override void Check(Call call, JObject order)
    {
        var state = Find(call, order);
        if (state.Claimed >= state.Reached)
            throw new Refusal("not_available");
    }

    public override void Fill(Call call, JObject order) => order[Week] = HuntState.Current(call).Week.Id;

    public override JObject Confirm(Call call, JObject order) => new() { ["chestResult"] = Find(call, order).Claim() };

    private static HuntState Find(Call call, JObject order) =>
        HuntState.Of(call, order.Long(Week, HuntState.Current(call).Week.Id));
}
