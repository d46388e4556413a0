namespace Hexbanner.Server;

/// <summary>
/// One world with its players. Requests, messages of sockets and <see cref="Tick"/> run one after the other, so features are
/// plain code without races.
/// </summary>
public sealed class GameServer : IDisposable
{
    private readonly Lock gate = new();
    private readonly TimeProvider clock;

    /// <summary>Takes over the database, which must be readable; its tables are made or brought up to date.</summary>
    /// <param name="seed">Null for a world that nobody can foresee.</param>
    public GameServer(Database db, TimeProvider clock, byte[]? seed = null)
    {
        Db = db;
        this.clock = clock;
        Migrations.Run(db, Migrations.FindDue(db));
        Secrets = new(db, seed);
        Rules = new();
        Catalogue = new();
        Live = new(this);
        db.Run("begin");
        Rivals.Settle(this);
        ClanMates.Settle(this);
        db.Run("commit");
    }

    public Database Db { get; }

    /// <summary>Where reports and letters go; null for a world in memory, which drops them.</summary>
    public string? Folder { get; init; }

    public Secrets Secrets { get; }
    public Rules Rules { get; }
    public Catalogue Catalogue { get; }
    public LiveRooms Live { get; }

    /// <summary>Null where nobody can sign in through another company.</summary>
    public ISignInCheck? SignInCheck { get; set; }

    internal PasswordGuard PasswordGuard { get; } = new();

    /// <summary>Fewer make passwords easy to guess from a stolen database; only tests want them.</summary>
    public int PasswordIterations { get; init; } = Passwords.SafeIterations;

    public DateTime Now => clock.GetUtcNow().UtcDateTime;

    /// <summary>Takes what whoever runs the server should read. It may be called on any thread.</summary>
    public Action<string> Log { get; set; } = Console.Error.WriteLine;

    /// <summary>Answers an action with the reply's JSON. Never throws, and changes everything or nothing.</summary>
    /// <param name="address">Where the request came from, for limits.</param>
    public JObject Answer(string action, Form form, string address)
    {
        lock (gate)
        {
            try
            {
                if (!Features.All.Actions.TryGetValue(action, out var handler))
                    throw new Refusal("unknown_action");
                Db.Run("begin");
                var account = handler.IsOpen ? null : Sessions.Find(this, form);
                var call = new Call(this, form, account, address);
                var reply = new JObject { ["result"] = handler.Answer(call) };
                if ((call.SignedIn ?? account) is { } asking)
                    reply["status"] = MakeStatus(call.For(asking));
                Commit();
                return reply;
            }
            catch (Exception error)
            {
                RollBack();
                return new JObject { ["error"] = Refuse(action, error).ToJson() };
            }
        }
    }

    /// <summary>
    /// Answers the payment service's address, below which each project has its own. Never throws, and changes everything or
    /// nothing.
    /// </summary>
    public JObject AnswerPayment(string project, Form form, string address)
    {
        lock (gate)
            try
            {
                Db.Run("begin");
                var reply = PaymentService.Answer(this, project, form, address);
                Commit();
                return reply;
            }
            catch (Exception error)
            {
                RollBack();
                return PaymentService.Fail(Refuse(PaymentService.Path, error));
            }
    }

    /// <summary>Once a second.</summary>
    public void Tick()
    {
        foreach (var listener in Features.All.OnTick)
            Run("The server's clock", () => listener(this));
    }

    /// <summary>Does something that isn't a request. Never throws, and changes everything or nothing.</summary>
    /// <returns>False when it has failed.</returns>
    internal bool Run(string what, Action inside)
    {
        lock (gate)
            try
            {
                Db.Run("begin");
                inside();
                Commit();
                return true;
            }
            catch (Exception error)
            {
                RollBack();
                Log($"{what}: {error}");
                return false;
            }
    }

    /// <summary>What others hear of the changes leaves once these are stored.</summary>
    private void Commit()
    {
        Db.Run("commit");
        while (Live.Outbox.TryDequeue(out var leave))
            leave();
    }

    private void RollBack()
    {
        Live.Outbox.Clear();
        Db.RollBack();
    }

    public void Dispose()
    {
        lock (gate)
            Db.Dispose();
    }

    /// <summary>What every reply tells of its account.</summary>
    internal static JObject MakeStatus(Call call)
    {
        var status = new JObject(64);
        foreach (var contribute in Features.All.Status)
            contribute(call, status);
        return status;
    }

    private Refusal Refuse(string action, Exception error)
    {
        switch (error)
        {
            case Refusal refusal:
                return refusal;
            case InvalidCastException:
                // A value of another type than the feature expects, somewhere in a document of the client's.
                Log($"\"{action}\" got a value of a wrong type.\n{error.StackTrace}");
                return new Refusal(Refusal.InvalidInput);
            default:
                Log($"\"{action}\" failed: {error}");
                return new Refusal(Refusal.ServerError);
        }
    }
}
