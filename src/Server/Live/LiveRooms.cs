using System.Security.Cryptography;

namespace Hexbanner.Server;

/// <summary>
/// The live battles of a server, which are only kept in memory. The server relays the players' decisions, and simulates no battle.
/// </summary>
public sealed class LiveRooms(GameServer server)
{
    private const int LongestMessage = 64 << 10;
    private static readonly TimeSpan registerTimeout = TimeSpan.FromSeconds(10);

    private readonly Dictionary<string, Seat> expected = [];
    private readonly List<Seat> waiting = [];
    private readonly HashSet<LiveConnection> lines = [];
    private readonly Dictionary<string, Room> rooms = [];

    /// <summary>Players who are waiting for a match. Start it with <see cref="Begin"/>.</summary>
    public IReadOnlyList<Seat> Waiting => waiting;

    /// <summary>Where clients connect to.</summary>
    public string Endpoint { get; set; } = "ws://127.0.0.1/live";

    internal GameServer Server => server;

    /// <summary>Messages to be sent after the current transaction.</summary>
    internal List<Action> Outbox { get; } = [];

    /// <summary>Allows a player to connect. Returns a ticket for one socket.</summary>
    public string Admit(Account account, JObject record, JObject? wish = null)
    {
        foreach (var (old, seat) in expected.Where(entry => entry.Value.Account == account.Id).ToList())
            expected.Remove(old);
        var ticket = RandomNumberGenerator.GetHexString(32, lowercase: true);
        expected[ticket] = new(account.Id, record, wish) { Since = server.Now };
        return ticket;
    }

    /// <summary>Players who were admitted, and still have time to connect.</summary>
    internal IEnumerable<Seat> Connecting => expected.Values;

    /// <summary>A seat for an AI player. All devices simulate its decisions.</summary>
    public static Seat MakeAiSeat(JObject record) => new(null, record);

    /// <summary>The seat of a raid's boss.</summary>
    public static Seat MakeBossSeat(JObject record) => new(null, record) { IsBoss = true };

    /// <summary>Cancels the search of a waiting player, or his match that couldn't begin.</summary>
    /// <param name="isCalledOff">The player who had invited him doesn't wait any more.</param>
    public void Dismiss(Seat seat, bool isCalledOff = false)
    {
        waiting.Remove(seat);
        if (seat.Room is { } room)
            rooms.Remove(room.Id);
        seat.Room = null;
        seat.Line?.Post(new JObject { ["c"] = "cancel", ["isCalledOff"] = isCalledOff }.ToJson());
    }

    /// <summary>Removes an account that is to be deleted from all searches and battles.</summary>
    /// <returns>False if others still play against it. They would get nothing for a victory over nobody.</returns>
    internal bool TryRemove(long account)
    {
        foreach (var ticket in expected.Where(entry => entry.Value.Account == account).Select(entry => entry.Key).ToList())
            expected.Remove(ticket);
        waiting.FindAll(seat => seat.Account == account).ForEach(seat => Dismiss(seat));
        LeaveAll(account);
        return !rooms.Values.Any(room => Array.Exists(room.Seats, seat => seat.Account == account)
            && Array.Exists(room.Seats, seat => seat is { IsPerson: true, IsSettled: false }));
    }

    /// <summary>Begins a match. The order of the seats decides who stands where.</summary>
    public void Begin(Match match, params Seat[] seats)
    {
        waiting.RemoveAll(seats.Contains);
        var room = new Room(this, match, seats);
        rooms[room.Id] = room;
        room.Begin();
    }

    /// <summary>Finds the room and seat of a duel that isn't settled yet. Null when it is over, or the server was restarted.</summary>
    internal (Room Room, Seat Seat)? FindPlace(long duel)
    {
        foreach (var room in rooms.Values)
            foreach (var seat in room.Seats)
                if (seat.Duel == duel && !seat.IsSettled)
                    return (room, seat);
        return null;
    }

    /// <summary>Removes the player, whose game was closed, from all battles that aren't settled.</summary>
    internal void LeaveAll(long account) => LeaveAll(seat => seat.Account == account);

    private void LeaveAll(Func<Seat, bool> isClosed)
    {
        foreach (var room in rooms.Values.ToList())
            foreach (var seat in room.Seats.Where(seat => seat is { IsPerson: true, IsSettled: false } && isClosed(seat)))
                room.Leave(seat, hasGivenUp: false, isClosed: true);
    }

