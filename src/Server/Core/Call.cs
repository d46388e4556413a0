namespace Hexbanner.Server;

/// <summary>
/// One request: who asks, what he sent, and the world that it changes. Everything happens in one transaction, and nothing
/// else runs meanwhile.
/// </summary>
public sealed partial class Call
{
    private readonly Account? account;

    internal Call(GameServer server, Form form, Account? account, string address)
    {
        Server = server;
        Form = form;
        Address = address;
        this.account = account;
        Now = server.Now;
    }

    public GameServer Server { get; }
    public Database Db => Server.Db;
    public DateTime Now { get; }

    /// <summary>Where the request came from, for limits.</summary>
    public string Address { get; }

    /// <summary>Who asks, by his session. Never trust a number or name in the form for that.</summary>
    public Account Account => account ?? throw new InvalidOperationException("This request has no session.");

    /// <summary>The account that this request has signed in or changed, as the status should tell it.</summary>
    internal Account? SignedIn { get; set; }

    /// <summary>The same request with another account, such as that of a rival or of somebody who has just signed in.</summary>
    public Call For(Account other) => new(Server, Form, other, Address);

    /// <summary>Random numbers that are the same for the same purpose and keys, however often somebody asks.</summary>
    public SeededRandom Random(string purpose, params ReadOnlySpan<object> keys) => new(Server.Secrets.Seed, purpose, keys);

    /// <summary>A document that the server keeps for this account; null when there is none yet.</summary>
    /// <param name="period">The number of an event, season or day; 0 for what stays.</param>
    public JObject? Read(string name, long period = 0) => Db.First(
        "select value from record where account = ?1 and name = ?2 and period = ?3", row => row.GetJson(0), Account.Id, name, period);

    /// <summary>The earlier periods whose documents don't say "settled" yet: what these still owe is to be paid.</summary>
    public List<long> FindUnsettled(string name, long current) => Db.All(
        "select period from record where account = ?1 and name = ?2 and period < ?3 and json_extract(value, '$.settled') is null order by period",
        row => row.GetInt64(0), Account.Id, name, current);

    public void Write(string name, JObject value, long period = 0) => Db.Run(
        "insert or replace into record (account, name, period, value) values (?1, ?2, ?3, ?4)", Account.Id, name, period, value);
}
