namespace Hexbanner.Server;

/// <summary>
/// A game server with its database. Requests, messages of sockets and <see cref="Tick"/> run one at a time, so features need no
/// synchronization.
/// </summary>
public sealed class GameServer : IDisposable
{
    private const string RestoredEntry = "restoredAt", BehindEntry = "clockBehind";

    /// <summary>More than are used between two backups.</summary>
    private const int NumbersSinceBackup = 1_000_000;

    /// <summary>
    /// New numbers never begin higher at a start, even if the clock is ahead by a century: clients only accept 32 bits, and announcements have the
    /// numbers from a billion on.
    /// </summary>
    private const int HighestBeginning = 900_000_000;

    private readonly Lock requestLock = new();
    private readonly TimeProvider clock;
    private readonly StorageLimits storage;

    /// <summary>The time of the server when it was last used.</summary>
    private DateTime latest;

    /// <summary>How far the clock of the system is behind the time of the server. It is also stored, so that time goes on while the server is closed.</summary>
    private TimeSpan behind;

    /// <summary>Takes ownership of the database, and runs all due migrations.</summary>
    /// <param name="seed">Null for a random seed.</param>
    /// <param name="former">See <see cref="Secrets"/>.</param>
    public GameServer(Database db, TimeProvider clock, byte[]? seed = null, JObject? former = null)
    {
        Db = db;
        this.clock = clock;
        storage = new(db);
        Migrations.Run(db, Migrations.FindDue(db));
        Secrets = new(db, seed, former);
        Rules = new();
        Catalogue = new();
        AiNames = new(Rules);
        Live = new(this);
        RestoredAt = db.Text("select value from secret where name = ?1", RestoredEntry) is { } restored ? long.Parse(restored).ToTime() : null;
        var lastUse = db.Number("select max(seen) from account").ToTime();
        latest = lastUse > Calendar.Earliest ? lastUse : Calendar.Earliest;
        behind = TimeSpan.FromMilliseconds(long.Parse(db.Text("select value from secret where name = ?1", BehindEntry) ?? "0"));
        FollowClock(longestLeap: TimeSpan.MaxValue);
        if (lastUse > DateTime.UnixEpoch)
        {
            Downtime = Now > lastUse ? Now - lastUse : TimeSpan.Zero;
            SkipUsedNumbers();
        }
        db.Run("begin");
        AiPlayers.CreateAll(this);
        ClanMates.CreateAiClans(this);
        db.Run("commit");
    }

    public Database Db { get; }

    /// <summary>The folder for error reports and outgoing mail; null to discard them.</summary>
    public string? Folder { get; init; }

    /// <summary>
    /// When the database was last replaced by an older backup or an empty one; null if never. It may lack accounts that clients know.
    /// </summary>
    public DateTime? RestoredAt { get; private set; }

    public Secrets Secrets { get; }
    public Rules Rules { get; }
    public Catalogue Catalogue { get; }
    public LiveRooms Live { get; }

    /// <summary>Verifies tokens of external sign-in providers; null if there are none.</summary>
    public ISignInCheck? SignInCheck { get; set; }

    /// <summary>Whether the database can have saves of which no <see cref="Belongings"/> are stored.</summary>
    internal bool HasOldSaves { get; set; } = true;

    internal AiNames AiNames { get; }
    internal PasswordRateLimiter PasswordRateLimiter { get; } = new();

    /// <summary>The number of iterations for password hashes. Only tests reduce it.</summary>
    public int PasswordIterations { get; init; } = PasswordHash.SafeIterations;

    /// <summary>The time of the clock, unless <see cref="ClockRepair"/> finds that it is behind.</summary>
    public DateTime Now => clock.GetUtcNow().UtcDateTime + behind;

    /// <summary>How long the server was closed before this start. Nobody could come meanwhile, so it doesn't count as absence.</summary>
    public TimeSpan Downtime { get; }

    /// <summary>Writes a message to the server's log. It may be called on any thread. All players wait until it returns.</summary>
    public Action<string> Log { get; set; } = BackgroundLog.Console.Write;

    /// <summary>
    /// Runs an action in a transaction, and returns the JSON of its reply. Errors are part of the reply; it never throws.
    /// </summary>
    /// <param name="address">See <see cref="Call.Address"/>.</param>
    public JObject Answer(string action, Form form, string address)
    {
        var work = new SlowWork();
        while (true)
        {
            if (TryAnswer(action, form, address, work) is { } reply)
                return reply;
            work.Run();
        }
    }

    /// <summary>The same, but returns null if the action waits for slow work. Call it again when that is done.</summary>
    internal JObject? TryAnswer(string action, Form form, string address, SlowWork work)
    {
        lock (requestLock)
        {
            Call? call = null;
            Account? account = null;
            try
            {
                if (!Features.All.Actions.TryGetValue(action, out var handler))
                    throw new Refusal("unknown_action");
                Begin();
                account = handler.IsOpen ? null : Sessions.Find(this, form);
                call = new Call(this, form, account, address) { SlowWork = work };
                var reply = new JObject { ["result"] = handler.Answer(call) };
                if ((call.SignedIn ?? account) is { } asking)
                    reply = AddStatus(reply, call.For(asking));
                storage.Check(address, Now);
                Commit();
                return reply;
            }
            catch (SlowWork.Pending)
            {
                RollBack();
                return null;
            }
            catch (Exception error)
            {
                RollBack();
                var reply = new JObject { ["error"] = Refuse(action, error).ToJson() };
                // Often others have just changed what the request relied on, such as the player's place in a clan.
                if (error is Refusal && account is not null)
                    Run("The status after a refusal", () => reply = AddStatus(reply, call!.For(account)));
                return reply;
            }
        }
    }

