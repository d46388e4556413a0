/*
 * Runs a sequence of mishaps against two simulated devices and one server, and reports the first
 * event after which something is wrong. Play hands each event to Happen, then ReadAll tells the
 * chronicle which deeds are written on the disks and the server, and faults from the checks, the
 * games and the server are gathered. Attend is the centre: it brings a person into his game and
 * compares what he finds there with the chronicle. Time is simulated and moves in Until and
 * PassDays, so waiting costs computation and not real time.
 */
using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>Two devices, two people and a server, to which the events of a sequence happen.</summary>
internal sealed class MishapWorld : IDisposable
{
    /// <summary>
    /// All of these count simulated time. MaxSeconds is how long Until waits before it gives up.
    /// </summary>
    private const int MaxSeconds = 240, MinutesOfRest = 10, SecondsBetween = 2, FramesPerSecond = 10;
    private static readonly TimeSpan clockStep = TimeSpan.FromDays(2), pause = TimeSpan.FromDays(2);

    private static readonly string[] people = ["Anna", "Bert"];

    /// <summary>
    /// A folder for this world alone, which Dispose deletes with all saves in it.
    /// </summary>
    private readonly string root = Directory.CreateDirectory(Path.Combine(App.saveFolder, Guid.NewGuid().ToString("N"))).FullName;
    /// <summary>
    /// Shared by all checks. Play stops at the first event that leaves something in it.
    /// </summary>
    private readonly List<string> faults = [];
    /// <summary>
    /// The ids of all parcels sent, against which the goods on a device are checked.
    /// </summary>
    private readonly HashSet<int> parcels = [];
    /// <summary>
    /// People who have once registered. Nobody is taken out, even if the server loses the account,
    /// so hasAccount can be true for an account that is gone.
    /// </summary>
    private readonly HashSet<string> registered = [];
    private readonly Chronicle chronicle = new();
    private readonly MishapSeat[] seats;
    private readonly WorldClock clock = new();
    private readonly MishapServer server;

    /// <summary>Somebody's game was only on the server, which has lost it. What he plays after that would be another one.</summary>
    private bool isOver;

    /// <summary>
    /// The server has to run first, because the settings that the devices need are made from its
    /// secrets.
    /// </summary>
    public MishapWorld()
    {
        server = new(Path.Combine(root, "server"), clock);
        server.Start();
        var settings = server.running!.Secrets.MakeClientSettings("http://127.0.0.1/", null);
        GameServerConfig.Use(settings);
        seats = [.. people.Select((person, place) => new MishapSeat(place, Path.Combine(root, $"device{place}"), person, server.Answer, settings))];
    }

    public Action<string>? log { get; init; }

    /// <summary>Lets the events happen until something is wrong.</summary>
    /// <returns>What is wrong; null if nothing is.</returns>
    public string? Play(IEnumerable<Mishap> mishaps)
    {
        foreach (var mishap in mishaps)
        {
            log?.Invoke($"{clock.now:MM-dd HH:mm:ss} {mishap}, server {server.running?.Now:MM-dd HH:mm}");
            Happen(mishap);
            // Comes after the event and before the next one, so that the chronicle knows what was
            // written when a later event destroys some of it.
            ReadAll();
            foreach (var seat in seats)
                faults.AddRange(seat.device.Run(static () => LiveGame.TakeErrors()));
            faults.AddRange(server.errors);
            if (faults.Count > 0)
                return $"{mishap}: {string.Join("; ", faults)}";
            // Ends the sequence early without a fault, since the rest would be played with another
            // game.
            if (isOver)
                break;
        }
        return null;
    }

