using System.Collections;
using System.Text;
using Hexbanner.Server;

namespace Hexbanner.Workbench;

/// <summary>
/// A game that is restored to the same state again and again, and played with one mutated reply of the server.
/// </summary>
internal sealed class MutatedGame : IDisposable
{
    private const int MaxFrames = 60 * Time.StepsPerSecond;

    /// <summary>The city must be idle for so long, because parcels arrive a moment after it has opened.</summary>
    private const int CalmFrames = Time.StepsPerSecond;

    /// <summary>For each wrong request that is sent at the time of the original one.</summary>
    private const int MoreRequests = 100;

    private const int Level = 40;
    private const int TapsInWindow = 8;

    private static readonly string[] parcels =
    [
        """{"type": 2, "amount": 500, "source": "gift"}""",
        """{"type": 3, "itemId": "premium", "amount": 1}""",
        """{"type": 4, "itemId": "Archer", "amount": 5}""",
        """{"type": 8, "itemId": "iron", "amount": 3, "extraItems": [{"type": 1, "amount": 20}, {"type": 20, "itemId": "day", "amount": 1}]}""",
        """{"type": 7, "itemId": "HelmetGold", "amount": 1, "itemLevel": 2}""",
    ];

    private readonly Database database = new(null);
    private readonly Database start = new(null);
    private readonly GameServer server;
    private readonly DirectServerClient door;
    private readonly SimulatedNetwork network = new();
    private readonly Dictionary<string, byte[]> files = [];
    private readonly List<string> errors = [];
    private readonly RequestMutations requests;
    private readonly RequestSender sender;
    private readonly SecondPlayer other;
    private readonly JObject army;
    private readonly DateTime moment;

    private (string Action, JsonMutation Mutation)? mutated;
    private SortedDictionary<string, SortedSet<string>>? heard;

    /// <summary>The seed of the player's taps. It changes with each visit of a popup, but not between its mutations.</summary>
    private int taps;

    /// <summary>How many mutated copies of each request are sent to the copy of the server.</summary>
    private int wrongRequests;

    public MutatedGame(int seed)
    {
        Log.output = (level, text) =>
        {
            if (level == LogLevel.Error)
                errors.Add(text);
        };
        server = new GameServer(database, Clock.provider, seed: new byte[16]) { Log = errors.Add, PasswordIterations = 1 };
        door = new DirectServerClient(new RequestHandler(server));
        network.answer = (path, type, body) =>
        {
            try
            {
                return Answer(path, type, body);
            }
            catch (Exception fault)
            {
                // The game would treat the exception as a network error.
                errors.Add($"{fault}");
                throw;
            }
        };
        HttpTransport.Use(network);
        GameServerConfig.Use(server.Secrets.MakeClientSettings("http://127.0.0.1/", null));
        World.Reset();
        GlobalRandom.Seed(seed);
        Finish(Begin());
        if (errors.Count > 0)
            throw new InvalidOperationException(string.Join('\n', errors));
        server.Run("Parcels", SendParcels);
        army = (JObject)DuelsConfiguration.MakePlayerArmyJson(player.currentEquipPreset, -1, forPvp: true, friendlyPvp: false)!;
        sender = new RequestSender(server.Secrets, Remote.remoteSessionToken!, "127.0.0.1");
        other = new SecondPlayer(server, player.userId, player.WriteJson(), army);
        requests = new RequestMutations(database, other, App.saveFolder, seed);
        database.CopyTo(start);
        moment = Clock.utcNow;
        foreach (var file in Directory.GetFiles(App.saveFolder, "*.dat"))
            files[file] = File.ReadAllBytes(file);
    }

    private static Player player => Player.current;

    public int wrongRequestsTried => requests.tried;

    public int wrongRequestsRefused => requests.refused;

    public IReadOnlyList<string> requestFaults => requests.faults;

    /// <summary>Plays without mutated replies. Records the replies, and tries mutated requests.</summary>
    /// <returns>The paths of all values in the replies, by action.</returns>
    public SortedDictionary<string, SortedSet<string>> Listen(string stop, int wrongRequests, out List<string> faults)
    {
        heard = new(StringComparer.Ordinal);
        this.wrongRequests = wrongRequests;
        taps = taps + 1;
        faults = Play(stop);
        requests.TryMore(MoreRequests * wrongRequests);
        var replies = heard;
        heard = null;
        this.wrongRequests = 0;
        return replies;
    }

    /// <returns>The errors.</returns>
    public List<string> Try(string stop, string action, JsonMutation mutation)
    {
        mutated = (action, mutation);
        return Play(stop);
    }

