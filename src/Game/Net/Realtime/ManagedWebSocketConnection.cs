using System.Net.WebSockets;
using System.Text;
using Job = System.Threading.Tasks.Task;

namespace Hexbanner;

/// <summary>A WebSocket client that runs on background threads. Events reach the game's thread through a lock-free queue.</summary>
public sealed partial class ManagedWebSocketConnection : WebSocketConnection
{
    private const int AbnormalClosure = 1006;
    private const int MaxMessageBytes = 1 << 20;

    /// <summary>How long to wait for the server's part of the closing handshake.</summary>
    private static readonly TimeSpan closeTimeout = TimeSpan.FromSeconds(5);

    private readonly LockFreeQueue<WebSocketEvent> events = new();
    private readonly SendQueue?[] sendQueues = new SendQueue?[QueueCount];
    private readonly CancellationTokenSource end = new();
    private readonly ClientWebSocket client = new();

    // ClientWebSocket allows one send at a time.
    private readonly SemaphoreSlim turn = new(1);

    private volatile bool disposed;

    /// <param name="url">Begins with "ws" or "wss".</param>
    public ManagedWebSocketConnection(string url)
    {
        this.url = url;
        // Detects dead connections, since there can be minutes without a message.
        client.Options.KeepAliveInterval = TimeSpan.FromSeconds(10);
        client.Options.KeepAliveTimeout = TimeSpan.FromSeconds(20);
    }

    public override string url { get; }

    public override bool keepWaiting => !disposed && events.IsEmpty;

    public override WebSocketConnection Connect()
    {
        _ = Job.Run(Run);
        return this;
    }

    /// <summary>The client sends keep-alive pings by itself and closes dead connections, so an open one counts as answered.</summary>
    public override WebSocketConnection Ping()
    {
        if (!disposed && client.State == WebSocketState.Open)
            events.Enqueue(new(WebSocketEventType.Pong, null, 0, null));
        return this;
    }

    public override void Disconnect(ushort closeCode, string? reason)
    {
        if (!disposed)
            _ = Job.Run(() => Close(closeCode, reason));
    }

    public override bool GetEvent(out WebSocketEvent happened) => events.Dequeue(out happened);

    public override void Dispose()
    {
        if (disposed)
            return;
        disposed = true;
        end.Cancel();
        client.Dispose();
    }

    protected override void SendText(string text, int queue)
    {
        if (disposed || client.State != WebSocketState.Open)
            return;
        if (queue < 0)
            _ = Job.Run(() => Transmit(text));
        else
            (sendQueues[queue] ??= new(this)).Add(text);
    }

    private async Job Run()
    {
        try
        {
            await client.ConnectAsync(new Uri(url), HttpTransport.current, end.Token);
            events.Enqueue(new(WebSocketEventType.Open, null, 0, null));
            while (await Receive() is { } text)
                events.Enqueue(WebSocketEvent.Message(text));
            await Close((int)WebSocketCloseStatus.NormalClosure, null);
        }
        catch (Exception error)
        {
            events.Enqueue(new(WebSocketEventType.Error, null, 0, error.Message));
        }
        events.Enqueue(new(
            WebSocketEventType.Close, null, (int?)client.CloseStatus ?? AbnormalClosure, client.CloseStatusDescription));
    }

    /// <summary>The next message; null when the other side has closed the socket.</summary>
    private async Task<string?> Receive()
    {
        using var bytes = new MemoryStream();
        var buffer = new byte[4096];
        while (true)
        {
            var part = await client.ReceiveAsync(buffer, end.Token);
            if (part.MessageType == WebSocketMessageType.Close)
                return null;
            bytes.Write(buffer, 0, part.Count);
            if (bytes.Length > MaxMessageBytes)
                throw new InvalidDataException("A message is too long.");
            if (part.EndOfMessage)
                return Encoding.UTF8.GetString(bytes.GetBuffer(), 0, (int)bytes.Length);
        }
    }

    /// <summary>A message that can't be sent is dropped. <see cref="NetworkConnection"/> repeats those that have to arrive.</summary>
    private async Job Transmit(string text)
    {
        await turn.WaitAsync();
        try
        {
            await client.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, endOfMessage: true, end.Token);
        }
        catch (Exception)
        {
            // The receiving loop reports the error.
        }
        finally
        {
            turn.Release();
        }
    }

    /// <summary>Sends a close frame. The server's answer ends the receiving loop.</summary>
    private async Job Close(int closeCode, string? reason)
    {
        await turn.WaitAsync();
        try
        {
            if (client.State is WebSocketState.Open or WebSocketState.CloseReceived)
            {
                await client.CloseOutputAsync((WebSocketCloseStatus)closeCode, reason, end.Token);
                end.CancelAfter(closeTimeout);
            }
            else if (client.State == WebSocketState.Connecting)
                client.Abort();
        }
        catch (Exception)
        {
            client.Abort();
        }
        finally
        {
            turn.Release();
        }
    }
}
