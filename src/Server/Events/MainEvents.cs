/*
 * Answers the client's requests about the main event and turns its battle reports into progress.
 * Count picks the new reports of a save, and CountBattle reads from each the field that fits the
 * stage's task and passes the amount to EventState, which stores it. Before the event or its
 * reward status is shown, SettleOldEvents sends the chests left over from other events and marks
 * those events as settled, after which their reports no longer count.
 */
namespace Hexbanner.Server;

/// <summary>
/// The main event. The client reports each battle with its next save; the server counts a report by its number, so that a repeated
/// save counts nothing.
/// </summary>
internal static class MainEvents
{
    [Status]
    private static void Add(Call call, JObject status)
    {
        var (period, state) = (EventState.CurrentPeriod(call.Server), EventState.Current(call));
        status["eventmainId"] = period.Id;
        // The entry can differ between players, as EventState may pick another one for those who
        // can't take part in the current one. Below the minimum level the event is still listed,
        // but without wanted creatures.
        var isAvailable = call.Account.Level >= state.Rules.Int("minLevel");
        status["eventMainAvailable"] = isAvailable;
        status["events"] = new JObject
        {
            ["available"] = new JArray
            {
                new JObject
                {
                    ["id"] = period.Id,
                    ["from"] = period.Start,
                    ["to"] = period.End,
                    ["groupId"] = 0,
                    ["type"] = state.Type.ToString(),
                    ["wanted"] = (isAvailable ? state.Wanted : []).Select(name => (JValue)name).ToJArray(),
                },
            },
        };
    }

    [Action("getMainEventRewardStatus")]
    private static JObject GetStatus(Call call)
    {
        // Comes first so that leftover chests are sent as soon as the client asks; the answer
        // itself is only about the current event.
        SettleOldEvents(call);
        return new() { ["hasReward"] = EventState.Current(call).HasReward };
    }

    [Action("getMainEvent")]
    private static JObject Get(Call call)
    {
        SettleOldEvents(call);
        var state = EventState.Current(call);
        return new()
        {
            ["data"] = new JObject
            {
                ["base"] = new JObject { ["type"] = (int)state.Type, ["secondsLeft"] = (state.Period.End - call.Now).TotalSeconds },
                ["event"] = Pick(state.Rules, "caption", "image", "minLevel"),
                ["stage"] = DescribeStage(call, state),
                ["reward"] = Pick(state.Rules.Object("reward")!, "type", "amount", "diamondChance", "creature", "creatureChance"),
            },
        };
    }

    private static JObject DescribeStage(Call call, EventState state)
    {
        // The stage's rules come first and the player's values replace them. "num", for one, can
        // be a rule in armies there, while Needed is the number that was worked out when the stage
        // began.
        var stage = new JObject().AppendExtra(state.Stage)!;
        stage["num"] = state.Needed;
        stage["amount"] = state.Amount;
        stage["myAmount"] = state.OwnAmount;
        stage["currentStage"] = state.StageNumber;
        stage["totalStages"] = state.StageCount;
        stage["isRewarded"] = state.IsFinished;
        // Free battles begin only when all stages are done. Until then the gold factor is set to
        // 1; afterwards the value from the stage's rules stays.
        stage["freeSparring"] = state.IsFinished && state.Stage.Bool("freeSparring");
        if (!state.IsFinished)
            stage["freeGoldFactor"] = 1;
        // Here the faction is the one drawn for this player, not what the rules say.
        if (state.Task == EventMainPopup.EventMainTask.PointsOnlineDuel)
            stage["faction"] = (int)state.OwnFaction;
        if (state.Task == EventMainPopup.EventMainTask.TeamFight)
        {
            stage["factions"] = state.UsedFactions.Count;
            stage["usedFactions"] = state.UsedFactions.Select(faction => (JValue)faction).ToJArray();
            stage["nextReset"] = state.SecondsToRested;
        }
        if (state.Task == EventMainPopup.EventMainTask.Patrol)
            PatrolPages.Describe(call, state, stage);
        return stage;
    }

    [Action("getMainEventRewardSlots")]
    private static JObject GetChest(Call call)
    {
        var state = EventState.Current(call);
        if (!state.HasReward)
            throw new Refusal("not_available");
        // In an event with common rewards there is nothing to re-roll for: the attempts are sent
        // as -1, and ChestExchangeOrder refuses as well.
        var prize = EventChests.PrizeOf(state);
        var extra = Pick(EventState.AllRules(call.Server).Object("reroll")!,
            "diamondsBase", "diamondsStep", "goldCoeff", "goldMinPercent", "rerollIncType", "guarantee");
        extra.AppendExtra(Pick(state.Rules.Object("reward")!, "type", "amount", "diamondChance", "creature", "creatureChance"));
        extra["eventId"] = state.Period.Id;
        extra["currentStage"] = state.StageNumber;
        extra["totalStages"] = state.StageCount;
        extra["attempts"] = prize == RewardType.Common ? -1 : state.AttemptCount;
        if (prize == RewardType.Creature)
            extra["creatureNum"] = EventChests.CountCreatures(call, state);
        // OpenChest draws and stores the chest at the first request, so asking again shows the
        // same contents.
        return new() { ["result"] = new JObject { ["slots"] = state.OpenChest(), ["extra"] = extra } };
    }

