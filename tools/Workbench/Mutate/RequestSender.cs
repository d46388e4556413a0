using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>Sends requests as a player, without his game.</summary>
/// <param name="session">The token of his session; "" without one.</param>
/// <param name="address">The IP address that the server sees.</param>
internal sealed class RequestSender(Secrets secrets, string session, string address)
{
    public string address { get; } = address;

    /// <summary>The processor time of his requests during which the other players had to wait, in seconds.</summary>
    public double waited => seconds;

    private double seconds;

    /// <summary>Creates the account of a guest.</summary>
    public static RequestSender Join(GameServer server, string address, int level)
    {
        var vector = server.Secrets.PayloadVector;
        var login = new RequestSender(server.Secrets, "", address).Ask(
            server, "newGame", ("data", RequestMutations.Seal(new JObject { ["level"] = level }, vector, vector, isPacked: false)));
        return new RequestSender(server.Secrets, login.String("session")!, address);
    }

    public Form MakeForm(params (string Name, string Value)[] fields)
    {
        var form = new Form { Texts = { ["session"] = session } };
        foreach (var (name, value) in fields)
            form.Texts[name] = value;
        return form;
    }

    /// <summary>Sends a request that must succeed, and returns its result.</summary>
    public JObject Ask(GameServer server, string action, params (string Name, string Value)[] fields)
    {
        var reply = Send(server, action, fields);
        return reply.Object("error") is { } error
            ? throw new InvalidOperationException($"{action}: {error.ToJson()}")
            : reply.Object("result") ?? new JObject();
    }

    public JObject Send(GameServer server, string action, params (string Name, string Value)[] fields) =>
        RequestMutations.Ask(server, action, MakeForm(fields), ref seconds, address);

    /// <summary>Encrypts a document with the key of the session.</summary>
    public string Encrypt(JObject document, bool isPacked = false) =>
        RequestMutations.Seal(document, Sessions.PayloadKey(session, secrets), secrets.PayloadVector, isPacked);
}
