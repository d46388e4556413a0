using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>A live battle on several devices, which must all see the same one.</summary>
internal sealed class LiveBattle(LiveTable table, LiveModes.Mode mode, int seed, bool isSeen)
{
    private const float Tick = 0.1f;
    private const int MostTicks = 60_000;

    private readonly BattleRandom random = new(seed);
    private readonly List<(ulong Hash, string What)>[] seen = [.. Enumerable.Range(0, mode.People).Select(_ => new List<(ulong, string)>())];
    private readonly int[] compared = new int[mode.People];
    private readonly string[] states = new string[mode.People];

    public int decisions => seen.Max(list => list.Count);

    /// <summary>What went wrong; null for nothing.</summary>
    public string? Play()
    {
        var devices = Enumerable.Range(0, mode.People).Select(table.GetDevice).ToArray();
        table.wire.trouble = null;
        var accounts = devices.Select((device, place) => device.Run(static seed => LiveGame.Begin(seed), seed * 10 + place)).ToArray();
        table.wire.trouble = new NetworkTrouble(seed);
        Seat(devices, accounts);
        var server = 0f;
        for (var tick = 0; tick < MostTicks; tick++)
        {
            Step(devices);
            table.wire.Deliver();
            table.clock.Advance(Tick);
            if ((server += Tick) >= 1)
            {
                server = 0;
                table.server.Tick();
            }
            if (FindFault(devices) is { } fault)
                return fault;
            if (states.All(state => state is "won" or "lost"))
                return CheckResults(accounts);
        }
        return "Nobody ends it. " + string.Join("; ", devices.Select(device => device.Run(static () => LiveGame.Describe())));
    }

    /// <summary>Some devices are slower than others.</summary>
    private void Step(Device[] devices)
    {
        for (var i = 0; i < devices.Length; i++)
            states[i] = devices[i].Run(static given => LiveGame.Step(given.Frames, given.Seconds), (Frames: i + 1, Seconds: Tick / (i + 1)));
    }

    private void Seat(Device[] devices, int[] accounts)
    {
        for (var i = 0; i < devices.Length; i++)
        {
            var account = Account.Find(table.server, accounts[i])!;
            var ticket = table.server.Live.Admit(account, MakeRecord(account.Id, account.Name));
            var lastRound = random.value < 0.15f ? random.Range(1, 6) : 0;
            devices[i].Run(static given => LiveGame.Play(given.ticket, given.Item2, given.lastRound, given.Name, given.isSeen),
                (ticket, seed * 100 + i, lastRound, mode.Name, isSeen));
        }
        for (var tick = 0; table.server.Live.Waiting.Count < devices.Length; tick++)
        {
            if (tick > 1000)
                throw new TimeoutException("The devices don't register.");
            Step(devices);
            table.wire.Deliver();
        }
        var seats = table.server.Live.Waiting.OrderBy(seat => Array.IndexOf(accounts, (int)seat.Account!.Value)).ToList();
        while (seats.Count < mode.Teams.Length)
            seats.Add(LiveRooms.Rival(MakeRecord(table.server.Db.Number("select id from account where rival = 1"), "[AI] Rival")));
        var rules = new JObject().AppendExtra(table.server.Rules["match"].Object("session"))!.AppendExtra((JObject)JValue.FromJson(mode.Rules)!)!;
        table.server.Run("A match", () => table.server.Live.Begin(new Match(mode.Name, rules, mode.Teams), [.. seats]));
    }

    /// <summary>Any hero with any army.</summary>
    private JObject MakeRecord(long id, string name)
    {
        var creatures = table.server.Catalogue.Creatures.Values.ToList();
        var level = random.Range(8, 50);
        var faction = (CreatureFaction)random.Range(1, Tables.Factions.Length);
        var spells = new JObject();
        foreach (var spell in (Tables.GetFaction(faction).spellsName ?? []).SelectMany(tree => tree))
            if (random.value < 0.5f)
                spells[spell] = random.Range(0, 4);
        return new JObject
        {
            ["id"] = id, ["name"] = name, ["level"] = level, ["rating"] = random.Range(0, 3500), ["mana"] = random.Range(0, 40),
            ["faction"] = faction.ToString(), ["spells"] = spells,
            ["army"] = Enumerable.Range(0, 5).Select(_ =>
            {
                var drawn = creatures[random.Range(0, creatures.Count)];
                creatures.Remove(drawn);
                return (JValue?)new JObject { ["id"] = drawn.Name, ["count"] = Math.Max(1, 1300 / drawn.Leadership) };
            }).ToJArray(),
        };
    }

    private string? FindFault(Device[] devices)
    {
        for (var i = 0; i < devices.Length; i++)
        {
            if (devices[i].Run(static () => LiveGame.TakeErrors()) is { Length: > 0 } errors)
                return $"Device {i}: {errors[0]}";
            // Who has lost the connection plays another battle from then on.
            if (states[i] != "" && devices[i].Run(static () => LiveGame.IsConnected()))
                seen[i].AddRange(devices[i].Run(static from => LiveGame.ReadDecisions(from), seen[i].Count));
            for (; compared[i] < Math.Min(seen[0].Count, seen[i].Count); compared[i]++)
                if (seen[i][compared[i]] is var one && seen[0][compared[i]] is var other && one.Hash != other.Hash)
                    return $"Devices 0 and {i} differ after decision {compared[i] + 1}: {other.What} / {one.What}";
        }
        return table.errors.Count > 0 ? $"Server: {table.errors[0]}" : null;
    }

    /// <summary>Each result is known, at the latest when the server has waited long enough.</summary>
    private string? CheckResults(int[] accounts)
    {
        for (var second = 0; second < 30; second++)
        {
            table.clock.Advance(1);
            table.server.Tick();
        }
        var open = accounts.Count(account => table.server.Db.Exists("select 1 from duel where account = ?1 and settled is null", account));
        return open > 0 ? $"{open} results are missing" : null;
    }

    public override string ToString() => $"{mode.Name}: {string.Join(", ", states)} after {decisions} decisions, {compared.Max()} compared";
}
