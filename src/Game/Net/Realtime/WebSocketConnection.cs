namespace Hexbanner;

public enum WebSocketEventType { Open, Close, Message, Pong, Error }

/// <summary>An event of a WebSocket.</summary>
/// <param name="jsonValue">A message, parsed. Null when it isn't JSON.</param>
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
/// A WebSocket to the realtime server. Its events wait in a queue for the game's thread. A coroutine that yields the connection
/// continues as soon as there is an event.
/// </summary>
public abstract class WebSocketConnection : IWaitable, IDisposable
{
    /// <summary>The number of send queues. Each keeps its messages in order.</summary>
    public const int QueueCount = 3;

    private static Func<string, WebSocketConnection>? maker;

    bool IWaitable.isDone => !keepWaiting;

    /// <summary>True while no event is waiting.</summary>
    public abstract bool keepWaiting { get; }

    public abstract string url { get; }

    public abstract WebSocketConnection Connect();

    /// <param name="queue">The number of a send queue, or below 0 to send at once, without a queue.</param>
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

    /// <summary>Takes the next event. False when there is none; the event is empty then.</summary>
    public abstract bool GetEvent(out WebSocketEvent happened);

    public abstract void Dispose();

    /// <summary>Creates a socket, or what <see cref="Use"/> has set in its place.</summary>
    public static WebSocketConnection Make(string url) => maker?.Invoke(url) ?? new ManagedWebSocketConnection(url);

    /// <summary>For tests and tools: replaces all sockets. Null restores real ones.</summary>
    internal static void Use(Func<string, WebSocketConnection>? other) => maker = other;
}
