/*
 * Each task definition here creates a Progress that subscribes to its battle mode's static event
 * in Initialize and unsubscribes in Deactivate, so the two calls must be paired. The event handler
 * turns a battle's result into an amount for the inherited Add, which ignores zero, so a lost
 * battle neither adds to the count nor resets it. The goal is handed to the base class when the
 * Progress is created, so a later change of target doesn't reach it.
 */
namespace Hexbanner;

// Tasks that count the battles of one mode.

public sealed class TasksKillingUnitSurvival : TasksLevelCondition
{
    public int target;

    public override TasksProgress CreateProgress() => new Progress(this);

    private sealed class Progress(TasksKillingUnitSurvival definition) : TasksCountProgress(definition.target)
    {
        public override TasksBase task => definition;

        /// <summary>
        /// Add itself is the listener, so the number that the event reports is added, rather than
        /// one per battle.
        /// </summary>
        public override void Initialize(Player player) =>
            DungeonSurvivalBattleConfiguration.onReportBattleFinish.AddListener(Add);

        public override void Deactivate(Player player) =>
            DungeonSurvivalBattleConfiguration.onReportBattleFinish.RemoveListener(Add);
    }
}

public sealed class TasksWinChallengeHero : TasksLevelCondition
{
    public int target;

    public override TasksProgress CreateProgress() => new Progress(this);

    private sealed class Progress(TasksWinChallengeHero definition) : TasksCountProgress(definition.target)
    {
        public override TasksBase task => definition;

        public override void Initialize(Player player) => ChallengeHeroEvent.onReportBattleFinish.AddListener(OnFinish);

        public override void Deactivate(Player player) => ChallengeHeroEvent.onReportBattleFinish.RemoveListener(OnFinish);

        private void OnFinish(bool win) => Add(win ? 1 : 0);
    }
}

/// <summary>Offered while the hero is on his way from one node of the campaign map to another.</summary>
public sealed class TasksWinCampaignBattle : TasksBase
{
    public string startNode = "";
    public string endNode = "";
    public int target;

    /// <summary>
    /// With a won start node and an open end node the task is offered; once the end node's battle
    /// is done as well, it isn't any more.
    /// </summary>
    public override bool Condition() => base.Condition() && IsDone(startNode) && !IsDone(endNode);

    /// <summary>
    /// A node without a "Battle" object counts as not done: as the start node it prevents the
    /// offer, as the end node it doesn't.
    /// </summary>
    private static bool IsDone(string node) =>
        Player.current.worldMapData.Object("nodes").Object(node).Object("events").Object("Battle") is { } battle
        && !battle.Bool("enabled");

    public override TasksProgress CreateProgress() => new Progress(this);

    private sealed class Progress(TasksWinCampaignBattle definition) : TasksCountProgress(definition.target)
    {
        public override TasksBase task => definition;

        /// <summary>
        /// The event only carries the result, so the nodes play no part in counting. They only
        /// matter for Condition.
        /// </summary>
        public override void Initialize(Player player) => BattleEvent.onReportBattleFinish.AddListener(OnFinish);

        public override void Deactivate(Player player) => BattleEvent.onReportBattleFinish.RemoveListener(OnFinish);

        private void OnFinish(bool win) => Add(win ? 1 : 0);
    }
}

public sealed class TasksWinDuels : TasksRatingCondition
{
    public int target;

    public override TasksProgress CreateProgress() => new Progress(this);

    private sealed class Progress(TasksWinDuels definition) : TasksCountProgress(definition.target)
    {
        public override TasksBase task => definition;

        public override void Initialize(Player player) => DuelBattleConfiguration.onReportDuelFinish.AddListener(OnFinish);

        public override void Deactivate(Player player) => DuelBattleConfiguration.onReportDuelFinish.RemoveListener(OnFinish);

        /// <summary>
        /// The scene is tested for null before its flag is read. A win without a scene, or in one
        /// that disables tasks, adds 0.
        /// </summary>
        private void OnFinish(BattleScene scene, bool win) => Add(win && scene != null && !scene.disableTasks ? 1 : 0);
    }
}
