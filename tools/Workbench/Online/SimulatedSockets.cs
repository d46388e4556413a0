using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>
/// Simulates the sockets between games and the live battles of a server, without a network. Messages arrive at the next call of
/// <see cref="Deliver"/>.
/// </summary>
public sealed class SimulatedSockets
{
    private const int Open = 0;
    private const int Closed = 1;
    private const int Message = 2;
    private const int AbnormalClosure = 1006;

    private readonly List<Line> lines = [];

    /// <summary>Null while the server is down.</summary>
    public GameServer? server { get; set; }

    /// <summary>Simulated network errors; null for none.</summary>
    internal UnreliableNetwork? trouble { get; set; }

    /// <summary>Mutates messages; null to deliver them unchanged.</summary>
    internal Func<string, string>? change { get; set; }

    /// <summary>
    /// Opens a connection. The arguments of the listener are the type of the event, the close code and the message.
    /// </summary>
    public (Action<string> Say, Action<int> HangUp) Dial(Action<int, int, string?> hear)
    {
        var line = new Line(hear) { server = server, trouble = trouble, change = change };
        lines.Add(line);
        line.toGame.Enqueue(() => hear(server is null ? Closed : Open, server is null ? AbnormalClosure : 0, null));
        if (server is null)
            line.isClosed = true;
        else
            server.Live.Open(line);
        return (line.Say, line.Leave);
    }

    /// <summary>Breaks all connections.</summary>
    public void Cut()
    {
        foreach (var line in lines)
            line.Break(AbnormalClosure);
    }

    public void Deliver()
    {
        foreach (var line in lines.ToArray())
        {
            if (line.canReturn && trouble?.MustBreak() == true)
                line.Break(AbnormalClosure);
            Run(line.toServer);
            Run(line.toGame);
        }
        lines.RemoveAll(line => line is { isClosed: true, toGame.Count: 0, toServer.Count: 0 });
    }

    private void Run(Queue<Action> way)
    {
        if (trouble?.IsSlow() == true)
            return;
        for (var left = way.Count; left > 0; left--)
            way.Dequeue()();
    }

    private sealed class Line(Action<int, int, string?> hear) : LiveConnection
    {
        public readonly Queue<Action> toServer = new(), toGame = new();
        public bool isClosed;

        /// <summary>The battle has begun, so the game can reconnect.</summary>
        public bool canReturn;

        public required GameServer? server { get; init; }
        public UnreliableNetwork? trouble { get; init; }
        public Func<string, string>? change { get; init; }

        public void Say(string text)
        {
            var arriving = change?.Invoke(text) ?? text;
            for (var copies = isClosed ? 0 : CountCopies(text); copies > 0; copies--)
                toServer.Enqueue(() => server!.Live.Receive(this, arriving));
        }

        public void Leave(int code)
        {
            if (isClosed)
                return;
            toServer.Enqueue(() => server!.Live.Closed(this, code));
            End(code);
        }

        /// <summary>Drops the messages that weren't delivered yet, and reports the closure to both sides.</summary>
        public void Break(int code)
        {
            if (isClosed)
                return;
            toServer.Clear();
            toGame.Clear();
            Leave(code);
        }

        protected internal override void Send(string text)
        {
            canReturn |= text.Contains("\"secretId\"", StringComparison.Ordinal) || text == """{"c":"reconnected"}""";
            var arriving = change?.Invoke(text) ?? text;
            for (var copies = isClosed ? 0 : CountCopies(text); copies > 0; copies--)
                toGame.Enqueue(() => hear(Message, 0, arriving));
        }

        private int CountCopies(string text) => trouble?.CountCopies(text) ?? 1;

        protected internal override void Close(int code, string reason)
        {
            if (isClosed)
                return;
            toServer.Enqueue(() => server!.Live.Closed(this, code));
            End(code);
        }

        private void End(int code)
        {
            isClosed = true;
            toGame.Enqueue(() => hear(Closed, code, ""));
        }
    }
}
