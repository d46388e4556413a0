/*
 * Plays one battle on several devices through the server of a LiveTable, in simulated time. Play
 * creates accounts, has Seat bring the devices into a match, and then repeats Step and FindFailure
 * until each device reports won or lost, a failure shows up or the ticks run out. Compare checks
 * the hash of each decision against the list that the devices build up together. The random
 * choices made here derive from the seed. An instance plays one battle, since its counters are not
 * reset.
 */
using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>Plays a live battle on several devices and compares their state hashes after every decision.</summary>
internal sealed class LiveBattle(LiveTable table, LiveModes.Mode mode, int seed, bool withVisuals)
{
    /// <summary>
    /// Simulated seconds. The server ticks once in 10 of these ticks, so once a second, and a
    /// battle may last 20,000 ticks, or 2000 seconds.
    /// </summary>
    private const float Tick = 0.1f;
    private const int TicksOfServer = 10;
    private const int MaxTicks = 20_000;

    private readonly BattleRandom random = new(seed);
    /// <summary>
    /// Index n holds decision n + 1: its hash, and the devices that have reported this hash.
    /// </summary>
    private readonly List<(ulong Hash, string What, List<int> Devices)> agreed = [];
    private int ticks;
    /// <summary>
    /// How many decisions of each device have been compared; also the index in agreed of its next
    /// one.
    /// </summary>
    private readonly int[] seen = new int[mode.people];
    private Seat[] people = [];
    private readonly string[] states = new string[mode.people];

    public int decisions => seen.Max();

    /// <summary>Replaces the text of a message. The devices may then see different battles, but all battles have to end.</summary>
    public Func<string, string>? change { get; init; }

    /// <summary>The number of equal state hashes.</summary>
    public int compared { get; private set; }

    /// <summary>Plays the battle. Returns a description of the failure, or null.</summary>
    public string? Play()
    {
        var devices = Enumerable.Range(0, mode.people).Select(table.GetDevice).ToArray();
        // The accounts are made over an undisturbed network; only the battle has to cope with
        // trouble.
        table.sockets.trouble = null;
        // The seeds keep the players of a battle apart: seed 7 gives 70 and 71.
        var accounts = devices.Select((device, place) => device.Run(static seed => LiveGame.Begin(seed), seed * 10 + place)).ToArray();
        table.sockets.trouble = new UnreliableNetwork(seed);
        table.sockets.change = change;
        Seat(devices, accounts);
        for (var tick = 0; tick < MaxTicks; tick++)
        {
            Step(devices);
            // Comes before the check for the end, so that the last decisions are still compared.
            if (FindFailure(devices) is { } failure)
                return failure;
            if (states.All(state => state is "won" or "lost"))
                return CheckResults(devices, accounts);
        }
        return "Nobody ends it. " + string.Join("; ", devices.Select(device => device.Run(static () => LiveGame.Describe())));
    }

    /// <summary>Advances all devices and the server by one tick. The devices run at different frame rates.</summary>
    private void Step(Device[] devices)
    {
        // All devices advance by the same 0.1 s: the first in one frame, the second in two of 0.05
        // s, the third in three.
        for (var i = 0; i < devices.Length; i++)
            states[i] = devices[i].Run(
                static given => LiveGame.Step(given.Frames, given.Seconds), (Frames: i + 1, Seconds: Tick / (i + 1)));
        table.sockets.Deliver();
        table.clock.Advance(Tick);
        if (++ticks % TicksOfServer == 0)
            table.server.Tick();
    }

