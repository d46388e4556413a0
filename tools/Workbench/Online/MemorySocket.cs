/*
 * Gives the game its socket events from a queue that the other end of a dialled line fills.
 * Connect has to come first: without a line, texts and hang-ups are dropped silently.
 */
namespace Hexbanner.Workbench;

/// <summary>A socket of the game that is connected to a <see cref="SimulatedSockets"/>.</summary>
public sealed class MemorySocket(string url, Func<Action<int, int, string?>, (Action<string> Say, Action<int> HangUp)> dial)
    : WebSocketConnection
{
    private readonly Queue<WebSocketEvent> events = new();
    private (Action<string> Say, Action<int> HangUp)? line;
    private bool isDisposed;

    public override string url { get; } = url;
    /// <summary>
    /// Waiting ends with the first queued event, and also with disposal, or a coroutine could wait
    /// forever for a socket that is gone.
    /// </summary>
    public override bool keepWaiting => !isDisposed && events.Count == 0;

    public override WebSocketConnection Connect()
    {
        line = dial((type, code, text) => events.Enqueue((WebSocketEventType)type == WebSocketEventType.Message
            ? WebSocketEvent.Message(text!)
            : new((WebSocketEventType)type, null, code, text)));
        return this;
    }

    public override WebSocketConnection Ping()
    {
        // The pong is queued at once and doesn't pass through the line, so it is immune to
        // simulated trouble.
        events.Enqueue(new(WebSocketEventType.Pong, null, 0, null));
        return this;
    }

    public override void Disconnect(ushort closeCode, string? reason) => line?.HangUp(closeCode);

    public override bool GetEvent(out WebSocketEvent happened) => events.TryDequeue(out happened);

    public override void Dispose()
    {
        isDisposed = true;
        line?.HangUp(1000);
    }

    protected override void SendText(string text, int queue) => line?.Say(text);
}