    private void Happen(Mishap mishap)
    {
        var seat = seats[mishap.device];
        // This event gets no pause, so that what the event before it has sent can still be under
        // way.
        if (mishap.kind != MishapKind.KillSending)
            Wait(SecondsBetween);
        // A case whose condition is false does nothing: if Attend fails for Play, no deed is added
        // to the chronicle, and only the steps after the switch follow.
        switch (mishap.kind)
        {
            case MishapKind.Play when Attend(seat):
                seat.device.Run(static deed => MishapGame.Play(deed), chronicle.AddDeed(seat.place, isImportant: true));
                break;
            case MishapKind.Arrange when Attend(seat):
                seat.device.Run(static deed => MishapGame.Arrange(deed), chronicle.AddDeed(seat.place, isImportant: false));
                break;
            case MishapKind.Buy when Attend(seat):
                seat.device.Run(static () => MishapGame.Buy());
                break;
            case MishapKind.Parcel:
                SendParcel(seat.person);
                break;
            case MishapKind.Rest when Attend(seat):
                Rest(seat);
                break;
            case MishapKind.LoseRequests or MishapKind.LoseReplies:
                seat.device.Run(static isReceived => MishapGame.Disturb(isReceived), mishap.kind == MishapKind.LoseReplies);
                break;
            case MishapKind.Close when seat.isOpen:
                seat.Close();
                break;
            case MishapKind.Kill:
                seat.Kill();
                break;
            case MishapKind.KillSending when seat.isOpen:
                seat.KillWhileSending();
                break;
            case MishapKind.KillWriting:
                seat.KillWhileWriting();
                break;
            case MishapKind.Register:
                Register(seat);
                break;
            case MishapKind.SignOut when Register(seat):
                SignOut(seat);
                break;
            case MishapKind.Change when Register(seat):
                Change(seat);
                break;
            case MishapKind.ClockAhead or MishapKind.ClockBehind or MishapKind.ClockRight:
                SetClock(seat, mishap.kind switch
                {
                    MishapKind.ClockAhead => seat.clockError + clockStep,
                    MishapKind.ClockBehind => seat.clockError - clockStep,
                    _ => TimeSpan.Zero,
                });
                break;
            case MishapKind.ServerDown when server.running is not null:
                server.Stop();
                // Leaves the method, so the server stays down until PassDays or a kind that is
                // declared after ServerDown starts it.
                return;
            case MishapKind.ServerKilled:
                server.Stop(isKilled: true);
                break;
            case MishapKind.Damage or MishapKind.DamageAll:
                server.Damage(withBackup: mishap.kind == MishapKind.DamageAll);
                // The server may now know less than was noted, so the chronicle must be told
                // before the next comparison.
                chronicle.Forget();
                break;
            case MishapKind.Copy:
                server.Copy();
                break;
            case MishapKind.PutBack when server.PutBack():
                chronicle.Forget();
                break;
            case MishapKind.Days:
                PassDays();
                break;
        }
        // Depends on the order in which MishapKind declares its members: a kind moved before or
        // after ServerDown changes whether the server is started here.
        if (mishap.kind > MishapKind.ServerDown)
            server.Start();
        seat.Leave();
    }

    /// <summary>The person of the device comes to play. False if he can't, which is a fault if his game is there.</summary>
    private bool Attend(MishapSeat seat)
    {
        NoteSessions();
        // Asked before the game starts, as the game may change the saves. It decides below whether
        // being kept out is a fault.
        var hasGame = HasGame(seat);
        seat.SitDown(clock.now, hasAccount: registered.Contains(seat.person));
        // Someone who has begun must reach his game; the screen for a new game is enough only for
        // someone who hasn't.
        var isThere = Until(() => seat.isPlaying
            || (!seat.hasBegun && seat.isWaitingForGame));
        if (isThere && !seat.hasBegun && seat.isWaitingForGame)
        {
            seat.device.Run(static person => MishapGame.Begin(person), seat.person);
            isThere = Until(() => seat.isPlaying);
            // Set only when the new game is really reached, so a failed beginning can be tried
            // again at the next visit.
            seat.hasBegun |= isThere;
        }
        // Messages about his game come as soon as he is in the city.
        Wait(1);
        // Asked again because a message in that second can take him out of the city.
        isThere = isThere && Until(() => seat.isPlaying);
        var messages = seat.device.Run(static () => MishapGame.TakeMessages());
        if (messages.Length > 0)
            log?.Invoke($"    {string.Join(", ", messages)}");
        if (!isThere)
        {
            var place = seat.whereabouts;
            log?.Invoke($"    {seat.person} doesn't get into the game: {place}");
            // Without the server, being kept out is a fault only if the session was good when last
            // checked. With it, it is a fault if his game was on the device or his account on the
            // server. Otherwise GiveUp decides, but only while the server runs, since without it
            // nothing shows that the game is lost.
            if (server.running is null ? seat.canPlayAlone : hasGame)
                faults.Add($"{seat.person} can't play: {place}, after {string.Join(", ", messages)}");
            else if (server.running is not null)
                GiveUp(seat);
            return false;
        }
        var deeds = seat.deeds;
        log?.Invoke($"    {seat.person} has {string.Join(' ', deeds)}");
        faults.AddRange(chronicle.Enter(seat.person, seat.place, HasSession(seat), deeds, messages));
        faults.AddRange(seat.device.Run(static parcels => MishapGame.FindWrongGoods(parcels), parcels.ToArray()));
        // Any fault makes this false, so the event isn't carried out on a game that is already
        // wrong.
        return faults.Count == 0;
    }

