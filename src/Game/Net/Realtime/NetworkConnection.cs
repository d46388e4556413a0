namespace Hexbanner;

/// <summary>
/// The way to the others in one match. Commands that the server names are numbered, repeated until they have arrived, and
/// taken in order; a lost socket is replaced by another one, in which the match goes on.
/// </summary>
public sealed partial class NetworkConnection : IWaitable, IDisposable
{
    public const int NoQueue = -1;
    public const int MainQueue = 0;
    public const int LogQueue = 1;
    public const int ChatQueue = 2;
    public const int QueueCount = 3;

    /// <summary>A lost socket is worth another one.</summary>
    public readonly bool reconnectionAvailable;

    /// <summary>The newest own command that has arrived.</summary>
    public int lastSentId = -1;

    // What the server asks for before it lets the player into the match again.
    public string? sessionId;
    public string? playerSecretId;

    /// <summary>There is no time left to reconnect.</summary>
    public bool forceDisconnect;

    private readonly Dictionary<int, int> lastTakenId = [];

    /// <summary>All numbered commands; the place of each is its number.</summary>
    private readonly List<JObject> unsentMessagesBuffer = [];

    private readonly string[] commandsToDeliver;
    private WebSocketConnection con;
    private NetworkStatus networkStatus;
    private (ushort Code, string? Reason)? farewell;

    /// <summary>The place of this device in the match; null before it has begun.</summary>
    private int? playerIndex;

    public NetworkConnection(WebSocketConnection con, bool reconnectionAvailable)
    {
        ArgumentNullException.ThrowIfNull(con);
        this.con = con;
        this.reconnectionAvailable = reconnectionAvailable;
        commandsToDeliver = [.. (Player.current.cache.vars.commandsToDeliver ?? []).Select(name => name.String()).OfType<string>()];
    }

    public bool networkStable => networkStatus == NetworkStatus.Stable;

    /// <summary>Nothing has happened that nobody has seen yet.</summary>
    public bool keepWaiting => con.keepWaiting;

    bool IWaitable.isDone => !keepWaiting;

    public NetworkConnection Connect()
    {
        con.Connect();
        return this;
    }

    public NetworkConnection Ping()
    {
        con.Ping();
        Repeat();
        return this;
    }

    /// <summary>While another socket is on its way, the server hears of it there: otherwise it would go on waiting.</summary>
    public void Disconnect(ushort closeCode, string? reason)
    {
        farewell = networkStable ? null : (closeCode, reason);
        con.Disconnect(closeCode, reason);
    }

    public void Dispose() => con.Dispose();

    public NetworkConnection Send(JObject value, int queue)
    {
        if (!NeedToDeliver(value))
        {
            con.Send(value, queue);
            return this;
        }
        value["id"] = unsentMessagesBuffer.Count;
        unsentMessagesBuffer.Add(value);
        if (networkStable)
            con.Send(MakeBatch(), queue);
        return this;
    }

    /// <summary>Says again what hasn't arrived: perhaps the others wait for nothing else.</summary>
    private void Repeat()
    {
        if (networkStable && MakeBatch() is { Count: > 0 } missed)
            con.Send(missed, MainQueue);
    }

    /// <summary>All numbered commands of which nobody has said yet that they arrived.</summary>
    private JObject MakeBatch()
    {
        var batch = new JObject();
        for (var id = lastSentId + 1; id < unsentMessagesBuffer.Count; id++)
            batch[id.ToString(System.Globalization.CultureInfo.InvariantCulture)] = unsentMessagesBuffer[id];
        return batch;
    }

    private bool NeedToDeliver(JValue? message) =>
        message is JObject command && command.Value("c") is JString name && commandsToDeliver.Contains(name.String());

    /// <summary>False when nothing has happened.</summary>
    public bool GetEvent(out NetworkEvent happened)
    {
        happened = NetworkEvent.Ignored;
        if (!networkStable)
            return true;
        var any = con.GetEvent(out var raw);
        happened = new((NetworkEventType)raw.type, raw.jsonValue, raw.intValue, raw.stringValue);
        if (any && happened.command is { } command && !Accept(command, (JObject)happened.jsonValue!))
            happened = happened with { type = NetworkEventType.MessageIgnored };
        return any;
    }

    /// <summary>False for what has come before, or too early.</summary>
    private bool Accept(string command, JObject message)
    {
        switch (command)
        {
            case "session":
                playerIndex = ReadNumber(message, "index");
                break;
            case "check":
                Repeat();
                break;
            case "delivered":
                // Others tell each other the same.
                if (playerIndex is null || message.IsNull("p") || ReadNumber(message, "p") == playerIndex)
                    lastSentId = Math.Clamp(ReadNumber(message, "id"), lastSentId, unsentMessagesBuffer.Count - 1);
                break;
            case "ready":
                (sessionId, playerSecretId) = (message.Value("sid") as JString, message.Value("secretId") as JString) switch
                {
                    ({ } session, { } secret) => (session.String(), secret.String()),
                    _ => (sessionId, playerSecretId),
                };
                break;
            default:
                return !NeedToDeliver(message) || TakeInOrder(message);
        }
        return true;
    }

    private bool TakeInOrder(JObject message)
    {
        var (id, sender) = (ReadNumber(message, "id"), ReadNumber(message, "p"));
        if (id != lastTakenId.GetValueOrDefault(sender, -1) + 1)
            return false;
        lastTakenId[sender] = id;
        con.Send(new JObject { ["c"] = "delivered", ["id"] = id, ["p"] = sender }, MainQueue);
        return true;
    }

    private static int ReadNumber(JObject message, string key) => message.Value(key) is JNumber number ? number.Int() : 0;
}