    private void Seat(Device[] devices, int[] accounts)
    {
        for (var i = 0; i < devices.Length; i++)
        {
            var account = Account.Find(table.server, accounts[i])!;
            var ticket = table.server.Live.Admit(account, MakeRecord(account.Id, account.Name));
            // About 15 % of the devices get a last round from 1 to 5, the others 0.
            var lastRound = random.value < 0.15f ? random.Range(1, 6) : 0;
            devices[i].Run(static given => LiveGame.Play(given.ticket, given.Item2, given.lastRound, given.Name, given.withVisuals),
                (ticket, seed * 100 + i, lastRound, mode.Name, withVisuals));
        }
        for (var tick = 0; table.server.Live.Waiting.Count < devices.Length; tick++)
        {
            if (tick > 1000)
                throw new TimeoutException("The devices don't register.");
            Step(devices);
        }
        // Sorts the waiting seats by account, so that people[i] belongs to devices[i] in whatever
        // order the devices have registered.
        people = [.. table.server.Live.Waiting.OrderBy(seat => Array.IndexOf(accounts, (int)seat.Account!.Value))];
        var next = 0;
        var rival = table.server.Db.Number("select id from account where rival = 1");
        // Each letter makes one seat: PRP gives the first person, a rival and the second person.
        // The letters P must not outnumber the devices, and rival++ relies on consecutive ids of
        // the rivals.
        Seat[] seats =
        [
            .. mode.Seats.Select(kind => kind switch
            {
                'P' => people[next++],
                'R' => LiveRooms.MakeAiSeat(MakeRecord(rival++, "[AI] Rival")),
                _ => LiveRooms.MakeBossSeat(MakeRecord(0, "Boss")),
            }),
        ];
        var rules = new JObject().AppendExtra(table.server.Rules["match"].Object("session"))!
            .AppendExtra((JObject)JValue.FromJson(mode.Rules)!)!;
        table.server.Run("A match", () => table.server.Live.Begin(new Match(mode.Name, rules, mode.Teams), seats));
    }

    /// <summary>A random hero with a random army.</summary>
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
            ["id"] = id,
            ["name"] = name,
            ["level"] = level,
            ["rating"] = random.Range(0, 3500),
            ["mana"] = mode.Name == "friendly" ? 1000 : random.Range(0, 40),
            ["faction"] = faction.ToString(),
            ["spells"] = spells,
            ["army"] = Enumerable.Range(0, 5).Select(_ =>
            {
                // Drawn creatures leave the list, so the five stacks differ. The count falls with
                // the leadership: 400 gives 3, and 2000 gives 0, raised to 1.
                var drawn = creatures[random.Range(0, creatures.Count)];
                creatures.Remove(drawn);
                return (JValue?)new JObject { ["id"] = drawn.Name, ["count"] = Math.Max(1, 1300 / drawn.Leadership) };
            }).ToJArray(),
        };
    }

    private string? FindFailure(Device[] devices)
    {
        for (var i = 0; i < devices.Length; i++)
        {
            if (devices[i].Run(static () => LiveGame.TakeErrors()) is { Length: > 0 } errors)
                return $"Device {i}: {errors[0]}";
            // A device without a connection continues its own battle.
            if (change is not null || people[i].HasLeft || !devices[i].Run(static () => LiveGame.IsConnected()))
                continue;
            foreach (var decision in devices[i].Run(static from => LiveGame.ReadDecisions(from), seen[i]))
                if (Compare(i, decision) is { } difference)
                    return difference;
        }
        return table.errors.Count > 0 ? $"Server: {table.errors[0]}" : null;
    }

    /// <summary>
    /// The first device to reach a place sets its hash, and later ones must match it. Different
    /// hashes are a failure as long as a device that reported the other hash is still in the
    /// battle. Example: device 0 has reported five decisions and device 1 three; the next one of
    /// device 1 is compared with agreed[3].
    /// </summary>
    private string? Compare(int device, (ulong Hash, string What) decision)
    {
        var place = seen[device]++;
        if (place == agreed.Count)
            agreed.Add((decision.Hash, decision.What, [device]));
        else if (agreed[place].Hash == decision.Hash)
        {
            compared++;
            agreed[place].Devices.Add(device);
        }
        else if (agreed[place].Devices.FindIndex(other => !people[other].HasLeft) is >= 0 and var index)
            return $"Devices {agreed[place].Devices[index]} and {device} differ after decision {place + 1}: "
                + $"{agreed[place].What} / {decision.What}";
        else
        {
            // The last decisions before a disconnection may not have reached the other devices.
            agreed.RemoveRange(place, agreed.Count - place);
            // Everything from this place on came from devices that have left, so the list starts
            // again with this device's hash.
            agreed.Add((decision.Hash, decision.What, [device]));
        }
        return null;
    }

    /// <summary>Waits until the server's time limit for results is over, and checks that all of them are stored.</summary>
    private string? CheckResults(Device[] devices, int[] accounts)
    {
        // 30 ticks of the server, or 30 simulated seconds.
        for (var tick = 0; tick < 30 * TicksOfServer; tick++)
            Step(devices);
        var open = accounts.Count(account =>
            table.server.Db.Exists("select 1 from duel where account = ?1 and settled is null", account));
        return open > 0 ? $"{open} results are missing" : null;
    }

    public override string ToString() =>
        $"{mode.Name}: {string.Join(", ", states)} after {decisions} decisions, {compared} compared";
}
