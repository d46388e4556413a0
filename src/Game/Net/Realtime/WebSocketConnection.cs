namespace Hexbanner;

public enum WebSocketEventType { Open, Close, Message, Pong, Error }

/// <summary>Something that happened to a socket.</summary>
/// <param name="jsonValue">What a message says; null when it isn't JSON.</param>
/// <param name="intValue">The code of a close.</param>
/// <param name="stringValue">The text of a message or an error, or the reason of a close.</param>
public readonly record struct WebSocketEvent(WebSocketEventType type, JValue? jsonValue, int intValue, string? stringValue)
{
    public static WebSocketEvent Message(string text)
    {
        try
        {
            return new(WebSocketEventType.Message, JValue.FromJson(text), 0, text);
        }
        catch (Exception)
        {
            return new(WebSocketEventType.Message, null, 0, text);
        }
    }
}

/// <summary>
/// One socket to the realtime server. What happens to it waits in a queue until the game's thread asks. A routine that
/// yields the connection goes on as soon as something is there.
/// </summary>
public abstract class WebSocketConnection : IWaitable, IDisposable
{
    /// <summary>Queues that each keep their messages in order.</summary>
    public const int QueueCount = 3;

    private static Func<string, WebSocketConnection>? maker;

    bool IWaitable.isDone => !keepWaiting;

    /// <summary>Nothing has happened that nobody has seen yet.</summary>
    public abstract bool keepWaiting { get; }

    public abstract string url { get; }

    public abstract WebSocketConnection Connect();

    /// <param name="queue">Below 0 for messages that may overtake others.</param>
    public WebSocketConnection Send(JObject value, int queue)
    {
        ArgumentNullException.ThrowIfNull(value);
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(queue, QueueCount);
        SendText(value.ToJson(), queue);
        return this;
    }

    protected abstract void SendText(string text, int queue);

    public abstract WebSocketConnection Ping();

    public abstract void Disconnect(ushort closeCode, string? reason);

    /// <summary>False when nothing has happened; the event is then empty.</summary>
    public abstract bool GetEvent(out WebSocketEvent happened);

    public abstract void Dispose();

    /// <summary>The kind of socket that this device uses.</summary>
    public static WebSocketConnection Make(string url) => maker?.Invoke(url) ?? new ManagedWebSocketConnection(url);

    /// <summary>Lets all connections go through another kind of socket; null stands for real ones.</summary>
    internal static void Use(Func<string, WebSocketConnection>? other) => maker = other;
}
