namespace Hexbanner.Server;

/// <summary>The progress of an account in the hunt of one week.</summary>
internal sealed class HuntState
{
    private const string RecordName = Standings.Hunt, TodayRecord = "huntToday";

    private readonly Call call;
    private readonly JObject record;
    private JObject today;

    private HuntState(Call call, Period week)
    {
        (this.call, Week, record) = (call, week, call.Read(RecordName, week.Id) ?? new());
        today = ReadDay();
    }

    public Period Week { get; }

    /// <summary>The period in which the current faction hunts.</summary>
    public Period Day => Calendar.Find(call.Now, Rules.Double("factionHours") / 24);

    /// <summary>The period for which the attempts are counted.</summary>
    public Period Attempts => Calendar.Find(call.Now, Rules.Double("attemptHours") / 24);

    public JObject Rules => call.Server.Rules["hunt"];
    public JArray Stages => Rules.Array("stages")!;
    public int Points => Standings.Get(call, Standings.Hunt, Week.Id);

    /// <summary>The number of stages whose points the player has reached.</summary>
    public int Reached => Stages.Count(stage => Points >= stage.Int("stagePoints"));

    /// <summary>The number of chests that he has taken.</summary>
    public int Claimed => record.Int("claimed");

    /// <summary>A search without a battle costs no attempt.</summary>
    public int AttemptsLeft => Math.Max(0, Rules.Int("attempts") - (int)call.Db.Number(
        "select count(*) from duel where account = ?1 and mode = ?2 and begun >= ?3 and (live = 1 or settled is not null)",
        call.Account.Id, Hunt.Mode, Attempts.Start));

    /// <summary>The faction that hunts today.</summary>
    public CreatureFaction Faction => (CreatureFaction)today.Int("faction");

    /// <summary>Today's faction is one of the player's, and he hasn't opened the hunt yet.</summary>
    public bool IsNewFaction => !today.Bool("seen") && FindOwnFactions().Contains(Faction);

    public static HuntState Current(Call call) => new(call, Standings.PeriodOf(call.Server, Standings.Hunt));

    public static HuntState Of(Call call, long week)
    {
        var days = call.Server.Rules["hunt"].Double("everyDays");
        var start = Calendar.Epoch.AddDays((week - 1) * days);
        return new(call, new(week, start, start.AddDays(days)));
    }

    public void MarkSeen()
    {
        today["seen"] = true;
        call.Write(TodayRecord, today);
    }

    /// <summary>Draws another faction for today.</summary>
    public void ChangeFaction() => today = DrawDay(except: Faction);

    /// <summary>Takes the chest of the next stage. Returns its contents.</summary>
    public JArray Claim()
    {
        var stage = Stages[Claimed]!;
        var random = call.Random("huntChest", call.Account.Id, Week.Id, Claimed);
        var rewards = new Rewards(call, random);
        var isSpecial = random.Chance(Rules.Double("chestSpecialChance") / 100);
        var drawn = new JArray();
        foreach (var slot in stage.Array("slots")!.OfType<JObject>())
        {
            var special = isSpecial && drawn.Count == 0 ? rewards.Draw(Rules.Object("specialSlot")!) : null;
            if ((special ?? Draw(rewards, slot)) is { } reward)
                drawn.Add(reward);
        }
        record["claimed"] = Claimed + 1;
        call.Write(RecordName, record, Week.Id);
        return drawn;
    }

    /// <summary>Draws a reward. Slots with "huntFaction" hold creatures of today's faction, if the player can get any.</summary>
    private JObject? Draw(Rewards rewards, JObject slot) =>
        (slot.Bool("huntFaction") ? rewards.Draw(new JObject { ["faction"] = Faction.ToString() }.AppendExtra(slot)!) : null)
        ?? rewards.Draw(slot);

    private JObject ReadDay()
    {
        var known = call.Read(TodayRecord);
        if (known.Long("day") == Day.Id)
            return known!;
        var last = (CreatureFaction)known.Int("faction");
        // A player with a single faction can hunt with it again.
        return DrawDay(except: FindOwnFactions() is [var only] && only == last ? CreatureFaction.Unknown : last);
    }

    /// <summary>Draws today's faction. It stays the same until the day is over, even if the player gets new heroes.</summary>
    private JObject DrawDay(CreatureFaction except)
    {
        var random = call.Random("huntFaction", call.Account.Id, Day.Id, (int)except);
        var own = FindOwnFactions();
        var others = Tables.Factions.Skip(1).Select(faction => faction.Id).Except(own).ToList();
        own.Remove(except);
        others.Remove(except);
        var isOwn = others.Count == 0 || (own.Count > 0 && random.Chance(Rules.Double("ofOwnHeroes")));
        var drawn = new JObject { ["day"] = Day.Id, ["faction"] = (int)random.Pick(isOwn ? own : others) };
        call.Write(TodayRecord, drawn);
        return drawn;
    }

    /// <summary>The factions of which the player has the hero and at least one creature.</summary>
    private List<CreatureFaction> FindOwnFactions()
    {
        var player = call.Account.Belongings;
        var led = player.Units.Keys.Select(name => call.Server.Catalogue.Creatures[name].Faction).ToHashSet();
        return [.. player.Heroes.Where(led.Contains)];
    }
}
