namespace Hexbanner;

public enum SimulationEnd { LeftWins, RightWins, Undecided }

/// <summary>
/// Runs a whole battle without rendering, as fast as possible. The same seed and armies always give the same battle. Only one
/// battle can exist at a time: the next one replaces the scene.
/// </summary>
public sealed class SimulatedBattle
{
    private const string SceneName = "simulation";
    private const string SeenSceneName = "simulation_seen";

    /// <summary>
    /// Seconds for each frame: long enough for every wait to end in the next frame.
    /// </summary>
    private const float Jump = 30;

    /// <summary>Far more frames than any battle needs; reaching the limit means that the battle hangs.</summary>
    private const int MaxFrames = 200_000;

    public const int MaxRounds = 100;

    private readonly float frameSeconds;

    /// <param name="seenFrame">
    /// Seconds per frame for a battle with all animations, to check that they don't affect the result.
    /// </param>
    public SimulatedBattle(
        int seed, BattleArmy left, BattleArmy right, BattleStateBase? mind = null, float? seenFrame = null)
    {
        frameSeconds = seenFrame ?? Jump;
        GlobalRandom.Seed(seed);
        // Otherwise the end of the battle would open the scene from which an earlier battle was started.
        (BattleScene.previousScene, BattleScene.nodeName, BattleScene.eventName) = (null, null, null);
        BattleConfiguration.Await(new ArmyBattleConfiguration(seed, left, right) { mind = mind });
        Scenes.Load(seenFrame is null ? SceneName : SeenSceneName);
        World.StepFrame(frameSeconds);
        // The first frame builds the arena, the second one starts the battle.
        World.StepFrame(frameSeconds);
        scene = BattleScene.current;
        scene.record = record;
    }

    [Scene(SceneName)]
    private static void BuildArena() => BattleArena.Build(Templates.Of(BattleArena.MakePlainScene));

    [Scene(SeenSceneName)]
    private static void BuildSeenArena() => BattleArenas.Open("meadow", []);

    public BattleScene scene { get; }

    public BattleRecord record { get; } = new();

    /// <summary>The state hash after the last decision.</summary>
    public ulong stateHash => record.entries.Count > 0 ? record.entries[^1].stateHash : 0;

    /// <summary>Runs the battle to its end, or until the maximum number of rounds.</summary>
    public SimulationEnd Run(int maxRounds = MaxRounds)
    {
        for (var frame = 0; !scene.isOver && scene.currentRound <= maxRounds; frame++)
        {
            if (frame == MaxFrames)
                throw new TimeoutException(DescribeHang());
            World.StepFrame(frameSeconds);
        }
        var winner = scene.CheckWinConditions();
        if (winner == null)
            return SimulationEnd.Undecided;
        return winner == scene.userPlayer ? SimulationEnd.LeftWins : SimulationEnd.RightWins;
    }

    private string DescribeHang()
    {
        var playing = EngineObject.FindObjectsOfType<AnimationBase>().Where(animation => !animation.isFinished);
        return $"The battle hangs in round {scene.currentRound}, in a turn of {scene.currentStack?.creature.name}. "
            + $"Still playing: {string.Join(", ", playing.Select(animation => animation.gameObject.path))}.";
    }
}
