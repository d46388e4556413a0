namespace Hexbanner.Workbench;

/// <summary>
/// Measures the difficulty of the campaign: remembers with which squad, items and mana the player reached each battle, and lets the
/// AI play it from there many times.
/// </summary>
internal sealed class Rehearsals
{
    /// <summary>Seconds for each frame: long enough for every wait to end in the next frame.</summary>
    private const float Jump = 30;

    private const int MaxRounds = 100;

    private const string SceneName = "rehearsal";

    private sealed record Arrival(string Node, int Level, string Save, CampaignBattleConfiguration Battle);

    /// <summary>A copy of a campaign battle without tutorials, rewards and other effects on the campaign.</summary>
    private sealed class Rehearsal(Arrival arrival) : BattleConfiguration
    {
        public override string? category => null;

        public override string? FillAutoBattleLog(JObject log) => null;

        public override bool GetEnemySlot(int index, out BattleSlotConfiguration slot, out int outerMorale) =>
            arrival.Battle.GetEnemySlot(index, out slot, out outerMorale);

        public override void AwakeBattleScene(BattleScene scene) => scene.showEncountered = false;

        public override BattlePlayerBase? CreateBattlePlayer(PlayerLocation location, GameObject host) => location == PlayerLocation.Left
            ? host.AddComponent<Understudy>(made => made.side = PlayerSide.Player)
            : arrival.Battle.CreateBattlePlayer(location, host);
    }

    /// <summary>The player's side, led by the AI from the beginning.</summary>
    private sealed class Understudy : BattlePlayer
    {
        public override BattleStateBase GetDecisionState(BattleScene scene, CreatureStack stack, bool requireAi) => AILogicState.instance;

        public override void LocalSave() { }
    }

    private readonly List<Arrival> arrivals = [];

    private static void BuildArena() =>
        BattleArenas.AddObstacles(BattleArena.Build(Templates.Of(BattleArena.MakePlainScene)).gameObject, ["rock1"]);

    /// <summary>Call this after every frame.</summary>
    public void Step()
    {
        if (BattleScene.current is { isOver: false, configuration: CampaignBattleConfiguration { nodeName: { Length: > 0 } node } battle }
            && !arrivals.Exists(known => known.Node == node))
            arrivals.Add(new(node, Player.current.level, Player.current.WriteJson().ToJson(), battle));
    }

    /// <summary>Plays each battle so many times, and prints how many of a hundred the player wins.</summary>
    public void Print(int battles)
    {
        // The creatures of the next world have no animations.
        World.Reset();
        Scenes.Add(SceneName, BuildArena);
        Console.WriteLine("node     level  won of 100  rounds");
        foreach (var arrival in arrivals)
        {
            var (wins, rounds) = (0, 0);
            for (var seed = 1; seed <= battles; seed++)
            {
                wins += Play(arrival, seed) ? 1 : 0;
                rounds += BattleScene.current.currentRound;
            }
            Console.WriteLine($"{arrival.Node,-8} {arrival.Level,5} {100 * wins / battles,11} {(double)rounds / battles,7:0.0}");
        }
    }

    private static bool Play(Arrival arrival, int seed)
    {
        Player.current.ReadJson(JValue.FromJson(arrival.Save).Object()!, out _);
        GlobalRandom.Seed(seed);
        BattleConfiguration.Await(new Rehearsal(arrival));
        Scenes.Load(SceneName);
        // The first frame builds the arena, the second one starts the battle.
        World.StepFrame(Jump);
        World.StepFrame(Jump);
        var scene = BattleScene.current;
        while (!scene.isOver && scene.currentRound <= MaxRounds)
            World.StepFrame(Jump);
        return scene.CheckWinConditions() == scene.userPlayer;
    }
}