    /// <summary>By now everything must be written down, and all parcels must have come.</summary>
    private void Rest(MishapSeat seat)
    {
        seat.Leave();
        string? fault = null;
        // Runs at least once and ends with the first minute without a fault. If a parcel comes in
        // the third minute, the faults of the first two are dropped; only what is still unfinished
        // after ten minutes is reported.
        for (var minute = 0; minute < MinutesOfRest && (minute == 0 || fault is not null); minute++)
        {
            seat.device.Run(static () => MishapGame.Pause());
            Wait(60);
            fault = FindUnfinished(seat);
        }
        if (fault is not null)
            faults.Add(fault);
    }

    private string? FindUnfinished(MishapSeat seat)
    {
        // The deeds in the game are compared with those of all saves on this disk together: with 3
        // and 7 in the game and only 3 written, 7 is left and is a fault.
        var deeds = seat.deeds;
        // After five days without the server, the game isn't written any more.
        if (server.running is not null && deeds.Except(seat.ReadSaves().SelectMany(save => MishapGame.ReadDeeds(save.Object("variables")))).Any())
            return $"{seat.person} has done {string.Join(' ', deeds)}, and not all of it is written down";
        // Parcels are counted only while the server knows the session, since without one the
        // device can't be expected to fetch them.
        return HasSession(seat)
            && server.running!.Db.Number("select count(*) from parcel where taken is null and account = ?1", FindOwner(seat.person)) is > 0 and var left
                ? $"{left} parcels of {seat.person} never arrive" : null;
    }

    /// <summary>False if the person can't register now.</summary>
    private bool Register(MishapSeat seat)
    {
        if (!Attend(seat))
            return false;
        // Someone already registered counts as success even without the server; a guest needs it
        // to register.
        if (!seat.isGuest || server.running is null)
            return !seat.isGuest;
        seat.device.Run(static () => MishapGame.Register());
        // The second visit gives the request time to be answered. If he is still a guest, he isn't
        // noted as registered.
        if (!Attend(seat) || seat.isGuest)
            return false;
        registered.Add(seat.person);
        return true;
    }

    /// <summary>False if the game goes on instead, because the server has lost the session.</summary>
    private bool SignOut(MishapSeat seat)
    {
        // A session that is given up no longer lets him play without the server.
        seat.canPlayAlone = false;
        seat.device.Run(static person => MishapGame.SignOut(person), seat.person);
        if (!Until(() => seat.isWaitingForGame || seat.isPlaying))
            faults.Add($"{seat.person} can't sign out: {seat.whereabouts}");
        // Still playing means that he wasn't signed out, so Change mustn't put another person on
        // the device.
        return !seat.isPlaying;
    }

    /// <summary>Whether the server knows the session of the device. If not, the game will notice it with its next request.</summary>
    private bool HasSession(MishapSeat seat) => seat.isOpen && server.running is { } running
        && seat.device.Run(static () => MishapGame.GetSession()) is { Length: > 0 } token
        && Account.FindBySession(running, Sessions.Hash(token), token) is not null;

    /// <summary>Whether the device has the game of the person, or the server his account.</summary>
    private bool HasGame(MishapSeat seat) => seat.HasSaveOf(seat.person) || (registered.Contains(seat.person)
        && server.running?.Db.Exists("select 1 from email_login where email = ?1", MishapHand.AddressOf(seat.person)) == true);

    /// <summary>The server has lost the account of the person, and this device doesn't have his game.</summary>
    private void GiveUp(MishapSeat seat)
    {
        // If either disk still has his game, this device passes to the other person: when Anna
        // can't get in on Bert's device, it becomes Bert's again. If no disk has it, the sequence
        // is over.
        var isElsewhere = Array.Exists(seats, other => other.HasSaveOf(seat.person));
        // He has to go back to the device with his game.
        if (isElsewhere)
            seat.person = people.First(person => person != seat.person);
        isOver = !isElsewhere;
    }

    private void Change(MishapSeat seat)
    {
        var other = people.First(person => person != seat.person);
        // The other person can enter only with an account. If signing out fails, the device keeps
        // its person.
        if (!registered.Contains(other) || !SignOut(seat))
            return;
        seat.person = other;
        Attend(seat);
    }

    /// <summary>
    /// The error is kept apart from the true time, so two steps ahead make four days, and
    /// ClockRight brings it back to zero at once.
    /// </summary>
    private void SetClock(MishapSeat seat, TimeSpan error)
    {
        (seat.clockError, seat.canPlayAlone) = (error, false);
        seat.device.Run(static now => MishapGame.SetTime(now), clock.now + seat.clockError);
        // The server shares the clock of the first device, so a wrong clock there is wrong for
        // both.
        if (seat.place == 0)
            clock.error = seat.clockError;
    }

