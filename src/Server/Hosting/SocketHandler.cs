/*
 * Accepts a WebSocket and runs it until reading and sending have both ended. Handle passes
 * incoming messages one by one to server.Live, while SendAll, started beside it, empties a queue
 * that Send and Close fill without blocking. Each half ends the other: Close completes the queue
 * and so ends the sending, and the end of the sending cancels the reading after closeTimeout. Live
 * hears of a line through Open first, then Receive, then Closed.
 */
using System.Net.WebSockets;
using System.Text;
using System.Threading.Channels;
using Microsoft.AspNetCore.Http;

namespace Hexbanner.Server;

using Task = System.Threading.Tasks.Task;

/// <summary>Connects the WebSockets of live battles with the server.</summary>
internal sealed class SocketHandler(GameServer server, AddressLimits limits, Turns turns)
{
    /// <summary>
    /// Tested before each read, so a message whose last part crosses it still passes, with at most
    /// 65536 + 4096 = 69632 bytes.
    /// </summary>
    private const int MaxBytes = 64 << 10;
    /// <summary>
    /// The protocol reserves this code for a connection lost without a close frame and forbids
    /// sending it, so Live is told 1006 but the socket gets 1000.
    /// </summary>
    private const int AbnormalClosure = 1006;

    private static readonly TimeSpan closeTimeout = TimeSpan.FromSeconds(5);

    /// <summary>The capacity of a connection's queue of messages. A client that reads too slowly is disconnected.</summary>
    public const int MaxQueuedMessages = 1000;

    public async Task Handle(HttpContext context)
    {
        var address = context.Connection.RemoteIpAddress;
        if (!limits.AllowsSocket(address))
        {
            context.Response.StatusCode = StatusCodes.Status429TooManyRequests;
            return;
        }
        using var socket = await context.WebSockets.AcceptWebSocketAsync(new WebSocketAcceptContext
        {
            KeepAliveInterval = TimeSpan.FromSeconds(10),
            KeepAliveTimeout = TimeSpan.FromSeconds(20),
        });
        using var end = CancellationTokenSource.CreateLinkedTokenSource(context.RequestAborted);
        var line = new Line(end);
        var sending = line.SendAll(socket);
        server.Live.Open(line);
        var code = AbnormalClosure;
        try
        {
            while (await Receive(socket, end.Token) is { } text)
            {
                // Whoever sends too much is read more slowly.
                while (limits.CountMessage(address) is { } wait)
                    await Task.Delay(wait, end.Token);
                // The turn is held for one message and not while reading, so an idle socket
                // doesn't block its household.
                using (await turns.Take(AddressLimits.NetworkOf(address)))
                    server.Live.Receive(line, text);
            }
            code = (int?)socket.CloseStatus ?? AbnormalClosure;
        }
        catch (Exception error) when (error is WebSocketException or OperationCanceledException or IOException)
        {
            // The client has disconnected without closing the socket.
        }
        // For a player in a battle, 4001 from the client counts as surrender; after other codes he
        // can reconnect.
        server.Live.Closed(line, code);
        // A closing handshake returns the client's code.
        line.Close(code == AbnormalClosure ? (int)WebSocketCloseStatus.NormalClosure : code, "");
        // SendAll still uses the socket and the token source, which are disposed when this method
        // returns.
        await sending;
    }

    /// <summary>Null if the client has closed the socket, or the message is too long.</summary>
    private static async Task<string?> Receive(WebSocket socket, CancellationToken end)
    {
        using var bytes = new MemoryStream();
        var buffer = new byte[4096];
        while (bytes.Length <= MaxBytes)
        {
            var part = await socket.ReceiveAsync(buffer, end);
            if (part.MessageType != WebSocketMessageType.Text)
                return null;
            bytes.Write(buffer, 0, part.Count);
            // Decoded only once complete, as the bytes of one character can be split between two
            // parts.
            if (part.EndOfMessage)
                return Encoding.UTF8.GetString(bytes.GetBuffer(), 0, (int)bytes.Length);
        }
        return null;
    }

    /// <param name="end">Ends the reading soon after the last message, as the client may not close its side.</param>
    private sealed class Line(CancellationTokenSource end) : LiveConnection
    {
        private readonly Channel<(string? Text, int Code)> waiting =
            Channel.CreateBounded<(string?, int)>(new BoundedChannelOptions(MaxQueuedMessages) { SingleReader = true });

        protected internal override void Send(string text)
        {
            // Fails when the queue is full. Completing it without a close entry lets SendAll send
            // what is left, find the socket still open and abort it.
            if (!waiting.Writer.TryWrite((text, 0)))
                waiting.Writer.TryComplete();
        }

        /// <summary>
        /// The first call counts: once the server has closed with 4007, say, the call at the end of
        /// Handle changes nothing.
        /// </summary>
        protected internal override void Close(int code, string reason)
        {
            waiting.Writer.TryWrite((null, code));
            waiting.Writer.TryComplete();
        }

        /// <summary>
        /// The sole sender, since a WebSocket allows one send at a time.
        /// </summary>
        public async Task SendAll(WebSocket socket)
        {
            try
            {
                await foreach (var (text, code) in waiting.Reader.ReadAllAsync())
                    if (text is not null)
                        await socket.SendAsync(Encoding.UTF8.GetBytes(text), WebSocketMessageType.Text, true, CancellationToken.None);
                    else if (socket.State is WebSocketState.Open or WebSocketState.CloseReceived)
                        await socket.CloseOutputAsync((WebSocketCloseStatus)code, "", CancellationToken.None);
                // The queue is full. The client can reconnect.
                if (socket.State == WebSocketState.Open)
                    socket.Abort();
            }
            catch (Exception error) when (
                error is WebSocketException or OperationCanceledException or IOException or ObjectDisposedException)
            {
                socket.Abort();
            }
            end.CancelAfter(closeTimeout);
        }
    }
}
