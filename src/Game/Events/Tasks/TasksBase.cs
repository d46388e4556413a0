namespace Hexbanner;

public enum TasksCostCurrency { Gold, Diamonds }

/// <summary>The definition of a daily task: when it is offered, how likely, and what it pays. Its name is its id.</summary>
public abstract class TasksBase : Component
{
    private const string Folder = "Tasks";
    private const int RandomStream = 5;

    private static TasksBase[]? _palette;

    /// <summary>The share in the draw among the tasks of the same slot type.</summary>
    public int weight;

    /// <summary>The grade: stars in the window, and stars that the reward adds.</summary>
    public int level;

    public TasksCostCurrency rewardCurrency;
    public int reward;

    /// <summary>Once rewarded, it isn't offered again.</summary>
    public bool singleUse;

    /// <summary>The type of the slots for which it is drawn; see <see cref="Task.TaskTypes"/>.</summary>
    public int type;

    public string className => name;

    /// <summary>The same for all versions of a task: "Charms1" and "Charms2" differ only in the levels for which they are meant.</summary>
    public string family => className.TrimEnd('1', '2', '3');

    public abstract TasksProgress CreateProgress();

    /// <summary>Whether the task may be offered now.</summary>
    public virtual bool Condition() =>
        Player.current.level >= Task.MinLevel && !(singleUse && Player.current.variables.Bool(className));

    public static TasksBase[] EnsurePalette()
    {
        if (_palette is not null)
            return _palette;
        World.onReset += () => _palette = null;
        return _palette = [.. Resources.LoadAll<TasksBase>(Folder)];
    }

    [TextKeys]
    private static IEnumerable<string> TextKeys() => EnsurePalette().Select(task => $"Tasks.{task.className}.Description");

    public static TasksBase? Find(string? name) =>
        string.IsNullOrEmpty(name) ? null : Array.Find(EnsurePalette(), task => task.className == name);

    /// <summary>Draws a task for a type of slot by the weights; null when none is eligible.</summary>
    public static TasksBase? GetRandomTasks(Predicate<TasksBase> filter, int slotType)
    {
        TasksBase[] eligible = [.. EnsurePalette().Where(task => task.type == slotType && task.Condition() && filter(task))];
        var drawn = Utilities.PickByWeight(
            eligible.Select(task => task.weight), (min, max) => Player.current.GetRandomValue(RandomStream, min, max));
        return drawn >= 0 ? eligible[drawn] : null;
    }

    public void GetReward()
    {
        var player = Player.current;
        if (singleUse)
            player.variables[className] = true;
        var log = new JObject { ["id"] = className };
        if (rewardCurrency == TasksCostCurrency.Diamonds)
        {
            player.AddDiamonds(reward, "Task", className);
            log["diamonds"] = reward;
        }
        else
        {
            player.AddGold(reward);
            log["gold"] = reward;
        }
        var clan = player.cache.clans;
        if (player.cache.vars.battlepassAvailable || (clan.id != 0 && clan.role != ClanRole.Candidate))
            player.tasks.AddStars(level);
        player.LogAction("task", log);
    }

    /// <summary>The sprite of the currency that it pays.</summary>
    public string GetIconCost() => rewardCurrency == TasksCostCurrency.Diamonds ? "diamond" : "gold";
}

public abstract class TasksLevelCondition : TasksBase
{
    public int minLevel;

    /// <summary>-1 for no upper bound.</summary>
    public int maxLevel = -1;

    public override bool Condition() =>
        base.Condition() && Player.current.level >= minLevel && (maxLevel == -1 || Player.current.level <= maxLevel);
}

/// <summary>For players whose rating in duels lies between two values, both included.</summary>
public abstract class TasksRatingCondition : TasksLevelCondition
{
    public int minRating;
    public int maxRating = int.MaxValue;

    public override bool Condition() =>
        base.Condition() && Player.current.cache.rating is var rating && rating >= minRating && rating <= maxRating;
}
