namespace Hexbanner.Server;

/// <summary>The progress of an account in one main event. A new event starts every few days, the same for all players.</summary>
internal sealed class EventState
{
    public const string RecordName = "mainevent";
    private const string Entry = "entry", TakenStages = "taken", Need = "need", Progress = "amount", Faction = "faction", Attempts = "attempts",
        Chest = "chest", Used = "used", UsedIn = "usedIn", Settled = "settled";

    private readonly Call call;
    private readonly JObject record;
    private readonly ClanTeam? team;

    private EventState(Call call, Period period)
    {
        this.call = call;
        Period = period;
        record = call.Read(RecordName, period.Id) ?? new();
        team = ClanTeam.FindOwn(call.Server, call.Account.Id, period.Id);
        var entry = FindEntry();
        // A player who has earned something keeps his event, even when his level or clan changes.
        if (record.Int(Entry, -1) != entry && TakenCount == 0 && !IsReached)
            record = new JObject { [Entry] = entry };
        if (!record.ContainsKey(Need))
            BeginStage();
    }

    public Period Period { get; }

    /// <summary>The event's entry in the "cycle" of events.json.</summary>
    public JObject Rules => AllRules(call.Server).Array("cycle").Object(record.Int(Entry))!;

    public EventType Type => (EventType)Rules.Int("type");

    /// <summary>The stage that the player is at; the last one when he has finished them all.</summary>
    public JObject Stage => Stages.Object(Math.Min(TakenCount, Stages.Count - 1))!;

    public int StageCount => Stages.Count;

    /// <summary>From 1.</summary>
    public int StageNumber => Math.Min(TakenCount + 1, StageCount);

    public bool IsFinished => TakenCount >= StageCount;

    public EventMainPopup.EventMainTask Task => (EventMainPopup.EventMainTask)Stage.Int("task");

    /// <summary>The creatures that the stage wants defeated. Empty for other tasks.</summary>
    public string[] Wanted => !IsFinished && Task == EventMainPopup.EventMainTask.Kill
        ? [.. Stage.Array("creature")!.Select(name => name.String()!)]
        : [];

    /// <summary>The amount that the stage needs, as of when the player began it.</summary>
    public int Needed => team?.Need ?? record.Int(Need);

    /// <summary>The amount reached so far. In a patrol it is that of the whole team.</summary>
    public int Amount => team?.FindMates(call.Server).Sum(mate => mate.Points) ?? record.Int(Progress);

    public int OwnAmount => team?.FindMates(call.Server).Find(mate => mate.Account == call.Account.Id)!.Points ?? record.Int(Progress);

    /// <summary>Whether the player can take the chest of the stage.</summary>
    public bool HasReward => !IsFinished && OwnAmount > 0 && Amount >= Needed;

    /// <summary>The faction with which the battles of the event are fought.</summary>
    public CreatureFaction OwnFaction => (CreatureFaction)record.Int(Faction);

    /// <summary>How many re-rolls of the chest the player has paid for.</summary>
    public int AttemptCount => record.Int(Attempts);

    /// <summary>Whether an untaken chest was sent after the end of the event.</summary>
    public bool IsSettled => record.Bool(Settled);

    private JArray Stages => Rules.Array("stages")!;
    private int TakenCount => record.Int(TakenStages);
    private bool IsReached => record.Int(Progress) is > 0 and var progress && progress >= record.Int(Need);

    public static JObject AllRules(GameServer server) => server.Rules["events"];

    public static EventState Current(Call call) => new(call, CurrentPeriod(call.Server));

    public static Period CurrentPeriod(GameServer server) => Calendar.Find(server.Now, AllRules(server).Double("everyDays"));

    public static Period FindPeriod(GameServer server, long id)
    {
        var days = AllRules(server).Double("everyDays");
        var start = Calendar.Epoch.AddDays((id - 1) * days);
        return new(id, start, start.AddDays(days));
    }

    public static EventState Of(Call call, long id) => new(call, FindPeriod(call.Server, id));

    /// <summary>The other events in which the player took part, and whose last chest hasn't been sent.</summary>
    public static List<EventState> FindUnsettled(Call call) =>
        call.FindUnsettled(RecordName, CurrentPeriod(call.Server).Id).ConvertAll(id => Of(call, id));

    /// <summary>The factions that have fought since the last reset.</summary>
    public List<int> UsedFactions => record.Long(UsedIn) == Rest().Id ? [.. (record.Array(Used) ?? []).Select(used => used.Int())] : [];

    /// <summary>Seconds until the used factions can fight again.</summary>
    public double SecondsToRested => (Rest().End - call.Now).TotalSeconds;

