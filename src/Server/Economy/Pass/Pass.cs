/*
 * Shows the battle pass to the client, adds the stars of saves to it and sends out what past
 * seasons left untaken. The progress lives in a PassState, which reads the account's record of one
 * season when it is created and writes it back on each change. Both actions settle past seasons
 * before they describe the current one. Single rewards are taken through PassReward orders, which
 * use the same StatusOf and PassRewards.Draw as the settling here.
 */
namespace Hexbanner.Server;

/// <summary>The battle pass: stars that the player earns move him along a track of rewards, which starts anew each season.</summary>
internal static class Pass
{
    [Action("getBattlepassAvailable")]
    private static JObject GetAvailable(Call call)
    {
        SettleOldSeasons(call);
        return Describe(call);
    }

    /// <summary>What the city shows of the pass. Each reply to a save has it, because saves bring the stars.</summary>
    public static JObject Describe(Call call)
    {
        var state = PassState.Current(call);
        return new() { ["secondsLeft"] = (state.Season.End - call.Now).TotalSeconds, ["hasReward"] = HasReward(state) };
    }

    [Action("getBattlepass")]
    private static JObject Get(Call call)
    {
        SettleOldSeasons(call);
        var state = PassState.Current(call);
        var (main, reached, waiting) = (new JArray(), 0, -1);
        foreach (var row in state.Rows())
        {
            var points = row[0].Int();
            main.Add(new JArray { points, Reward(premium: true), Reward(premium: false) });
            if (waiting < 0 && HasReward(state, points))
                waiting = main.Count - 1;
            // Counts the rows reached, which is also the index of the next one: with rows at 10,
            // 20 and 30 and 25 points it ends at 2, the row at 30. The client is sent there if no
            // reward is waiting.
            reached += state.Points >= points ? 1 : 0;

            JArray Reward(bool premium)
            {
                // Resolve returns a new array, so adding the status leaves the shared rules
                // untouched.
                var reward = PassRewards.Resolve(call, row[premium ? 1 : 2]);
                reward.Add((int)state.StatusOf(points, premium));
                return reward;
            }
        }
        var rules = state.Rules;
        return new()
        {
            ["data"] = new JObject
            {
                ["main"] = main,
                ["extraPoints"] = rules.Array("extraPoints"),
                ["extraPointsLimit"] = rules.Array("extraPointsLimit"),
                ["extraPointsEnabled"] = state.Points < state.MaxPoints,
                ["potential"] = SumPremium(call, state, isReached: false),
                ["available"] = SumPremium(call, state, isReached: true),
                ["currentPoints"] = state.Points,
                ["currentLimit"] = state.CurrentLimit,
                ["totalLimit"] = rules.Int("totalLimit"),
                ["scrollIndex"] = waiting >= 0 ? waiting : reached,
                ["hasReward"] = HasReward(state),
            },
            ["offerData"] = rules.Object("offerData"),
            ["diamondsPremiumCost"] = rules.Int("diamondsPremiumCost"),
        };
    }

    /// <summary>
    /// Stores stars above the daily limit too, because PassState.Points caps them only when it is
    /// read. With a limit of 100 a day, 150 stars earned on the first day count as 100 then and as
    /// 150 on the second.
    /// </summary>
    [OnSave]
    private static void CountStars(Call call, JObject before, JObject after)
    {
        if (EarnedStars.Count(before, after) is > 0 and var stars)
            PassState.Current(call).AddStars(stars);
    }

    private static bool HasReward(PassState state) => state.Rows().Any(row => HasReward(state, row[0].Int()));

    /// <summary>
    /// A premium reward that is reached without the premium pass is AvailableBuy and doesn't count.
    /// </summary>
    private static bool HasReward(PassState state, int points) =>
        state.StatusOf(points, premium: false) == BattlepassSlotStatus.Available
        || state.StatusOf(points, premium: true) == BattlepassSlotStatus.Available;

    /// <summary>The rewards of the premium track, summed by kind.</summary>
    private static JArray SumPremium(Call call, PassState state, bool isReached)
    {
        var sums = new SortedDictionary<int, int>();
        // The comparison with isReached is evaluated last: true keeps the reached rows, false the
        // others. Rewards already taken are summed too.
        foreach (var row in state.Rows().Where(row => state.Points >= row[0].Int() == isReached))
        {
            var reward = PassRewards.Resolve(call, row[1]);
            sums[reward[0].Int()] = sums.GetValueOrDefault(reward[0].Int()) + reward[1].Int();
        }
        return sums.Select(sum => new JArray { sum.Key, sum.Value }).ToJArray();
    }

    /// <summary>What players have earned and bought in a later season counts for the current one.</summary>
    [OnClockRepair]
    private static void Reopen(GameServer server)
    {
        var current = PassState.CurrentSeason(server).Id;
        foreach (var (account, season) in server.Db.All(
            "select account, period from record where name = ?1 and period > ?2", row => (row.GetInt64(0), row.GetInt64(1)),
            PassState.RecordName, current))
        {
            var call = new Call(server, new Form(), Account.Find(server, account), "");
            // Current reads the stored record anew in each round, so several later seasons of one
            // account add up.
            PassState.Current(call).Add(PassState.Of(call, season));
        }
        ClockRepair.Reopen(server, PassState.RecordName, current);
    }

    /// <summary>Sends the untaken rewards of past seasons as a parcel.</summary>
    private static void SettleOldSeasons(Call call)
    {
        foreach (var season in PassState.FindUnsettled(call))
        {
            var left = new JArray();
            foreach (var points in season.Rows().Select(row => row[0].Int()))
                foreach (var premium in (bool[])[false, true])
                    if (season.StatusOf(points, premium) == BattlepassSlotStatus.Available
                        && PassRewards.Draw(call, season, points, premium) is { } reward)
                    {
                        left.Add(reward);
                        season.Take(points, premium);
                    }
            // Once settled, StatusOf answers Accepted for the whole season, so neither a later
            // visit nor a late PassReward order gives these rewards again.
            season.Settle();
            if (left.Count > 0)
                Parcels.Send(call, call.Account, ChestGoods.Pack(call, left), ParcelReason.Pass);
        }
    }
}