    /// <summary>Attacks a copy of the server in each way of <see cref="Workbench.Flood"/>.</summary>
    /// <returns>The errors, and what the other player notices.</returns>
    public IEnumerable<string> Flood()
    {
        foreach (var (name, attack) in Workbench.Flood.attacks)
        {
            Clock.Skip(moment - Clock.utcNow);
            using var copy = new Database(null);
            start.CopyTo(copy);
            var errors = new List<string>();
            using var flooded = new GameServer(copy, Clock.provider) { Log = errors.Add };
            foreach (var fault in new Flood(flooded, sender, other, army).Play(attack).Concat(errors.Distinct()))
                yield return $"After {name}: {fault}";
        }
    }

    public void Dispose()
    {
        requests.Dispose();
        HttpTransport.Use(null);
        server.Dispose();
        start.Dispose();
    }

    private List<string> Play(string stop)
    {
        Restore();
        if (stop == MutationStops.OtherDevice)
            File.Delete(files.Keys.Single(file => file.EndsWith("-Full.dat", StringComparison.Ordinal)));
        if (stop is MutationStops.Start or MutationStops.OtherDevice)
            Open();
        else if (stop == MutationStops.NewGame)
            BeginAnew();
        else if (SignIn())
        {
            MutationStops.Open(stop);
            HeadlessHost.RunSeconds(2);
            Tap();
        }
        mutated = null;
        if (!WaitUntilFree())
            errors.Add($"Nothing goes on in \"{Scenes.current}\", with {string.Join(", ", EngineObject.FindObjectsOfType<Popup>().Select(open => open.GetType().Name))}.");
        CheckSave();
        return [.. errors];
    }

    /// <summary>Restores the files, the database and the clock.</summary>
    private void Restore()
    {
        World.Reset();
        network.Clear();
        foreach (var file in Directory.GetFiles(App.saveFolder, "*.dat*"))
            File.Delete(file);
        foreach (var (file, bytes) in files)
            File.WriteAllBytes(file, bytes);
        start.CopyTo(database);
        Clock.Skip(moment - Clock.utcNow);
        GlobalRandom.Seed(1);
        GameConfig.isConfigured = true;
        errors.Clear();
    }

    /// <summary>Sends parcels that arrive after each start.</summary>
    private void SendParcels()
    {
        var account = Account.Find(server, player.userId)!;
        foreach (var goods in parcels)
            Parcels.Send(new Call(server, new Form(), account, ""), account, (JObject)JValue.FromJson(goods)!);
    }

    /// <summary>Creates a player of a high level.</summary>
    private static IEnumerator Begin()
    {
        yield return player.StartNewGame(CreatureFaction.Knights);
        var request = Remote.NewGame(CreatureFaction.Knights);
        yield return request;
        var token = request.result.String("token");
        yield return (IEnumerator)player.Login(request);
        player.cache.remoteToken = token;
        SaveManager.SaveCache(player);
        player.level = Level;
        player.AddXP(Tables.Levels[Level - 1].XP);
        player.gold = 10_000_000;
        player.AddDiamonds(100_000, "Mutations", "");
        SampleGame.Open(player);
        // The second player meets this army.
        var squad = player.GetPickedList().Select(unit => CreatureMetadata.Find(unit.name)).ToList();
        player.SetSquad(squad, Player.DefensePreset);
        player.SetSquad(squad, 0);
        foreach (var resource in Tables.ItemResources)
            player.AddItemResource(resource.Id, 500);
        yield return Remote.CreateClan("Mutants");
        player.Save(true);
        yield return SaveManager.Save(player, false);
        var config = Remote.GetConfig();
        yield return config;
        GameConfig.Load(config.result);
    }

    /// <summary>Starts the game, and taps until the city is open.</summary>
    private static void Open()
    {
        Startup.OpenFirstScene();
        var visitor = new TapPlayer();
        HeadlessHost.RunUntil(() =>
        {
            visitor.Step();
            return IsInCity();
        }, MaxFrames);
    }

    /// <summary>Starts a new game, and chooses a faction.</summary>
    private static void BeginAnew()
    {
        HeadlessHost.RunUntil(() => player.isLoaded, MaxFrames);
        Scenes.Load(NewGameScreen.SceneName);
        HeadlessHost.Run();
        var visitor = new TapPlayer();
        HeadlessHost.RunUntil(() =>
        {
            visitor.Step();
            return Scenes.current != NewGameScreen.SceneName;
        }, MaxFrames);
    }

    private static bool SignIn()
    {
        Finish(Continue());
        Scenes.Load("main");
        return WaitUntilFree();
    }

    private static IEnumerator Continue()
    {
        while (!player.isLoaded)
            yield return null;
        yield return (IEnumerator)player.Login(SaveManager.Load(), null);
    }

