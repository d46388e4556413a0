namespace Hexbanner.Server;

/// <summary>How far an account has come with one main event. The events come round every few days, the same for all.</summary>
internal sealed class EventState
{
    private const int SquadSize = 5;
    private const string RecordName = "mainevent";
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
        // Who has earned something keeps his event, whatever he reaches or leaves meanwhile.
        if (record.Int(Entry, -1) != entry && TakenCount == 0 && !IsReached)
            record = new JObject { [Entry] = entry };
        if (!record.ContainsKey(Need))
            BeginStage();
    }

    public Period Period { get; }

    /// <summary>What this event is about: an entry of the calendar in events.json.</summary>
    public JObject Rules => AllRules(call.Server).Array("cycle").Object(record.Int(Entry))!;

    public EventType Type => (EventType)Rules.Int("type");

    /// <summary>The stage that the player is at; the last one when he has finished them all.</summary>
    public JObject Stage => Stages.Object(Math.Min(TakenCount, Stages.Count - 1))!;

    public int StageCount => Stages.Count;

    /// <summary>From 1.</summary>
    public int StageNumber => Math.Min(TakenCount + 1, StageCount);

    public bool IsFinished => TakenCount >= StageCount;

    public EventMainPopup.EventMainTask Task => (EventMainPopup.EventMainTask)Stage.Int("task");

    /// <summary>What the stage asks for, as it was when the player began it.</summary>
    public int Needed => team?.Need ?? record.Int(Need);

    /// <summary>What has been reached of it; a patrol's team reaches it together.</summary>
    public int Amount => team?.FindMates(call.Server).Sum(mate => mate.Points) ?? record.Int(Progress);

    public int OwnAmount => team?.FindMates(call.Server).Find(mate => mate.Account == call.Account.Id)!.Points ?? record.Int(Progress);

    /// <summary>Whether the chest of the stage waits for the player.</summary>
    public bool HasReward => !IsFinished && OwnAmount > 0 && Amount >= Needed;

    /// <summary>The faction with which the battles of the event are fought.</summary>
    public CreatureFaction OwnFaction => (CreatureFaction)record.Int(Faction);

    /// <summary>How often the player has asked for another chest.</summary>
    public int AttemptCount => record.Int(Attempts);

    /// <summary>Whether what was left at the end of the event has been sent.</summary>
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

    /// <summary>The earlier events in which the player took part, and whose last chest hasn't been sent.</summary>
    public static List<EventState> FindUnsettled(Call call) =>
        call.FindUnsettled(RecordName, CurrentPeriod(call.Server).Id).ConvertAll(id => Of(call, id));

    /// <summary>The factions that rest since their last battle.</summary>
    public List<int> UsedFactions => record.Long(UsedIn) == Rest().Id ? [.. (record.Array(Used) ?? []).Select(used => used.Int())] : [];

    /// <summary>Until the used factions may fight again.</summary>
    public double SecondsToRested => (Rest().End - call.Now).TotalSeconds;

    public void Add(int amount)
    {
        if (amount <= 0)
            return;
        record[Progress] = record.Int(Progress) + amount;
        Store();
    }

    /// <summary>A battle for which every faction can be used once.</summary>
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
        // One that brings nothing has been fought all the same.
        Store();
    }

    /// <summary>The chest of the stage. It stays the same until it is taken or exchanged.</summary>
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

    /// <summary>Gives the chest of the stage away, and begins the next one.</summary>
    public JArray TakeChest()
    {
        var chest = OpenChest();
        record[TakenStages] = TakenCount + 1;
        record.Remove(Chest);
        record.Remove(Attempts);
        // Free battles go on where the stage has ended.
        if (!IsFinished)
            BeginStage();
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
        if (Stage.Value("faction") is JString)
            record[Faction] = (int)FindOwnFaction();
    }

    /// <summary>An amount in armies grows with what the player can lead, so that it takes everybody as many battles.</summary>
    public static int FindNeed(JObject stage, int level) => stage.Value("num") is JObject rule
        ? Math.Max(1, (int)Math.Round(SquadSize * rule.Double("armies") * Growth.StackLeadership(level)))
        : stage.Int("num");

    /// <summary>One for which he has the hero and a whole squad.</summary>
    private CreatureFaction FindOwnFaction()
    {
        var player = new Belongings(call.Account);
        CreatureFaction[] ready = [.. player.Factions.Order().Where(faction => player.Units.Keys.Count(name =>
            call.Server.Catalogue.Creatures.GetValueOrDefault(name)?.Faction == faction) >= SquadSize)];
        return ready.Length > 0 ? call.Random("eventFaction", call.Account.Id, Period.Id).Pick(ready) : player.CurrentFaction;
    }

    private Period Rest() => Calendar.Find(call.Now, Rules.Double("resetHours", 24) / 24);

    /// <summary>Who can't take part in the event of these days gets another one.</summary>
    private int FindEntry()
    {
        var rules = AllRules(call.Server);
        var cycle = rules.Array("cycle")!;
        var entry = (int)((Period.Id - 1) % cycle.Count);
        var isOpen = cycle[entry].Int("minLevel") <= call.Account.Level && (cycle[entry].Int("type") != (int)EventType.Patrol
            || team is not null || ClanMember.Find(call.Server, call.Account.Id) is not null);
        return isOpen ? entry : rules.Int("entryForLowerLevels");
    }

    private void Store() => call.Write(RecordName, record, Period.Id);
}
