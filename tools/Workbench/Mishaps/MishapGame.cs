using System.Collections;

namespace Hexbanner.Workbench;

/// <summary>The game of a device, which runs in a copy of the assemblies of its own. See <see cref="Device"/>.</summary>
internal static class MishapGame
{
    // Nothing else of a beginner gives or takes these.
    private const string Played = "archer_stone", Paid = "arena_sphere", Bought = "mage_stone", Sent = "warrior_stone";

    private const string Person = "mishapPerson", Deeds = "mishapDeeds";
    private const int Level = 5, Spheres = 1000, Places = 1500, Gold = 10, Experience = 20, MaxAttempts = 9, LostRequests = 4;

    private static readonly string[] actions =
    [
        "save", "continueGame", "authenticate", "authenticateEmail", "registerEmail", "newGame", "reserveExchangeOperation", "getParcels",
    ];

    private static MishapHand hand = new();

    private static Player player => Player.current;

    /// <summary>The disk of the device is empty.</summary>
    public static void Reset(string folder, string settings)
    {
        Kill();
        LiveGame.network.Repair();
        App.saveFolder = folder;
        GameServerConfig.Use((JObject)JValue.FromJson(settings)!);
    }

    public static void Start(DateTime now)
    {
        Kill();
        Clock.Skip(now - Clock.utcNow);
        GlobalRandom.Seed(1);
        hand = new MishapHand();
        Startup.OpenFirstScene();
    }

    /// <summary>Somebody sits down at the device, or leaves it as it is.</summary>
    public static void Attend(string person, bool hasAccount) =>
        (hand.isThere, hand.person, hand.hasAccount) = (person != "", person, hasAccount);

    /// <summary>Only the files are left.</summary>
    public static void Kill()
    {
        World.Reset();
        LiveGame.network.Clear();
    }

    public static void Close() => AppLifecycle.Shutdown();

    /// <summary>The player minimizes the window and comes back, which also lets the game ask for parcels.</summary>
    public static void Pause()
    {
        AppLifecycle.Pause(true);
        AppLifecycle.Pause(false);
    }

    public static void Step(int frames, float seconds)
    {
        for (var i = 0; i < frames; i++)
        {
            hand.Step();
            World.StepFrame(seconds);
        }
    }

    public static DateTime GetTime() => Clock.utcNow;

    public static void SetTime(DateTime now) => Clock.Skip(now - Clock.utcNow);

    /// <summary>The connection breaks: of each action that matters, the next requests are lost.</summary>
    /// <param name="isReceived">The server still handles the first one.</param>
    public static void Disturb(bool isReceived)
    {
        foreach (var action in actions)
        {
            LiveGame.network.Next(action, isReceived ? NetworkError.LoseReply : NetworkError.LoseRequest);
            for (var lost = 1; lost < LostRequests; lost++)
                LiveGame.network.Next(action, NetworkError.LoseRequest);
        }
    }

    /// <summary>Kills the game after the server has received the save that is due, before the game hears of it.</summary>
    public static void KillWhileSending()
    {
        var isSaved = false;
        LiveGame.network.whenAnswered = action => isSaved |= action == "save";
        HeadlessHost.RunUntil(() => isSaved, Time.StepsPerSecond);
        LiveGame.network.whenAnswered = null;
        Kill();
    }

    /// <summary>Who plays and can act now; empty if nobody can.</summary>
    public static string GetPerson() =>
        MetagameScreen.current is { isIdleEffective: true } && !Loader.isLeaving && EngineObject.FindObjectOfType<Loader>() == null && player.isOnline
            ? player.variables.String(Person) ?? "" : "";

    public static bool IsGuest() => player.cache.registerType == RegisterProvider.Guest;

    /// <summary>Whether this device shows the title screen to somebody without a game.</summary>
    public static bool IsWaitingForGame() => LobbyScreen.current is { panel1.opacity: > 0 } && EngineObject.FindObjectOfType<Loader>() == null;

    public static void Begin(string person)
    {
        hand.person = person;
        player.hostBehaviour.StartCoroutine(BeginGame(person));
    }

