namespace Hexbanner.Server;

/// <summary>
/// The context of a request: its account, its form and the server. Each request runs in one transaction, and no other request
/// runs at the same time.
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

    /// <summary>
    /// The address of the client's household, for rate limits: an IPv4 address, or the first part of an IPv6 address. Empty if the server itself
    /// acts for a player.
    /// </summary>
    public string Address { get; }

    /// <summary>The account of the session. Never use a number or name from the form instead.</summary>
    public Account Account => account ?? throw new InvalidOperationException("This request has no session.");

    /// <summary>The account that this request has signed in or changed. The reply contains its status.</summary>
    internal Account? SignedIn { get; set; }

    /// <summary>For calculations that take longer than a millisecond, as all players wait while an action runs.</summary>
    internal SlowWork SlowWork { get; init; } = new();

    /// <summary>The same request with another account, such as that of an AI player or of somebody who has just signed in.</summary>
    public Call For(Account other) => new(Server, Form, other, Address) { SlowWork = SlowWork };

    /// <summary>
    /// A random number generator with a seed made from the purpose and the keys, so a repeated request gets the same numbers.
    /// </summary>
    public SeededRandom Random(string purpose, params ReadOnlySpan<object> keys) => new(Server.Secrets.Seed, purpose, keys);

    /// <summary>A document that the server stores for this account; null if there is none yet.</summary>
    /// <param name="period">The number of an event, season or day; 0 for permanent data.</param>
    public JObject? Read(string name, long period = 0) => Db.First(
        "select value from record where account = ?1 and name = ?2 and period = ?3", row => row.GetJson(0), Account.Id, name, period);

    /// <summary>Other periods than the current one whose documents aren't marked as "settled" yet, so their rewards are still to be paid.</summary>
    public List<long> FindUnsettled(string name, long current) => Db.All(
        "select period from record where account = ?1 and name = ?2 and period <> ?3 and json_extract(value, '$.settled') is null order by period",
        row => row.GetInt64(0), Account.Id, name, current);

    public void Write(string name, JObject value, long period = 0) => Db.Run(
        "insert or replace into record (account, name, period, value) values (?1, ?2, ?3, ?4)", Account.Id, name, period, value);
}