    private JObject AddStatus(JObject reply, Call call)
    {
        reply["status"] = MakeStatus(call);
        return (JObject)AiNames.Translate(reply, call.Account.Language)!;
    }

    /// <summary>
    /// The same for a request to the payment service, which has an address for each project.
    /// </summary>
    public JObject AnswerPayment(string project, Form form, string address)
    {
        // Nobody else waits for this check, which takes the longer, the more was sent.
        if (!PaymentService.IsGenuine(Secrets, project, form))
            return PaymentService.Reject();
        lock (requestLock)
            try
            {
                Begin();
                var reply = PaymentService.Answer(this, form, address);
                storage.Check(address, Now);
                Commit();
                return reply;
            }
            catch (Exception error)
            {
                RollBack();
                return PaymentService.Fail(Refuse(PaymentService.Path, error));
            }
    }

    /// <summary>To be called once, after the database has lost its latest changes.</summary>
    internal void MarkRestored()
    {
        Db.Run("insert or replace into secret (name, value) values (?1, ?2)", RestoredEntry, Now.ToUnixMilliseconds().ToString());
        RestoredAt = Now;
        SkipUsedNumbers(least: NumbersSinceBackup);
    }

    /// <summary>
    /// Clients remember the numbers of their parcels and accounts, so no number may be used twice, even if this database is an older copy that
    /// somebody has put back. At each start, new numbers therefore begin at the time in seconds: nobody needs one a second.
    /// </summary>
    /// <param name="least">How many are skipped in any case. If the clock was ahead once, the last number is higher than the time.</param>
    private void SkipUsedNumbers(int least = 0)
    {
        Db.Run("""
            insert into sqlite_sequence (name, seq)
            select name, 0 from sqlite_master where sql like '%autoincrement%' and name not in (select name from sqlite_sequence)
            """);
        Db.Run(
            "update sqlite_sequence set seq = max(seq + ?2, ?1)", Math.Min((long)(Now - Calendar.Epoch).TotalSeconds, HighestBeginning), least);
    }

    /// <summary>To be called once a second.</summary>
    public void Tick()
    {
        foreach (var listener in Features.All.OnTick)
            Run("The server's clock", () => listener(this));
    }

    /// <summary>Runs something other than a request in a transaction. Exceptions are logged.</summary>
    /// <returns>False after an exception.</returns>
    internal bool Run(string what, Action inside)
    {
        lock (requestLock)
            try
            {
                Begin();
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

    /// <summary>
    /// Runs a part of a transaction that concerns only one account, clan or battle. An exception is logged and undoes only this part, so that the
    /// others don't lose theirs.
    /// </summary>
    /// <returns>False after an exception.</returns>
    internal bool RunPart(string what, Action inside)
    {
        var posted = Live.Outbox.Count;
        try
        {
            return Db.Savepoint(() =>
            {
                inside();
                return true;
            });
        }
        catch (Exception error) when (Db.IsInTransaction)
        {
            Live.Outbox.RemoveRange(posted, Live.Outbox.Count - posted);
            Log($"{what}: {error}");
            return false;
        }
    }

    private void Begin()
    {
        FollowClock(longestLeap: TimeSpan.FromDays(1));
        Db.Run("begin");
        storage.Begin();
    }

    /// <summary>
    /// Notices when the clock of the system was changed. The time of the server only goes back if it was wrong before; otherwise it goes on, as if
    /// the clock hadn't been set back, until the clock has caught up.
    /// </summary>
    /// <param name="longestLeap">
    /// While the clock is behind, it can leap ahead because the computer has slept, or because somebody corrects year, month and day one by one. So a
    /// longer leap doesn't count.
    /// </param>
    private void FollowClock(TimeSpan longestLeap)
    {
        var (shown, before) = (clock.GetUtcNow().UtcDateTime, latest);
        if (shown > before - StoredTimes.Tolerance)
            SetBehind(TimeSpan.Zero);
        else if (Now < before - StoredTimes.Tolerance)
        {
            // The correction runs in a transaction of its own, which follows the clock too.
            latest = shown;
            SetBehind(TimeSpan.Zero);
            if (!ClockRepair.WasAhead(Db, shown, before) || !Run("A correction of the clock", () => ClockRepair.Run(this, before)))
                SetBehind(before - shown);
        }
        else if (Now - before > longestLeap)
            SetBehind(before - shown);
        latest = Now;
    }

    private void SetBehind(TimeSpan time)
    {
        if (time == behind)
            return;
        behind = time;
        Db.Run("insert or replace into secret (name, value) values (?1, ?2)", BehindEntry, ((long)time.TotalMilliseconds).ToString());
    }

    /// <summary>Commits the transaction, and then sends the messages about its changes to other players.</summary>
    private void Commit()
    {
        Db.Run("commit");
        foreach (var leave in Live.Outbox)
            leave();
        Live.Outbox.Clear();
    }

    private void RollBack()
    {
        Live.Outbox.Clear();
        Db.RollBack();
    }

    public void Dispose()
    {
        lock (requestLock)
            Db.Dispose();
    }

    /// <summary>The status of an account, which is part of every reply.</summary>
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
                // A value in a document of the client has an unexpected type.
                Log($"\"{action}\" got a value of a wrong type.\n{error.StackTrace}");
                return new Refusal(Refusal.InvalidInput);
            default:
                Log($"\"{action}\" failed: {error}");
                return new Refusal(Refusal.ServerError);
        }
    }
}
