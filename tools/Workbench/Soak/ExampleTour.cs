namespace Hexbanner.Workbench;

/// <summary>
/// Shows all examples, and battles with random creatures, spells and arenas, between the player's own battles. Afterwards the
/// player's state is restored.
/// </summary>
internal sealed class ExampleTour
{
    private const string Scene = "soak-detour";
    private const int ExampleSeconds = 12;
    private const int MaxFightSeconds = 20 * 60;

    private readonly InProcessServer world;
    private readonly Random chance;
    private readonly Queue<string> examples = [];
    private double end;
    private (string Save, string Log, string Session) own;

    public ExampleTour(InProcessServer world, int seed)
    {
        this.world = world;
        chance = new Random(seed);
        Scenes.Add(Scene, Begin);
        Scenes.loaded += Visit;
    }

    public bool isOn { get; private set; }

    /// <summary>Call it after every frame.</summary>
    public void Step()
    {
        if (!isOn || Time.unscaled < end)
            return;
        isOn = false;
        world.isReachable = true;
        Remote.SetRemoteSession(own.Session);
        Player.current.isOnline = true;
        Player.current.ReadJson(JValue.FromJson(own.Save).Object()!, out _);
        Player.current.LogRecover(own.Log);
        SaveManager.Save(Player.current, isLocalSave: true);
        Scenes.Load("main");
    }

    private void Visit(string scene)
    {
        if (!ProgressWatch.IsBetweenBattles(scene))
            return;
        if (isOn)
            end = Math.Min(end, Time.unscaled + ExampleSeconds);
        else if (Player.current is { hasContent: true, isOnline: true } && chance.Next(2) == 0)
            Scenes.Load(Scene);
    }

    private void Begin()
    {
        // An example may load this scene again.
        if (isOn)
        {
            end = 0;
            return;
        }
        // The lobby has ended the session meanwhile.
        if (Remote.remoteSessionToken is not { } session)
        {
            Scenes.Load("lobby");
            return;
        }
        own = (Player.current.WriteJson().ToJson(), Player.current.LogDump(out _), session);
        isOn = true;
        // Otherwise the examples would overwrite the player's save on the server.
        world.isReachable = false;
        // Otherwise the loading overlay would wait for a battle.
        EngineObject.DestroyImmediate(Loader.FinishLoading().gameObject);
        if (chance.Next(10) == 0)
            Localization.currentLocale = Localization.ResolveCode(chance.Next(2) == 0 ? "en" : "ru");
        if (chance.Next(4) == 0)
            Fight();
        else
            ShowExample();
    }

    private void ShowExample()
    {
        if (examples.Count == 0)
            foreach (var name in Examples.all.Keys.OrderBy(_ => chance.Next()))
                examples.Enqueue(name);
        end = Time.unscaled + ExampleSeconds;
        SoakCoverage.Report("examples", examples.Peek());
        Examples.all[examples.Dequeue()]();
    }

    private void Fight()
    {
        end = Time.unscaled + MaxFightSeconds;
        var draws = new BattleRandom(chance.Next());
        var level = chance.Next(1, Tables.Levels.Length);
        BattleArmy Draw() => BattleArmy.Draw(draws, 200 * level, level);
        BattleExamples.Play($"arena_{chance.Next(1, 9)}", chance.Next(), Draw(), Draw());
    }
}