    /// <summary>
    /// Keys that the source lacks are left out of the result.
    /// </summary>
    private static JObject Pick(JObject source, params ReadOnlySpan<string> keys)
    {
        var picked = new JObject();
        foreach (var key in keys)
            if (source.Value(key) is { } value)
                picked[key] = value;
        return picked;
    }

    /// <summary>Counts the battle reports that are new in this save.</summary>
    [OnSave]
    private static void Count(Call call, JObject before, JObject after)
    {
        var (record, known) = (after.Object("mainevent"), before.Object("mainevent"));
        // The known counter holds only for the same event. If the last save had event 7 and
        // counter 12, a save for event 7 brings the reports after 12, while one for event 8 starts
        // from 0. The state is built last, only for a valid id with new reports, because building
        // it can already write a record.
        var id = record.Long("id");
        var reports = BattleReports.FindNew(record, known.Long("id") == id ? known.Int("counter") : 0).ToList();
        // Battles that were fought before the event ended still count.
        if (reports.Count == 0 || id < 1 || id > EventState.CurrentPeriod(call.Server).Id
            || EventState.Of(call, id) is not { IsSettled: false } state)
            return;
        foreach (var report in reports)
            CountBattle(call, state, report);
    }

    private static void CountBattle(Call call, EventState state, JValue? report)
    {
        // For a player who has finished, this is the last stage, whose "freeSparring" decides
        // whether battles go on counting.
        var stage = state.Stage;
        if (state.IsFinished && !stage.Bool("freeSparring"))
            return;
        switch (state.Task)
        {
            case EventMainPopup.EventMainTask.Kill:
                // Each defeated creature counts once if it is on the stage's list: wolf, wolf,
                // bear with only wolf wanted gives 2.
                state.Add(BattleReports.Read(report, "val").Count(killed => stage.Array("creature")!.Any(wanted => wanted.String() == killed)));
                break;
            case EventMainPopup.EventMainTask.Heal:
                state.Add(Number(BattleReports.Read(report, "val2")[0]));
                break;
            case EventMainPopup.EventMainTask.WinPvp:
                // A battle gives one point or none. With a "factionCount" of 3, three fitting
                // creatures are enough and two are not. Names that the catalogue doesn't know
                // never fit; with faction Unknown, all known creatures do.
                var faction = (CreatureFaction)stage.Int("faction");
                var fitting = BattleReports.Read(report, "val3").Count(name =>
                    call.Server.Catalogue.Creatures.GetValueOrDefault(name) is { } creature
                    && (faction == CreatureFaction.Unknown || creature.Faction == faction));
                state.Add(fitting >= stage.Int("factionCount") ? 1 : 0);
                break;
            case EventMainPopup.EventMainTask.PointsOnlineDuel:
                state.Add(Number(BattleReports.Read(report, "val5")[0]));
                break;
            case EventMainPopup.EventMainTask.TeamFight:
                // Team fight and patrol differ only in the field of the report. AddFactionBattle
                // adds the points to the team if there is one, otherwise to the player's own
                // record.
                CountFactionBattle(state, BattleReports.Read(report, "val4"));
                break;
            case EventMainPopup.EventMainTask.Patrol:
                CountFactionBattle(state, BattleReports.Read(report, "val6"));
                break;
        }
    }

    /// <summary>No battle brings more than the whole stage asks for.</summary>
    private static void CountFactionBattle(EventState state, string[] battle)
    {
        // Needs exactly a faction and its points. With 500 needed, 700 points count as 500. Points
        // that can't be read count as 0, but the battle still uses up its faction.
        if (battle is [var faction, var points] && Number(faction) > 0)
            state.AddFactionBattle(Number(faction), Math.Min(Number(points), state.Needed));
    }

    /// <summary>
    /// Text that is no number, or too large for an int, gives 0, which Add ignores.
    /// </summary>
    private static int Number(string text) => int.TryParse(text, out var number) ? number : 0;

    /// <summary>Sends the untaken chests of past events as parcels.</summary>
    private static void SettleOldEvents(Call call)
    {
        foreach (var old in EventState.FindUnsettled(call))
        {
            // Only the chest of the stage that the player had reached is sent. Settling follows
            // with or without a chest, so that the event isn't found again next time.
            if (old.HasReward)
                Parcels.Send(call, call.Account, ChestGoods.Pack(call, old.TakeChest()), ParcelReason.Event);
            old.Settle();
        }
    }

    [OnClockRepair]
    private static void Reopen(GameServer server)
    {
        // Handles accounts with records of events later than the current one, which can exist when
        // the clock has been set back. Their chests are sent before the records are handed to
        // ClockRepair.Reopen.
        var current = EventState.CurrentPeriod(server).Id;
        ClockRepair.ForEach(
            server, "select distinct account from record where name = ?1 and period > ?2", EventState.RecordName, current, SettleOldEvents);
        ClockRepair.Reopen(server, EventState.RecordName, current);
    }
}
