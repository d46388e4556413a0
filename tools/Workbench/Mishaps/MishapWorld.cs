using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>Two devices, two people and a server, to which the events of a sequence happen.</summary>
internal sealed class MishapWorld : IDisposable
{
    public const int Devices = 2;

    private const int MaxSeconds = 240, FramesPerSecond = 10;
    private const int DaysOfWrongClock = 14, DaysOfPause = 2;

    private static readonly string[] people = ["Anna", "Bert"];
    private static readonly List<Device> devices = [];

    private readonly string root = Directory.CreateDirectory(Path.Combine(App.saveFolder, Guid.NewGuid().ToString("N"))).FullName;
    private readonly List<string> faults = [];
    private readonly HashSet<int> parcels = [];
    private readonly Chronicle chronicle = new();
    private readonly Seat[] seats;
    private readonly WorldClock clock = new();
    private readonly MishapServer server;

    public MishapWorld()
    {
        server = new(Path.Combine(root, "server"), clock);
        server.Start();
        var settings = server.running!.Secrets.MakeClientSettings("http://127.0.0.1/", null);
        GameServerConfig.Use(settings);
        seats = [.. people.Select((person, place) => new Seat(place, Path.Combine(root, $"device{place}"), person))];
        answer = server.Answer;
        foreach (var seat in seats)
            seat.device.Run(static given => MishapGame.Reset(given.Folder, given.Settings), (Folder: seat.folder, Settings: settings.ToJson()));
    }

    /// <summary>The server of the current sequence answers the devices.</summary>
    private static Func<string, string, byte[], (int, string?, byte[])> answer = null!;

    public Action<string>? log { get; init; }

    /// <summary>Lets the events happen until something is wrong.</summary>
    /// <returns>What is wrong; null if nothing is.</returns>
    public string? Play(IEnumerable<Mishap> mishaps)
    {
        foreach (var mishap in mishaps)
        {
            log?.Invoke($"{clock.now:MM-dd HH:mm:ss} {mishap}");
            Happen(mishap);
            ReadDisks();
            foreach (var seat in seats)
                faults.AddRange(seat.device.Run(static () => LiveGame.TakeErrors()));
            faults.AddRange(server.errors);
            if (faults.Count > 0)
                return $"{mishap}: {string.Join("; ", faults)}";
        }
        return null;
    }

