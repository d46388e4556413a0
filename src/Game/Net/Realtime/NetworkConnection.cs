namespace Hexbanner;

/// <summary>
/// The connection to the realtime server during one match. Commands that the server lists are delivered reliably: numbered,
/// repeated until they are acknowledged, and accepted in order. A lost socket is replaced by a new one.
/// </summary>
public sealed partial class NetworkConnection : IWaitable, IDisposable
{
    public const int NoQueue = -1;
    public const int MainQueue = 0;
    public const int LogQueue = 1;
    public const int ChatQueue = 2;
    public const int QueueCount = 3;

    /// <summary>Whether the server allows reconnecting after a lost socket.</summary>
    public readonly bool reconnectionAvailable;

    /// <summary>The id of the newest own command that was acknowledged.</summary>
    public int lastSentId = -1;

    // Credentials for reconnecting, from the server's "ready" message.
    public string? sessionId;
    public string? playerSecretId;

    /// <summary>The time for reconnecting is over. No further attempt is made.</summary>
    public bool forceDisconnect;

    /// <summary>The id of the last command accepted from each player.</summary>
    private readonly Dictionary<int, int> lastTakenId = [];

    /// <summary>All reliable commands. The index of a command is its id.</summary>
    private readonly List<JObject> unsentMessagesBuffer = [];

    private readonly string[] commandsToDeliver;
    private WebSocketConnection con;
    private NetworkStatus networkStatus;

    /// <summary>A disconnect during a reconnection, to be repeated on the new socket.</summary>
    private (ushort Code, string? Reason)? pendingClose;

    /// <summary>The player's index in the match. Null before it has begun.</summary>
    private int? playerIndex;

    public NetworkConnection(WebSocketConnection con, bool reconnectionAvailable)
    {
        ArgumentNullException.ThrowIfNull(con);
        this.con = con;
        this.reconnectionAvailable = reconnectionAvailable;
        commandsToDeliver = [.. (Player.current.cache.vars.commandsToDeliver ?? []).Select(name => name.String()).OfType<string>()];
    }

    public bool networkStable => networkStatus == NetworkStatus.Stable;

    /// <summary>The number of reliable commands that this device has sent.</summary>
    public int sentCommands => unsentMessagesBuffer.Count;

    /// <summary>The number of reliable commands that were accepted from all players.</summary>
    public int takenCommands => lastTakenId.Values.Sum(id => id + 1);

    /// <summary>True while no event is waiting.</summary>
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

    /// <summary>During a reconnection the close is repeated on the new socket, or the server would wait for the player.</summary>
    public void Disconnect(ushort closeCode, string? reason)
    {
        pendingClose = networkStable ? null : (closeCode, reason);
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

    /// <summary>Sends all unacknowledged commands again.</summary>
    private void Repeat()
    {
        if (networkStable && MakeBatch() is { Count: > 0 } missed)
            con.Send(missed, MainQueue);
    }

    /// <summary>All reliable commands that aren't acknowledged yet, by id.</summary>
    private JObject MakeBatch()
    {
        var batch = new JObject();
        for (var id = lastSentId + 1; id < unsentMessagesBuffer.Count; id++)
            batch[id.ToString(System.Globalization.CultureInfo.InvariantCulture)] = unsentMessagesBuffer[id];
        return batch;
    }

    private bool NeedToDeliver(JValue? message) =>
        message is JObject command && command.Value("c") is JString name && commandsToDeliver.Contains(name.String());

    /// <summary>
    /// Takes the next event. False when there is none. While the connection is being restored, each call returns an ignored event,
    /// so a loop has to wait for the next frame then.
    /// </summary>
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

    /// <summary>Handles messages of the connection itself. False for commands that are repeated or out of order.</summary>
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
                // Acknowledgements between other players aren't meant for this one.
                if ((playerIndex is null || message.IsNull("p") || ReadNumber(message, "p") == playerIndex)
                    && ReadNumber(message, "id") is var newest && newest < unsentMessagesBuffer.Count)
                    lastSentId = Math.Max(newest, lastSentId);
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

    /// <summary>A command whose number or sender can't be read isn't acknowledged, so the server repeats it.</summary>
    private bool TakeInOrder(JObject message)
    {
        if (message.Value("id") is not JNumber || message.Value("p") is not JNumber)
            return false;
        var (id, sender) = (ReadNumber(message, "id"), ReadNumber(message, "p"));
        if (id != lastTakenId.GetValueOrDefault(sender, -1) + 1)
            return false;
        lastTakenId[sender] = id;
        con.Send(new JObject { ["c"] = "delivered", ["id"] = id, ["p"] = sender }, MainQueue);
        return true;
    }

    private static int ReadNumber(JObject message, string key) => message.Value(key) is JNumber number ? number.Int() : 0;
}
