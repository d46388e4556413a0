using System.Security.Cryptography;
using System.Text;

namespace Hexbanner.Server.Tests;

/// <summary>What a client does, without a client: it keeps a document, enciphers it, and sends forms.</summary>
public sealed class TestPlayer
{
    private GameServer server;

    public TestPlayer(GameServer server, int level)
    {
        this.server = server;
        Document = new JObject { ["version"] = 57, ["level"] = level, ["logCounter"] = 1 };
        var vector = server.Secrets.PayloadVector;
        var login = Ask("newGame", ("data", Encipher(Document, vector)), ("packed", "0"), ("i", Installation));
        Token = login.String("token")!;
        Accept(login);
    }

    /// <summary>What the next save sends.</summary>
    public JObject Document { get; private set; }

    public string Token { get; }
    public string Session { get; set; } = "";
    public string Installation { get; set; } = Guid.NewGuid().ToString("N");

    /// <summary>The whole status of the last successful reply.</summary>
    public JObject Status { get; private set; } = new();

    /// <summary>The same client after the server has started again.</summary>
    public void MoveTo(GameServer restarted) => server = restarted;

    public void Authenticate(string? oldSession = null) => Accept(oldSession is null
        ? Ask("authenticate", ("token", Token), ("i", Installation))
        : Ask("authenticate", ("token", Token), ("i", Installation), ("oldSession", oldSession)));

    /// <summary>The reply's "result"; an empty object where it has none.</summary>
    public JObject Ask(string action, params (string Name, object Value)[] fields)
    {
        var reply = Send(action, fields);
        Assert.True(reply.Object("error") is null, $"{action}: {reply.Object("error")?.ToJson()}");
        Status = reply.Object("status") ?? Status;
        return reply.Object("result") ?? new JObject();
    }

    /// <summary>The code of the expected error.</summary>
    public string Refused(string action, params (string Name, object Value)[] fields) =>
        Send(action, fields).Object("error").String("code") ?? throw new InvalidOperationException($"{action} succeeded.");

    /// <summary>The code of the error, if there is one.</summary>
    public string? TryAsk(string action, params (string Name, object Value)[] fields) =>
        Send(action, fields).Object("error").String("code");

    /// <summary>Sends the document, and takes what it ordered off its list.</summary>
    public JObject Save(params (string Name, object Value)[] fields)
    {
        Document["logCounter"] = Document.Int("logCounter") + 1;
        var result = Ask("save", [("data", Payload(Document)), ("packed", "0"), .. fields]);
        Document.Remove("exchangeOperations");
        return result;
    }

    /// <summary>Reserves an operation and puts the server's copy into the document, as if it had been paid for.</summary>
    public JObject Order(JObject operation)
    {
        var order = Ask("reserveExchangeOperation", ("exchangeOperation", Payload(operation))).Object("exchangeOperation")!;
        Document.EnsureArray("exchangeOperations")!.Add(order);
        return order;
    }

    /// <summary>What <see cref="Order"/> got confirmed by a save.</summary>
    public JObject Buy(JObject operation)
    {
        Order(operation);
        return (JObject)Save().Array("exchangeOperations")![0]!;
    }

    /// <summary>A document that only this session can send.</summary>
    public string Payload(JValue document) => Encipher(document, Sessions.PayloadKey(Session, server.Secrets));

    private JObject Send(string action, (string Name, object Value)[] fields)
    {
        var form = new Form();
        form.Texts["session"] = Session;
        foreach (var (name, value) in fields)
            form.Texts[name] = value as string ?? (value as JValue)?.ToJson() ?? FormattableString.Invariant($"{value}");
        // Only the text reaches a client.
        return (JObject)JValue.FromJson(server.Answer(action, form, "127.0.0.1").ToJson())!;
    }

    private void Accept(JObject login) => (Session, Document) = (login.String("session")!, login.Object("data")!);

    private string Encipher(JValue document, byte[] key)
    {
        using var cipher = DES.Create();
        cipher.Key = key;
        return Convert.ToBase64String(
            cipher.EncryptCbc(Encoding.UTF8.GetBytes(document.ToJson()), server.Secrets.PayloadVector));
    }
}
