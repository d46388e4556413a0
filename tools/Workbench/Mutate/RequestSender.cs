using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>Sends requests as a player, without his game.</summary>
/// <param name="session">The token of his session; "" without one.</param>
/// <param name="address">The IP address that the server sees.</param>
internal sealed class RequestSender(Secrets secrets, string session, string address)
{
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
        server.Answer(action, MakeForm(fields), address);

    /// <summary>Encrypts a document with the key of the session.</summary>
    public string Encrypt(JObject document, bool isPacked = false) =>
        RequestMutations.Seal(document, Sessions.PayloadKey(session, secrets), secrets.PayloadVector, isPacked);
}