    private void Happen(Mishap mishap)
    {
        var seat = seats[mishap.device];
        switch (mishap.kind)
        {
            case MishapKind.Play when Attend(seat):
                seat.device.Run(static deed => MishapGame.Play(deed), chronicle.AddDeed(seat.place));
                break;
            case MishapKind.Arrange when Attend(seat):
                seat.device.Run(static () => MishapGame.Arrange());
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
            case MishapKind.LoseSave or MishapKind.LoseReply when seat.isOpen:
                seat.device.Run(static isReceived => MishapGame.LoseSave(isReceived), mishap.kind == MishapKind.LoseReply);
                break;
            case MishapKind.Close when seat.isOpen:
                seat.device.Run(static () => MishapGame.Close());
                Kill(seat);
                break;
            case MishapKind.Kill:
                Kill(seat);
                break;
            case MishapKind.KillWriting:
                Kill(seat);
                // The moment between the two moves of a file.
                foreach (var file in Directory.Exists(seat.folder) ? Directory.GetFiles(seat.folder, "Data*.dat") : [])
                    File.Move(file, file + ".old", overwrite: true);
                break;
            case MishapKind.Register when Attend(seat) && seat.device.Run(static () => MishapGame.IsGuest()):
                seat.device.Run(static () => MishapGame.Register());
                Attend(seat);
                break;
            case MishapKind.Change when Attend(seat) && !seat.device.Run(static () => MishapGame.IsGuest()):
                Change(seat);
                break;
            case MishapKind.ClockAhead or MishapKind.ClockBehind or MishapKind.ClockRight:
                SetClock(seat, mishap.kind switch { MishapKind.ClockAhead => DaysOfWrongClock, MishapKind.ClockBehind => -DaysOfWrongClock, _ => 0 });
                break;
            case MishapKind.ServerDown when server.running is not null:
                server.Stop();
                return;
            case MishapKind.ServerKilled:
                server.Stop(isKilled: true);
                break;
            case MishapKind.Damage or MishapKind.DamageAll:
                server.Damage(withBackup: mishap.kind == MishapKind.DamageAll);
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
        if (mishap.kind > MishapKind.ServerDown)
            server.Start();
        foreach (var open in seats)
            open.device.Run(static () => MishapGame.Attend("", false));
        Wait(2);
    }

    /// <summary>The person of the device comes to play. False if he can't, which is a fault if the server is there.</summary>
    private bool Attend(Seat seat)
    {
        if (!seat.isOpen)
        {
            seat.device.Run(static now => MishapGame.Start(now), clock.now + seat.clockError);
            seat.isOpen = true;
        }
        var hasAccount = FindAccount(seat.person) is not null;
        seat.device.Run(static given => MishapGame.Attend(given.Person, given.HasAccount), (Person: seat.person, HasAccount: hasAccount));
        var isThere = Until(() => seat.device.Run(static () => MishapGame.GetPerson()) == seat.person
            || (!seat.hasBegun && seat.device.Run(static () => MishapGame.IsWaitingForGame())));
        if (isThere && !seat.hasBegun && seat.device.Run(static () => MishapGame.IsWaitingForGame()))
        {
            seat.device.Run(static person => MishapGame.Begin(person), seat.person);
            isThere = Until(() => seat.device.Run(static () => MishapGame.GetPerson()) == seat.person);
            seat.hasBegun |= isThere;
        }
        var messages = seat.device.Run(static () => MishapGame.TakeMessages());
        if (messages.Length > 0)
            log?.Invoke($"    {string.Join(", ", messages)}");
        if (!isThere)
        {
            var place = seat.device.Run(static () => MishapGame.Describe());
            log?.Invoke($"    {seat.person} doesn't get into the game: {place}");
            if (server.running is not null)
                faults.Add($"{seat.person} can't play: {place}, after {string.Join(", ", messages)}");
            return false;
        }
        var deeds = seat.device.Run(static () => MishapGame.GetDeeds());
        log?.Invoke($"    {seat.person} has {string.Join(' ', deeds)}");
        faults.AddRange(chronicle.Enter(seat.person, seat.place, deeds, messages));
        faults.AddRange(seat.device.Run(static parcels => MishapGame.FindWrongGoods(parcels), parcels.ToArray()));
        return faults.Count == 0;
    }

    /// <summary>By now everything must be written down, and all parcels must have come.</summary>
    private void Rest(Seat seat)
    {
        Wait(60);
        var deeds = seat.device.Run(static () => MishapGame.GetDeeds());
        if (deeds.Except(ReadSaves(seat).SelectMany(save => MishapGame.ReadDeeds(save.Object("variables")))).Any())
            faults.Add($"{seat.person} has done {string.Join(' ', deeds)}, and not all of it is written down");
    }

    private void Change(Seat seat)
    {
        var other = people.First(person => person != seat.person);
        if (FindAccount(other) is null)
            return;
        seat.person = other;
        seat.device.Run(static person => MishapGame.Change(person), other);
        Attend(seat);
    }

    private void Kill(Seat seat)
    {
        seat.device.Run(static () => MishapGame.Kill());
        seat.isOpen = false;
    }

    private void SetClock(Seat seat, int days)
    {
        seat.clockError = TimeSpan.FromDays(days);
        seat.device.Run(static now => MishapGame.SetTime(now), clock.now + seat.clockError);
        if (seat.place == 0)
            clock.error = seat.clockError;
    }

    private void PassDays()
    {
        foreach (var seat in seats.Where(seat => seat.isOpen))
        {
            seat.device.Run(static () => MishapGame.Close());
            Kill(seat);
        }
        server.Stop();
        clock.now += TimeSpan.FromDays(DaysOfPause);
    }

    private void SendParcel(string person) => server.running?.Run("A parcel", () =>
    {
        if (FindOwner(person) is not { } id)
            return;
        var (running, receiver) = (server.running, Account.Find(server.running, id)!);
        Parcels.Send(new Call(running, new Form(), receiver, ""), receiver, MishapGame.MakeParcel());
        parcels.Add((int)running.Db.Number("select max(id) from parcel"));
    });

    /// <summary>The registered account of a person.</summary>
    private long? FindAccount(string person) => server.running?.Db.Number(
        "select account from email_login where email = ?1", MishapHand.AddressOf(person)) is > 0 and var account ? account : null;

    /// <summary>Any account with a game of this person; the latest if there are several.</summary>
    private long? FindOwner(string person) => ReadServer().Where(save => MishapGame.ReadPerson(save.Save.Object("variables")) == person)
        .Select(save => (long?)save.Account).Max();

    private List<(long Account, JObject Save)> ReadServer() =>
        server.running?.Db.All("select account, document from save", row => (row.GetInt64(0), row.GetJson(1))) ?? [];

    private void ReadDisks()
    {
        foreach (var save in seats.SelectMany(ReadSaves).Concat(ReadServer().Select(save => save.Save)))
            if (MishapGame.ReadPerson(save.Object("variables")) is { } person)
                chronicle.Write(person, MishapGame.ReadDeeds(save.Object("variables")));
    }

    private static IEnumerable<JObject> ReadSaves(Seat seat)
    {
        if (!Directory.Exists(seat.folder))
            yield break;
        var storage = new FileStorage(seat.folder);
        foreach (var name in Directory.GetFiles(seat.folder, "Data*-*.dat*").Select(file => Path.GetFileName(file)).Select(file => file[..file.IndexOf('.')]).Distinct())
            using (var file = storage.Read(name))
                if (file.IsSuccess && JValue.ReadJson(file.Data!).Object("save") is { } save)
                    yield return save;
    }

    private void Wait(int seconds) => Until(() => seconds-- <= 0);

    /// <summary>Runs the games and the server until the condition is true.</summary>
    private bool Until(Func<bool> condition)
    {
        for (var second = 0; second < MaxSeconds; second++)
        {
            if (condition())
                return true;
            foreach (var seat in seats.Where(seat => seat.isOpen))
                seat.device.Run(static frames => MishapGame.Step(frames, 1f / frames), FramesPerSecond);
            clock.now += TimeSpan.FromSeconds(1);
            server.running?.Tick();
        }
        return condition();
    }

    public void Dispose()
    {
        foreach (var seat in seats)
            Kill(seat);
        server.Dispose();
        Directory.Delete(root, recursive: true);
    }

    /// <summary>A device with the person who uses it.</summary>
    private sealed class Seat
    {
        public Seat(int place, string folder, string person)
        {
            (this.place, this.folder, this.person) = (place, Directory.CreateDirectory(folder).FullName, person);
            while (devices.Count <= place)
            {
                var made = new Device($"device {devices.Count}");
                made.Run(static given => LiveGame.Open(given.Folder, "{}", given.Answer, given.Dial), (
                    Folder: folder, Answer: (Func<string, string, byte[], (int, string?, byte[])>)((path, type, body) => answer(path, type, body)),
                    Dial: (Func<Action<int, int, string?>, (Action<string>, Action<int>)>)(_ => (_ => { }, _ => { }))));
                devices.Add(made);
            }
        }

        public int place { get; }
        public string folder { get; }
        public Device device => devices[place];
        public string person { get; set; }
        public bool isOpen { get; set; }
        public bool hasBegun { get; set; }
        public TimeSpan clockError { get; set; }
    }

    /// <summary>The true time, and the clock of the server.</summary>
    private sealed class WorldClock : TimeProvider
    {
        public DateTime now { get; set; } = Clock.FrameStart.UtcDateTime;

        public TimeSpan error { get; set; }

        public override DateTimeOffset GetUtcNow() => now + error;
    }
}
