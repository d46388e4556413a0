using System.Globalization;
using System.Security.Cryptography;

namespace Hexbanner.Server;

/// <summary>One match. It relays the players' decisions reliably and in order, and settles the result once.</summary>
internal sealed partial class Room(LiveRooms rooms, Match match, Seat[] seats)
{
    private const int MaxCommands = 5000;
    private const int LongestText = 200;
    private const int LongestName = 50;
    private const int SeatsOfTeams = 4;

    /// <summary>Decisions and immediate commands. They are numbered by the clients and delivered reliably.</summary>
    private static readonly string[] commands = ["ad", "ac"];

    /// <summary>The numbers of a command: its type, an index or amount, and the tile.</summary>
    private static readonly string[] commandNumbers = ["t", "i", "tx", "ty"];

    private readonly string[] secrets = [.. seats.Select(_ => RandomNumberGenerator.GetHexString(32, lowercase: true))];
    private DateTime begun;
    private bool isRunning;

    public string Id { get; } = RandomNumberGenerator.GetHexString(32, lowercase: true);
    public Seat[] Seats => seats;

    private GameServer server => rooms.Server;
    private IEnumerable<Seat> humanSeats => seats.Where(seat => seat.IsPerson);

    /// <summary>Sends the "session" message with all players and the random seed.</summary>
    public void Begin()
    {
        begun = server.Now;
        var players = seats.Select(seat => (JValue?)seat.Record).ToJArray();
        for (var i = 0; i < seats.Length; i++)
        {
            seats[i].Room = this;
            seats[i].Index = i;
            seats[i].Team = match.Teams[i];
        }
        var random = Register();
        var season = Calendar.Season(server).EntryOf(server.Rules["status"].Object("seasons").Array("cycle")!);
        var seasonBonus = season.Object("vars").Array("seasonBonus");
        foreach (var seat in humanSeats)
        {
            var session = new JObject { ["effects"] = seasonBonus }.AppendExtra(match.Session)!;
            if (match.ForSeat is { } tell)
                session.AppendExtra(tell(seat.Index));
            (session["c"], session["index"], session["players"]) = ("session", seat.Index, players);
            (session["random"], session["arenaObstacles"]) = (random, random);
            if (seats.Length == SeatsOfTeams)
                AddTeams(session, seat);
            session.AppendExtra(seat.Session);
            seat.Line?.Post(server.AiNames.Translate(session, Account.Find(server, seat.Account!.Value)!.Language)!.ToJson());
        }
    }

    /// <summary>Adds the indices of the partner and of the enemies.</summary>
    private void AddTeams(JObject session, Seat seat)
    {
        session["allyIndex"] = Array.Find(seats, other => other != seat && other.Team == seat.Team)!.Index;
        var enemies = Array.FindAll(seats, other => other.Team != seat.Team);
        (session["enemyIndex0"], session["enemyIndex1"]) = (enemies[0].Index, enemies[1].Index);
    }

    /// <summary>Handles a message of a player. False for messages that no client sends.</summary>
    public bool Take(Seat seat, JObject message)
    {
        if (seat.HasLeft)
            return true;
        if (!message.ContainsKey("c"))
            return TakeCommands(seat, message);
        switch (message.Value("c")?.ToString())
        {
            case "delivered":
                seat.Acknowledge(Number(message, "p"), Number(message, "id"));
                return true;
            case "ready":
                seat.IsReady = true;
                StartIfReady();
                return true;
            case "end":
                TakeClaim(seat, message);
                return true;
            case "stats":
                seat.Stats = message.Value("d") as JObject ?? seat.Stats;
                return true;
            case "check":
                AskOthers(seat);
                seat.WaitsAfter = (Number(message, "sent"), Number(message, "taken"));
                if (seat.IsWaiting && OthersOf(seat).Any())
                    seat.NeededSince = null;
                EndDeadlock();
                return true;
            case "checked":
                seat.CheckedSince = null;
                return true;
            case "m":
                Relay(seat, message, "i", "msg");
                return true;
            case "ha":
                Relay(seat, message, "tx", "ty");
                return true;
            // Logs, and messages of newer clients.
            default:
                return true;
        }
    }

