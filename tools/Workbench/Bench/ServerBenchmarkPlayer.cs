using System.Globalization;
using System.Text;
using Hexbanner.Server;

namespace Hexbanner.Workbench;

using Task = System.Threading.Tasks.Task;

/// <summary>A minimal client that only sends requests, so that many fit into one process.</summary>
internal sealed class ServerBenchmarkPlayer
{
    private static readonly HttpClient http = new(new SocketsHttpHandler { UseProxy = false });

    private readonly string address;
    private readonly byte[] vector;
    private readonly byte[] positions;
    private readonly JObject document = new() { ["version"] = Player.CompatibilityVersion, ["level"] = 1 };
    private string session = "";

    private ServerBenchmarkPlayer(ServerHost host)
    {
        address = host.Address;
        vector = Convert.FromBase64String(host.ClientSettings.String("payloadVector")!);
        positions = Convert.FromBase64String(host.ClientSettings.String("sessionKeyPositions")!);
    }

    public static async Task<ServerBenchmarkPlayer> Join(ServerHost host, int saveLetters)
    {
        var player = new ServerBenchmarkPlayer(host);
        var login = await player.Ask("newGame", ("data", player.Encipher(player.vector)), ("packed", "0"));
        player.session = login.String("session")!;
        player.document["variables"] = new JObject { ["filling"] = new string('x', saveLetters) };
        return player;
    }

    public Task GetStatus() => Ask("getStatus");

    public Task Save()
    {
        document["logCounter"] = document.Int("logCounter") + 1;
        byte[] key = [.. positions.Select(at => byte.Parse(session.AsSpan(at, 2), NumberStyles.AllowHexSpecifier))];
        return Ask("save", ("data", Encipher(key)), ("packed", "0"));
    }

    private string Encipher(byte[] key) =>
        Convert.ToBase64String(new Des(key).Encrypt(Encoding.UTF8.GetBytes(document.ToJson()), vector));

    private async Task<JObject> Ask(string action, params (string Name, string Value)[] fields)
    {
        using var form = new MultipartFormDataContent { { new StringContent(session), "session" } };
        foreach (var (name, value) in fields)
            form.Add(new StringContent(value), name);
        using var reply = await http.PostAsync(address + action, form);
        var answer = JValue.FromJson(await reply.Content.ReadAsStringAsync());
        return answer.Object("error") is { } error
            ? throw new InvalidOperationException($"{action}: {error.ToJson()}")
            : answer.Object("result") ?? new JObject();
    }
}