    private void PassDays()
    {
        foreach (var seat in seats)
        {
            // Games and server are all closed before the time jumps, so the days pass while
            // nothing runs.
            if (seat.isOpen)
                seat.Close();
            seat.canPlayAlone = false;
        }
        var before = server.running?.Now;
        server.Stop();
        clock.now += pause;
        server.Start();
        // Half the pause is the limit: of two days, the server must have noticed at least one. If
        // it was down before, there is no earlier time, the comparison is false and nothing is
        // checked.
        if (server.running!.Now - before < pause / 2)
            faults.Add($"{pause.Days} days have passed, but the time of the server went on from {before:MM-dd HH:mm} to {server.running.Now:MM-dd HH:mm}");
    }

    private void SendParcel(string person) => server.running?.Run("A parcel", () =>
    {
        // Without a game of this person on the server there is nobody to send to, and the event
        // does nothing.
        if (FindOwner(person) is not { } id)
            return;
        var (running, receiver) = (server.running, Account.Find(server.running, id)!);
        Parcels.Send(new Call(running, new Form(), receiver, ""), receiver, MishapGame.MakeParcel());
        // Read within the same Run as the sending, so that the highest id is that of this parcel.
        parcels.Add((int)running.Db.Number("select max(id) from parcel"));
    });

    /// <summary>Any account with a game of this person; the latest if there are several.</summary>
    private long? FindOwner(string person) => ReadServer().Where(save => MishapGame.ReadPerson(save.Save.Object("variables")) == person)
        .Select(save => (long?)save.Account).Max();

    private List<(long Account, JObject Save)> ReadServer() =>
        server.running?.Db.All("select account, document from save", row => (row.GetInt64(0), row.GetJson(1))) ?? [];

    /// <summary>Notes what is written down now, on the disks and on the server.</summary>
    private void ReadAll()
    {
        foreach (var seat in seats)
            Write(seat.place, seat.ReadSaves());
        Write(Chronicle.Server, ReadServer().Select(save => save.Save));
        // Renewed only for open games while the server runs. Otherwise the last answer stays,
        // which is what Attend needs once the server is down.
        foreach (var seat in seats.Where(seat => seat.isOpen && server.running is not null))
            seat.canPlayAlone = HasSession(seat);
        NoteSessions();

        void Write(int place, IEnumerable<JObject> saves)
        {
            foreach (var variables in saves.Select(save => save.Object("variables")))
                if (MishapGame.ReadPerson(variables) is { } person)
                    chronicle.Write(person, place, MishapGame.ReadDeeds(variables));
        }
    }

    /// <summary>Notes on which devices the accounts were opened last, also by a sign-in whose reply was lost.</summary>
    private void NoteSessions()
    {
        // An account counts for the device whose installation id it carries. FindOwner gives null
        // while the server is down, so nothing is noted then.
        foreach (var person in people)
            if (FindOwner(person) is { } account && Account.Find(server.running!, account)!.Installation is var last
                && Array.Find(seats, seat => seat.device.Run(static () => GameConfig.installationId) == last) is { } seat)
                chronicle.NoteSession(person, seat.place);
    }

    /// <summary>
    /// The condition counts down each time it is asked: Wait(2) sees 2, 1 and 0, and so lets two
    /// seconds pass. More than MaxSeconds can't be waited for.
    /// </summary>
    private void Wait(int seconds) => Until(() => seconds-- <= 0);

    /// <summary>Runs the games and the server until the condition is true.</summary>
    private bool Until(Func<bool> condition)
    {
        // The condition is asked before each second, so one that is already true costs no time,
        // and once more after the last.
        for (var second = 0; second < MaxSeconds; second++)
        {
            if (condition())
                return true;
            // Open games move first, ten frames of 0.1 s each, then the clock, then the server, so
            // its tick sees the new second.
            foreach (var seat in seats.Where(seat => seat.isOpen))
                seat.device.Run(static frames => MishapGame.Step(frames, 1f / frames), FramesPerSecond);
            clock.now += TimeSpan.FromSeconds(1);
            server.running?.Tick();
        }
        return condition();
    }

    public void Dispose()
    {
        // Games and server have to let go of their files before the folder is deleted. The devices
        // themselves stay loaded for the next world.
        foreach (var seat in seats)
            seat.Kill();
        server.Dispose();
        Directory.Delete(root, recursive: true);
    }

    /// <summary>The true time, and the clock of the server.</summary>
    private sealed class WorldClock : TimeProvider
    {
        public DateTime now { get; set; } = Clock.FrameStart.UtcDateTime;

        public TimeSpan error { get; set; }

        /// <summary>
        /// Only the server's view contains the error; now stays true, and each device adds its own
        /// error to it.
        /// </summary>
        public override DateTimeOffset GetUtcNow() => now + error;
    }
}
