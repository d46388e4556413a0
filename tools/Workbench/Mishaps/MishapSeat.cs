namespace Hexbanner.Workbench;

/// <summary>A device with the person who uses it.</summary>
internal sealed class MishapSeat
{
    private static readonly List<Device> devices = [];

    /// <summary>The server of the current sequence. The devices are used for all sequences, because it takes long to load them.</summary>
    private static Func<string, string, byte[], (int, string?, byte[])>? answer;

    private readonly string folder;

    public MishapSeat(int place, string folder, string person, Func<string, string, byte[], (int, string?, byte[])> server, JObject settings)
    {
        (this.place, this.folder, this.person, answer) = (place, Directory.CreateDirectory(folder).FullName, person, server);
        while (devices.Count <= place)
            devices.Add(Connect($"device {devices.Count}", folder));
        device.Run(static given => MishapGame.Reset(given.Folder, given.Settings), (Folder: folder, Settings: settings.ToJson()));
    }

    public int place { get; }

    /// <summary>Who plays, or wants to.</summary>
    public string person { get; set; }

    /// <summary>Whether he has a game, here or elsewhere.</summary>
    public bool hasBegun { get; set; }

    public bool isOpen { get; private set; }
    public TimeSpan clockError { get; set; }

    /// <summary>Whether the game must also begin without the server, since the session was good a short time ago.</summary>
    public bool canPlayAlone { get; set; }

    public Device device => devices[place];

    public bool isPlaying => device.Run(static () => MishapGame.GetPerson()) == person;
    public bool isWaitingForGame => device.Run(static () => MishapGame.IsWaitingForGame());
    public bool isGuest => device.Run(static () => MishapGame.IsGuest());
    public int[] deeds => device.Run(static () => MishapGame.GetDeeds());
    public string whereabouts => device.Run(static () => MishapGame.Describe());

    /// <summary>The person comes to the device, and starts the game if it isn't open.</summary>
    public void SitDown(DateTime now, bool hasAccount)
    {
        if (!isOpen)
            device.Run(static now => MishapGame.Start(now), now + clockError);
        isOpen = true;
        device.Run(static given => MishapGame.Attend(given.Person, given.HasAccount), (Person: person, HasAccount: hasAccount));
    }

    /// <summary>Nobody reads messages or signs in until the person is back.</summary>
    public void Leave() => device.Run(static () => MishapGame.Attend("", false));

    public void Close()
    {
        device.Run(static () => MishapGame.Close());
        Kill();
    }

    public void Kill()
    {
        device.Run(static () => MishapGame.Kill());
        isOpen = false;
    }

    public void KillWhileSending()
    {
        device.Run(static () => MishapGame.KillWhileSending());
        isOpen = false;
    }

    /// <summary>A new file has taken the place of the old one in two moves, of which only the first was made.</summary>
    public void KillWhileWriting()
    {
        Kill();
        foreach (var file in Directory.GetFiles(folder, "Data*.dat"))
            File.Move(file, AtomicFile.OlderOf(file), overwrite: true);
    }

    public bool HasSaveOf(string person) => ReadSaves().Exists(save => MishapGame.ReadPerson(save.Object("variables")) == person);

    /// <summary>All saves on the disk, also of players who have signed out.</summary>
    public List<JObject> ReadSaves()
    {
        var (storage, saves) = (new FileStorage(folder), new List<JObject>());
        foreach (var name in Directory.GetFiles(folder, "Data*-*.dat*").Select(file => Path.GetFileName(file).Split('.')[0]).Distinct())
            using (var file = storage.Read(name))
                if (file.IsSuccess && JValue.ReadJson(file.Data!).Object("save") is { } save)
                    saves.Add(save);
        return saves;
    }

    private static Device Connect(string name, string folder)
    {
        var made = new Device(name);
        made.Run(static given => LiveGame.Open(given.Folder, "{}", given.Answer, given.Dial), (
            Folder: folder, Answer: (Func<string, string, byte[], (int, string?, byte[])>)((path, type, body) => answer!(path, type, body)),
            Dial: (Func<Action<int, int, string?>, (Action<string>, Action<int>)>)(_ => (_ => { }, _ => { }))));
        return made;
    }
}