    /// <summary>Adds the result of a battle, which never brings more than the whole stage asks for.</summary>
    public void Add(int amount)
    {
        if (amount <= 0)
            return;
        record[Progress] = (int)Math.Min(int.MaxValue, (long)record.Int(Progress) + Math.Min(amount, Needed));
        Store();
    }

    /// <summary>Adds a battle of an event in which each faction can fight once until the next reset.</summary>
    public void AddFactionBattle(int faction, int points)
    {
        var used = UsedFactions;
        if (used.Contains(faction) || used.Count >= Stage.Int("totalFactions"))
            return;
        (record[Used], record[UsedIn]) = (used.Append(faction).Select(entry => (JValue)entry).ToJArray(), Rest().Id);
        if (team is not null)
            ClanTeams.AddPoints(call, team, Math.Max(0, points));
        else
            record[Progress] = record.Int(Progress) + Math.Max(0, points);
        // A battle without points also uses up its faction.
        Store();
    }

    /// <summary>The contents of the stage's chest. They stay the same until the chest is taken or drawn again.</summary>
    public JArray OpenChest()
    {
        if (record.Array(Chest) is { } drawn)
            return drawn;
        drawn = EventChests.Draw(call, this);
        record[Chest] = drawn;
        Store();
        return drawn;
    }

    public void ExchangeChest()
    {
        record[Attempts] = AttemptCount + 1;
        record.Remove(Chest);
        Store();
    }

    /// <summary>Takes the stage's chest and begins the next stage.</summary>
    public JArray TakeChest()
    {
        var chest = OpenChest();
        var surplus = record.Int(Progress) - record.Int(Need);
        record[TakenStages] = TakenCount + 1;
        record.Remove(Chest);
        record.Remove(Attempts);
        // Free battles go on where the stage has ended.
        if (!IsFinished)
        {
            BeginStage();
            // The duellists' tournament has the same task in all stages.
            if (Task == EventMainPopup.EventMainTask.PointsOnlineDuel)
                record[Progress] = Math.Clamp(surplus, 0, record.Int(Need) - 1);
        }
        Store();
        return chest;
    }

    public void Settle()
    {
        record[Settled] = true;
        Store();
    }

    private void BeginStage()
    {
        record[Progress] = 0;
        record[Need] = FindNeed(Stage, call.Account.Level);
        // Drawn once per event, even if the player gets more heroes and creatures meanwhile.
        if (Stage.Value("faction") is not JString || call.Account.Belongings.Heroes.Contains(OwnFaction))
            return;
        record[Faction] = (int)FindOwnFaction();
        Store();
    }

    /// <summary>Amounts given in "armies" grow with the player's level, so that they take all players about the same number of battles.</summary>
    public static int FindNeed(JObject stage, int level) => stage.Value("num") is JObject rule
        ? Math.Max(1, (int)Math.Round(Armies.SquadSize * rule.Double("armies") * Growth.StackLeadership(level)))
        : stage.Int("num");

    /// <summary>A faction of which the player has the hero and a full squad.</summary>
    private CreatureFaction FindOwnFaction()
    {
        var player = call.Account.Belongings;
        CreatureFaction[] ready = [.. player.Heroes.Order().Where(faction => player.Units.Keys.Count(name =>
            call.Server.Catalogue.Creatures.GetValueOrDefault(name)?.Faction == faction) >= Armies.SquadSize)];
        return ready.Length > 0 ? call.Random("eventFaction", call.Account.Id, Period.Id).Pick(ready) : player.CurrentFaction;
    }

    private Period Rest() => Calendar.Find(call.Now, Rules.Double("resetHours", 24) / 24);

    /// <summary>
    /// The current entry of the cycle. A player who can't take part in it gets a later one that is open for him; not the next one, or he
    /// would meet that twice in a row.
    /// </summary>
    private int FindEntry()
    {
        var cycle = AllRules(call.Server).Array("cycle")!;
        var entry = (int)((Period.Id - 1) % cycle.Count);
        if (LevelOf(entry) <= call.Account.Level)
            return entry;
        // What he has begun instead stays until the current entry opens for him.
        if (record.Int(Entry, entry) is var begun && begun != entry)
            return begun;
        return Enumerable.Range(entry + 2, cycle.Count).Select(other => other % cycle.Count)
            .MinBy(other => Math.Max(LevelOf(other), call.Account.Level));

        // Nobody can join a patrol without a clan.
        int LevelOf(int place) => cycle[place].Int("type") == (int)EventType.Patrol && team is null
            && ClanMember.Find(call.Server, call.Account.Id) is null ? int.MaxValue : cycle[place].Int("minLevel");
    }

    private void Store() => call.Write(RecordName, record, Period.Id);
}
