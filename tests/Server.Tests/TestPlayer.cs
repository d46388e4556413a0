using System.Text;

namespace Hexbanner.Server.Tests;

/// <summary>A minimal client: it keeps a save document, encrypts it, and sends requests.</summary>
public sealed class TestPlayer
{
    private GameServer server;

    public TestPlayer(GameServer server, int level)
    {
        this.server = server;
        Document = new JObject { ["version"] = 57, ["level"] = level, ["logCounter"] = 1 };
        var vector = server.Secrets.PayloadVector;
        var login = Ask("newGame", ("data", Encrypt(Document, vector)), ("packed", "0"), ("i", Installation));
        Token = login.String("token")!;
        Accept(login);
    }

    /// <summary>The save document that the next save sends.</summary>
    public JObject Document { get; private set; }

    public string Token { get; }
    public string Session { get; set; } = "";
    public string Installation { get; set; } = Guid.NewGuid().ToString("N");

    /// <summary>The IP address that the server sees. By default, all players are in the same household.</summary>
    public string Address { get; set; } = "127.0.0.1";

    /// <summary>The complete status from the last reply.</summary>
    public JObject Status { get; private set; } = new();

    /// <summary>Continues with another server, such as after a restart.</summary>
    public void MoveTo(GameServer restarted) => server = restarted;

    public void Authenticate(string? oldSession = null) => Accept(oldSession is null
        ? Ask("authenticate", ("token", Token), ("i", Installation))
        : Ask("authenticate", ("token", Token), ("i", Installation), ("oldSession", oldSession)));

    /// <summary>
    /// Sends a request that must succeed, and returns the "result" of the reply; an empty object if there is none.
    /// </summary>
    public JObject Ask(string action, params (string Name, object Value)[] fields)
    {
        var reply = Send(action, fields);
        Assert.True(reply.Object("error") is null, $"{action}: {reply.Object("error")?.ToJson()}");
        return reply.Object("result") ?? new JObject();
    }

    /// <summary>Sends a request that must fail, and returns the error code.</summary>
    public string Refused(string action, params (string Name, object Value)[] fields) =>
        Send(action, fields).Object("error").String("code") ?? throw new InvalidOperationException($"{action} succeeded.");

    /// <summary>Sends a request, and returns the error code; null if it succeeds.</summary>
    public string? TryAsk(string action, params (string Name, object Value)[] fields) =>
        Send(action, fields).Object("error").String("code");

    /// <summary>Sends the document, and removes the confirmed operations from it.</summary>
    public JObject Save(params (string Name, object Value)[] fields)
    {
        Document["logCounter"] = Document.Int("logCounter") + 1;
        var result = Ask("save", [("data", Payload(Document)), ("packed", "0"), .. fields]);
        Document.Remove("exchangeOperations");
        return result;
    }

    /// <summary>Reserves an operation, and adds the server's copy to the document, as after its payment.</summary>
    public JObject Order(JObject operation)
    {
        var order = Ask("reserveExchangeOperation", ("exchangeOperation", Payload(operation))).Object("exchangeOperation")!;
        Document.EnsureArray("exchangeOperations")!.Add(order);
        return order;
    }

    /// <summary>Reserves an operation and saves. Returns the confirmed operation.</summary>
    public JObject Buy(JObject operation)
    {
        Order(operation);
        return (JObject)Save().Array("exchangeOperations")![0]!;
    }

    /// <summary>Encrypts a document with the key of this session.</summary>
    public string Payload(JValue document) => Encrypt(document, Sessions.PayloadKey(Session, server.Secrets));

    private JObject Send(string action, (string Name, object Value)[] fields)
    {
        var form = new Form();
        form.Texts["session"] = Session;
        foreach (var (name, value) in fields)
            form.Texts[name] = value as string ?? (value as JValue)?.ToJson() ?? FormattableString.Invariant($"{value}");
        // Serialized and parsed again, because clients only get the text.
        var reply = (JObject)JValue.FromJson(server.Answer(action, form, Address).ToJson())!;
        Status = reply.Object("status") ?? Status;
        return reply;
    }

    private void Accept(JObject login) => (Session, Document) = (login.String("session")!, login.Object("data")!);

    public string Encrypt(JValue document, byte[] key) =>
        Convert.ToBase64String(new Des(key).Encrypt(Encoding.UTF8.GetBytes(document.ToJson()), server.Secrets.PayloadVector));
}