    private static IEnumerator BeginGame(string person)
    {
        yield return player.StartNewGame(CreatureFaction.Knights);
        Prepare(person);
        RemoteRequestAuth request;
        var attempts = 0;
        do
            yield return request = Remote.NewGame(CreatureFaction.Knights);
        while (request.status != RemoteRequestStatus.OK && ++attempts < MaxAttempts);
        if (request.status != RemoteRequestStatus.OK)
            yield break;
        yield return player.Login(request);
        player.cache.remoteToken = request.result.String("token");
        SaveManager.SaveCache(player);
        Loader.LoadLevel("main");
    }

    /// <summary>Skips the tutorials and some weeks, so that the save is as long as that of a usual player.</summary>
    private static void Prepare(string person)
    {
        player.level = Level;
        player.AddXP(Tables.Levels[Level - 1].XP - player.xp);
        player.RefreshFactions();
        foreach (var flag in CityScreen.stepFlags)
            player.variables[flag] = true;
        for (var place = 0; place < Places; place++)
            player.variables[$"mishapPlace{place}"] = true;
        player.variables[Person] = person;
        player.variables[Deeds] = new JArray();
        player.AddItemResource(Paid, Spheres);
    }

    /// <summary>Notes the number of a deed in the save, together with what it has brought.</summary>
    private static void Note(int deed)
    {
        ((JArray)player.variables[Deeds]!).Add(deed);
        player.AddItemResource(Played, 1);
    }

    /// <summary>As after a battle.</summary>
    public static void Play(int deed)
    {
        Note(deed);
        player.AddGold(Gold);
        player.AddXP(Experience);
        player.AddUnits(CreatureMetadata.Find(player.GetPickedList()[0].name), 1);
        player.LogAction("mishaps", null);
        player.Save(true);
    }

    /// <summary>A small change, which the server gets with the next important one.</summary>
    public static void Arrange(int deed)
    {
        Note(deed);
        var squad = player._unitsPicked[0];
        (squad[0], squad[1], squad[2]) = (squad[1], squad[2], squad[0]);
        player.Save(false);
    }

    public static void Buy() => ExchangeOrder.Place(new ChestOperation(
        ExchangeOperation.GetTimestamp(), ChestType.Free, new(GameCurrency.Spheres, 1), 0, -1, [new ChestResultResources(Bought, 1)]));

    public static void Register()
    {
        LobbyScreen.sOfferRegistration = true;
        Loader.LoadLevel("lobby");
    }

    public static void SignOut(string person)
    {
        Attend(person, hasAccount: false);
        LobbyScreen.sOfferSignOut = true;
        Loader.LoadLevel("lobby");
    }

    /// <summary>The messages since the last call: their keys, or their texts.</summary>
    public static string[] TakeMessages()
    {
        string[] taken = [.. hand.read.Distinct()];
        hand.read.Clear();
        return taken;
    }

    public static string GetSession() => Remote.remoteSessionToken ?? "";

    public static int[] GetDeeds() => ReadDeeds(player.variables);

    public static string Describe() =>
        $"\"{Scenes.current}\" with {string.Join(", ", EngineObject.FindObjectsOfType<Popup>().Select(open => open.GetType().Name))}";

    /// <summary>The goods that are missing or there twice.</summary>
    /// <param name="parcels">The numbers of all parcels with goods that were sent.</param>
    public static string[] FindWrongGoods(int[] parcels)
    {
        var faults = new List<string>();
        Compare("deeds", GetDeeds().Length, player.GetItemResource(Played));
        Compare("parcels", player._parcelsConsumed.Intersect(parcels).Count(), player.GetItemResource(Sent));
        Compare("payments", Spheres - player.GetItemResource(Paid), player.GetItemResource(Bought) + player._exchangeOperations.Count);
        Compare("gold", player._allEarnedGold - player._allSpendGold, player.gold);
        return [.. faults];

        void Compare(string what, int number, int goods)
        {
            if (number != goods)
                faults.Add($"{number} {what} have brought {goods}");
        }
    }

    public static JObject MakeParcel() => new() { ["type"] = (int)ParcelItemType.ItemResources, ["itemId"] = Sent, ["amount"] = 1, ["source"] = "gift" };

    public static int[] ReadDeeds(JObject? variables) => [.. (variables.Array(Deeds) ?? []).Select(deed => deed.Int())];

    public static string? ReadPerson(JObject? variables) => variables.String(Person);
}