    /// <summary>Taps on random buttons of the topmost popup, preferably on those with a price.</summary>
    private void Tap()
    {
        var chance = new Random(taps);
        for (var i = 0; i < TapsInWindow; i++)
        {
            var window = EngineObject.FindObjectsOfType<Popup>().Where(open => open.isAppeared).MinBy(open => open.transform.position.Z);
            if (window == null)
                return;
            var buttons = window.GetComponentsInChildren<QvButtonBase>().FindAll(button => button is { IsEnabled: true, TriggerOnCancel: false });
            if (buttons.Exists(button => button is PriceButton) && chance.Next(3) > 0)
                buttons.RemoveAll(button => button is not PriceButton);
            if (window is PromptPopup question)
                Click(question.yesButton);
            else if (buttons.Count == 0)
                window.Close();
            else
                Tap(buttons[chance.Next(buttons.Count)]);
            HeadlessHost.RunSeconds(1);
        }
    }

    private void Tap(QvButtonBase button)
    {
        try
        {
            button.DoTap();
        }
        catch (Exception error)
        {
            errors.Add($"{error}");
        }
    }

    /// <summary>Simulates a real touch, because prompts check its position.</summary>
    private static void Click(QvButtonBase button)
    {
        var pixel = QvGraphicsCore.FindCameraFor(button.gameObject)!.WorldToScreen(button.transform.position);
        InputFeed.TouchDown(1, pixel);
        InputFeed.TouchUp(1, pixel);
    }

    private static bool WaitUntilFree()
    {
        var calm = 0;
        return HeadlessHost.RunUntil(() => (calm = IsFree() ? calm + 1 : 0) > CalmFrames, MaxFrames);
    }

    /// <summary>Whether the current screen is idle. Closes open popups meanwhile.</summary>
    private static bool IsFree()
    {
        if (Time.frameCount % 10 == 0
            && EngineObject.FindObjectsOfType<Popup>().Where(open => open.isAppeared).MinBy(open => open.transform.position.Z) is { } window)
        {
            // Some popups can only be closed by their button.
            window.GetComponentsInChildren<QvButtonBase>().Find(button => button is { IsEnabled: true, TriggerOnCancel: true })?.DoTap();
            window.Close();
        }
        return PopupBase.popupsCount == 0 && EngineObject.FindObjectOfType<Loader>() == null
            && (IsInCity() || Scenes.current is not ("main" or "loader" or "splash"));
    }

    /// <summary>The buttons of the buildings are the last that the city initializes.</summary>
    private static bool IsInCity() => CityScreen.current is { controlsLocked: false, adventuresButton.Tap: not null };

    /// <summary>Restarts the game, and checks that the player still has the same balances.</summary>
    private void CheckSave()
    {
        // Without a session there is no save yet.
        if (!player.hasContent || Remote.remoteSessionToken is null)
            return;
        Finish(SaveManager.Save(player, isLocalSave: true));
        var owned = Describe();
        var now = Clock.utcNow;
        World.Reset();
        Clock.Skip(now - Clock.utcNow);
        if (!HeadlessHost.RunUntil(() => player.isLoaded, MaxFrames))
            errors.Add("The game doesn't start again.");
        Finish(Continue());
        if (Describe() is var left && left != owned)
            errors.Add($"The player had {owned}; after the start {left}.");
    }

    private static string Describe() => $"level {player.level}, {player.xp} experience, {player.gold} gold, {player.diamonds} diamonds";

    private static void Finish(IWaitable call) => HeadlessHost.RunUntil(() => call.isDone, MaxFrames);

    private static void Finish(IEnumerator steps)
    {
        var routine = player.hostBehaviour.StartCoroutine(steps);
        HeadlessHost.RunUntil(() => routine.isDone, MaxFrames);
    }

    private (int Status, string? Type, byte[] Body) Answer(string path, string type, byte[] body)
    {
        if (wrongRequests > 0)
            requests.Try(path, type, body, heard!.ContainsKey(path.Trim('/')) ? 0 : wrongRequests);
        var reply = door.Answer(path, type, body);
        var action = path.Trim('/');
        if (heard is null && mutated?.Action != action)
            return reply;
        if (mutated?.Mutation == JsonMutation.BrokenBytes)
        {
            // The first byte of a multi-byte character, and a truncated end.
            reply.Body[^(reply.Body.Length / 3)] = 0xF0;
            reply.Body = reply.Body[..^(reply.Body.Length / 4)];
            return reply;
        }
        var document = JValue.FromJson(Encoding.UTF8.GetString(reply.Body));
        if (heard is not null)
            (heard.TryGetValue(action, out var known) ? known : heard[action] = new(StringComparer.Ordinal))
                .UnionWith(JsonMutation.FindPlaces(document));
        else if (mutated!.Value.Mutation.Apply(document))
            reply.Body = Encoding.UTF8.GetBytes(document!.ToJson());
        return reply;
    }
}
