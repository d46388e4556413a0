namespace Hexbanner.Workbench;

/// <summary>Tasks for which the player has to win battles with a special squad.</summary>
internal static class SquadTasks
{
    /// <summary>With fewer stacks he would lose.</summary>
    private const int MinStacks = 4;

    /// <summary>How full a stack has to be to count, compared with what he can lead.</summary>
    private const float MinFill = 0.5f;

    private static Player player => Player.current;

    /// <summary>An unfinished task for which he has the creatures.</summary>
    public static TasksBase? FindNext() => Enumerable.Range(0, Task.TaskMaxCount).Select(player.tasks.GetProgress)
        .FirstOrDefault(progress => progress is { isCompleted: false } && NeedsSquad(progress.task) && HasCreatures(progress.task))?.task;

    /// <summary>Whether he has too few creatures for a task.</summary>
    public static bool IsOutOfReach(TasksBase task) => NeedsSquad(task) && !HasCreatures(task);

    public static bool IsAllowed(TasksBase task, IReadOnlyList<CreatureMetadata> squad) =>
        squad.Count >= MinStacks && squad.All(creature => Suits(task, creature)) && task switch
        {
            TasksArmySize { armySize: var size } => squad.Count == size,
            TasksStars { countStar: var stars } => squad.Sum(creature => creature.level) <= stars,
            _ => true,
        };

    public static bool Suits(TasksBase task, CreatureMetadata creature) => task switch
    {
        TasksFaction { faction: var faction } => creature.faction == faction,
        TasksProfession { profession: var profession } => creature.profession == profession,
        _ => true,
    };

    private static bool NeedsSquad(TasksBase task) => task is TasksArmySize or TasksFaction or TasksProfession or TasksStars;

    private static bool HasCreatures(TasksBase task) => player.unitsAvailable.Count(unit => CreatureMetadata.Find(unit.name) is { } creature
        && Suits(task, creature) && unit.amount >= MinFill * creature.GetMaxCreatures(player.mainEquipPreset)) >= MinStacks;
}
