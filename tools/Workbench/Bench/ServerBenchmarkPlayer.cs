/*
 * Speaks the game's protocol to a ServerHost without running a game. Join creates an account with
 * newGame and keeps the session of the reply; GetStatus and Save then send it along. Each request
 * goes through Send as a form, and Ask turns an error in the reply into an exception. Saved data
 * is the JSON document, encrypted and in base64.
 */
using System.Collections.Concurrent;
using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text;
using Hexbanner.Server;

namespace Hexbanner.Workbench;

using Task = System.Threading.Tasks.Task;

/// <summary>A minimal client that only sends requests, so that many fit into one process.</summary>
internal sealed class ServerBenchmarkPlayer
{
    /// <summary>
    /// Shared by the players of one local address, because the address is bound in the client's
    /// connections.
    /// </summary>
    private static readonly ConcurrentDictionary<IPAddress, HttpClient> clients = new();

    private readonly HttpClient http;
    private readonly string address;
    private readonly byte[] vector;
    private readonly byte[] positions;
    private readonly JObject document = new() { ["version"] = Player.CompatibilityVersion, ["level"] = 1 };
    private string session = "";

    private ServerBenchmarkPlayer(ServerHost host, IPAddress from)
    {
        http = clients.GetOrAdd(from, MakeClient);
        address = host.Address;
        vector = Convert.FromBase64String(host.ClientSettings.String("payloadVector")!);
        positions = Convert.FromBase64String(host.ClientSettings.String("sessionKeyPositions")!);
    }

    /// <param name="from">The local address that the server sees; null for the usual one.</param>
    public static async Task<ServerBenchmarkPlayer> Join(ServerHost host, int saveLetters, IPAddress? from = null)
    {
        var player = new ServerBenchmarkPlayer(host, from ?? IPAddress.Loopback);
        var login = await player.Ask("newGame", ("data", player.Encipher(player.vector)), ("packed", "0"));
        player.session = login.String("session")!;
        // Added only after newGame, so that joining stays small and each save carries the filling.
        player.document["variables"] = new JObject { ["filling"] = new string('x', saveLetters) };
        return player;
    }

    public Task GetStatus() => Ask("getStatus");

    public Task Save()
    {
        document["logCounter"] = document.Int("logCounter") + 1;
        // Every position selects two hex digits of the session as one key byte: with a session
        // that starts with 3fa0, position 2 gives 0xA0. Join must have set the session before.
        byte[] key = [.. positions.Select(at => byte.Parse(session.AsSpan(at, 2), NumberStyles.AllowHexSpecifier))];
        return Ask("save", ("data", Encipher(key)), ("packed", "0"));
    }

    private string Encipher(byte[] key) =>
        Convert.ToBase64String(new Des(key).Encrypt(Encoding.UTF8.GetBytes(document.ToJson()), vector));

    private async Task<JObject> Ask(string action, params (string Name, string Value)[] fields)
    {
        var answer = await Send(action, fields);
        // A refused request ends the benchmark here instead of being timed as a normal reply.
        return answer.Object("error") is { } error
            ? throw new InvalidOperationException($"{action}: {error.ToJson()}")
            : answer.Object("result") ?? new JObject();
    }

    /// <summary>Sends any request, and returns the whole reply.</summary>
    public async Task<JObject?> Send(string path, params (string Name, string Value)[] fields)
    {
        using var form = new MultipartFormDataContent { { new StringContent(session), "session" } };
        foreach (var (name, value) in fields)
            form.Add(new StringContent(value), name);
        using var reply = await http.PostAsync(address + path, form);
        return JValue.FromJson(await reply.Content.ReadAsStringAsync()) as JObject;
    }

    private static HttpClient MakeClient(IPAddress from) => new(new SocketsHttpHandler
    {
        UseProxy = false,
        ConnectCallback = async (context, end) =>
        {
            // NoDelay sends small requests without waiting to fill a packet, which would distort
            // the times.
            var socket = new Socket(SocketType.Stream, ProtocolType.Tcp) { NoDelay = true };
            // Port 0 lets the system choose a free port; only the address is fixed.
            socket.Bind(new IPEndPoint(from, 0));
            await socket.ConnectAsync(context.DnsEndPoint, end);
            return new NetworkStream(socket, ownsSocket: true);
        },
    });
}