    /// <summary>Handles a batch of commands. The client repeats all unacknowledged ones, so most can be known already.</summary>
    private bool TakeCommands(Seat seat, JObject batch)
    {
        while (batch.Value(seat.NextCommand.ToString(CultureInfo.InvariantCulture)) is JObject command)
        {
            if (seat.NextCommand >= MaxCommands || CopyCommand(command) is not { } passed)
                return false;
            if (!seat.MayDecide(server.Now))
            {
                Leave(seat, hasGivenUp: false);
                return true;
            }
            (passed["id"], passed["p"]) = (seat.NextCommand++, seat.Index);
            // A player can send immediate commands as often as he wants, without ending his turn.
            if (passed.String("c") == "ad")
                ResetNeeded();
            if (seat.IsGone)
                continue;
            foreach (var other in OthersOf(seat))
                other.SendReliably(passed, server.Now);
            // Nobody can know the end of the battle before he has received all decisions.
            isDisputed |= humanSeats.Any(other => other != seat && other.Claim is not null);
        }
        if (seat.NextCommand > 0)
            seat.Line?.Post(new JObject { ["c"] = "delivered", ["id"] = seat.NextCommand - 1, ["p"] = seat.Index }.ToJson());
        return true;
    }

    /// <summary>Copies what the other devices need of a command. Null if no game would send it.</summary>
    private static JObject? CopyCommand(JObject command)
    {
        if (command.Value("c") is not JString kind || !commands.Contains(kind.ToString()))
            return null;
        var copy = new JObject { ["c"] = kind };
        foreach (var key in commandNumbers)
            if (command.Value(key) is JNumber { ValueType: JValueType.Int } number)
                copy[key] = number;
            else if (command.ContainsKey(key))
                return null;
        // The name of a spell.
        if (command.Value("s") is JString spell && spell.ToString() is { Length: <= LongestName })
            copy["s"] = spell;
        else if (command.ContainsKey("s"))
            return null;
        return copy;
    }

    /// <summary>Relays a chat message or a help arrow. Players who are disconnected at the moment miss it.</summary>
    private void Relay(Seat seat, JObject message, params ReadOnlySpan<string> keys)
    {
        if (!seat.MayTalk(server.Now))
            return;
        var passed = new JObject { ["c"] = message["c"], ["p"] = seat.Index };
        foreach (var key in keys)
            if (message.Value(key) is { } value)
                passed[key] = value is JNumber ? value : Shorten(value.ToString() ?? "");
        foreach (var other in OthersOf(seat))
            other.Line?.Post(passed.ToJson());
    }

    private static string Shorten(string text) => text.Length > LongestText ? text[..LongestText] : text;

    private IEnumerable<Seat> OthersOf(Seat seat) => humanSeats.Where(other => other != seat && !other.HasLeft);

    /// <summary>Asks the other devices for a sign of life, because one can't go on without them.</summary>
    private void AskOthers(Seat asking)
    {
        foreach (var other in OthersOf(asking))
        {
            other.NeededSince ??= server.Now;
            if (!other.MayBeAsked(server.Now))
                continue;
            other.CheckedSince ??= server.Now;
            other.Line?.Post("""{"c":"check"}""");
        }
    }

    /// <summary>
    /// Gives everybody the full time again, because the battle goes on. A question marks all other players as needed, also those who only
    /// wait, and can arrive after the decision. Whoever has reported the end stays marked: he won't decide any more.
    /// </summary>
    private void ResetNeeded()
    {
        foreach (var seat in humanSeats.Where(seat => seat.Claim is null))
            seat.NeededSince = null;
    }

    /// <summary>Starts the battle when all devices have loaded it, or the time limit is over.</summary>
    private void StartIfReady()
    {
        if (isRunning || (server.Now - begun < startTimeout && humanSeats.Any(seat => !seat.IsReady && !seat.HasLeft)))
            return;
        isRunning = true;
        foreach (var seat in humanSeats)
            seat.SendReliably(new JObject { ["c"] = "ready", ["sid"] = Id, ["secretId"] = secrets[seat.Index] }, server.Now);
        foreach (var absent in seats.Where(seat => seat.HasLeft || (!seat.IsPerson && !seat.IsBoss)))
            NotifyPlayerLeft(absent);
    }

    /// <summary>Tells the others that a player has left. The message is numbered like his commands, so that the AI takes over after the last one.</summary>
    private void NotifyPlayerLeft(Seat gone)
    {
        if (gone.IsGone)
            return;
        gone.IsGone = true;
        var message = new JObject { ["c"] = "disconnected", ["p"] = gone.Index, ["id"] = gone.NextCommand };
        foreach (var other in OthersOf(gone))
            other.SendReliably(message, server.Now);
    }

    private static int Number(JObject message, string key) => message.Value(key) is JNumber number ? number.Int() : -1;
}
