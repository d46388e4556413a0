namespace Hexbanner;

public enum SimulationEnd { LeftWins, RightWins, Undecided }

/// <summary>
/// A whole battle without a picture, as fast as the processor allows. The same seed and armies give the same
/// battle every time. Each battle has the world to itself: the next one takes its place.
/// </summary>
public sealed class SimulatedBattle
{
    private const string SceneName = "simulation";
    private const string SeenSceneName = "simulation_seen";

    /// <summary>
    /// Every wait is over in the next frame: the clock jumps from one thing that happens to the next.
    /// </summary>
    private const float Jump = 30;

    /// <summary>Far more than any battle needs: who gets there waits for something that never comes.</summary>
    private const int MaxFrames = 200_000;

    public const int MaxRounds = 100;

    private readonly float frameSeconds;

    /// <param name="seenFrame">
    /// Plays with all pictures, in frames of this length, to see that nothing depends on them.
    /// </param>
    public SimulatedBattle(
        int seed, BattleArmy left, BattleArmy right, BattleStateBase? mind = null, float? seenFrame = null)
    {
        frameSeconds = seenFrame ?? Jump;
        GlobalRandom.Seed(seed);
        // It came from nowhere, so its end must not open the scene from which an earlier battle came.
        (BattleScene.previousScene, BattleScene.nodeName, BattleScene.eventName) = (null, null, null);
        BattleConfiguration.Await(new ArmyBattleConfiguration(seed, left, right) { mind = mind });
        Scenes.Load(seenFrame is null ? SceneName : SeenSceneName);
        World.StepFrame(frameSeconds);
        // The arena stands; now the battle begins.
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

    /// <summary>The state at the end.</summary>
    public ulong stateHash => record.entries.Count > 0 ? record.entries[^1].stateHash : 0;

    /// <summary>Plays the battle to its end, or until it has taken too many rounds.</summary>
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