    /// <summary>A socket has connected.</summary>
    public void Open(LiveConnection line) => server.Run("A live connection", () =>
    {
        line.Rooms = this;
        line.OpenedAt = server.Now;
        lines.Add(line);
    });

    /// <summary>A socket has received a message. Invalid ones only close this socket.</summary>
    public void Receive(LiveConnection line, string text)
    {
        // Nobody else waits for the parsing.
        var message = text.Length > LongestMessage ? null : Parse(text);
        var isFine = server.Run("A live message", () =>
        {
            if (!Take(line, message))
                line.PostClose(LiveCloseCode.Refused);
        });
        if (!isFine)
            line.Close(LiveCloseCode.Refused, "");
    }

    /// <summary>A socket has closed.</summary>
    public void Closed(LiveConnection line, int code) => server.Run("The end of a live connection", () =>
    {
        lines.Remove(line);
        if (line.Seat is not { } seat || seat.Line != line)
            return;
        seat.Line = null;
        if (seat.Room is null)
            waiting.Remove(seat);
        else
            seat.Room.OnDisconnected(seat, hasGivenUp: code == LiveCloseCode.Surrender);
    });

    /// <summary>Closes all sockets when the server shuts down.</summary>
    /// <param name="areGamesClosed">The players' games close as well. Otherwise they can finish their battles alone.</param>
    internal void CloseAll(bool areGamesClosed) => server.Run("The end of all live connections", () =>
    {
        if (areGamesClosed)
            LeaveAll(static _ => true);
        foreach (var line in lines)
            line.PostClose(LiveCloseCode.ServerEnds);
    });

    internal void Tick()
    {
        var limit = server.Now - registerTimeout;
        foreach (var line in lines.Where(line => line.Seat is null && line.OpenedAt < limit))
            line.PostClose(LiveCloseCode.Refused);
        foreach (var ticket in expected.Where(entry => entry.Value.Since < limit).Select(entry => entry.Key).ToList())
            expected.Remove(ticket);
        foreach (var room in rooms.Values.ToList())
        {
            var isOver = false;
            if (!server.RunPart("A live battle", () => isOver = room.Tick()))
                Array.ForEach(room.Seats, seat => seat.Line?.PostClose(LiveCloseCode.Unknown));
            else if (!isOver)
                continue;
            rooms.Remove(room.Id);
        }
    }

    [OnTick]
    private static void Tick(GameServer server) => server.Live.Tick();

    private static JObject? Parse(string text)
    {
        try
        {
            return JValue.FromJson(text) as JObject;
        }
        catch (JsonException)
        {
            return null;
        }
    }

    private bool Take(LiveConnection line, JObject? message)
    {
        if (message is null)
            return false;
        if (line.Seat is not { } seat)
            return TakeFromUnregistered(line, message);
        if (seat.Line != line)
            return true;
        return seat.Room?.Take(seat, message) ?? TakeFromWaiting(seat, message);
    }

    private bool TakeFromUnregistered(LiveConnection line, JObject message)
    {
        switch (message.Value("c")?.ToString())
        {
            case "register":
                if (message.Value("token") is not JString ticket || !expected.Remove(ticket.ToString(), out var seat))
                    return false;
                // Nobody waits twice: his newest search replaces the others.
                waiting.FindAll(other => other.Account == seat.Account).ForEach(other => Dismiss(other));
                seat.Line = line;
                line.Seat = seat;
                seat.Since = server.Now;
                seat.Wish["trimLeadership"] = message.Value("trimLeadership") is JNumber trim && trim.Bool();
                waiting.Add(seat);
                line.Post("""{"c":"registered"}""");
                return true;
            case "reconnect":
                if (message.Value("sid") is not JString room || !rooms.TryGetValue(room.ToString(), out var found)
                    || !found.Return(line, message.Value("secretId")?.ToString()))
                    line.PostClose(LiveCloseCode.Unknown);
                return true;
            // A client can still send messages of its battle before it has reconnected. They are ignored.
            default:
                return message.Value("c") is JString;
        }
    }

    private bool TakeFromWaiting(Seat seat, JObject message)
    {
        if (message.Value("c")?.ToString() is not ("cancel" or "timeout"))
            return true;
        Dismiss(seat);
        return true;
    }
}
