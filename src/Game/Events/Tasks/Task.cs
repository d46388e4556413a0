namespace Hexbanner;

/// <summary>The daily tasks: three slots that refill by themselves, and one free change every 23 hours.</summary>
public sealed partial class Task : IPlayerPlugin
{
    public const int TaskMaxCount = 3;
    public const int TaskTypesCount = 2;
    public const int MinLevel = 7;

    /// <summary>Seconds from one free change to the next.</summary>
    private const float UpdatePeriod = 82_800;

    /// <summary>In seconds. A paid change moves the timer back to here, so that the next free one is at least two hours away.</summary>
    private const float MaxTimeAfterChange = 75_600;

    /// <summary>The type of task that each slot holds.</summary>
    public static readonly int[] TaskTypes = [1, 0, 0];

    private readonly TasksProgress?[] _progress = new TasksProgress?[TaskMaxCount];
    private float _timeSinceUpdate;
    private float[] _timeSinceTask = new float[TaskMaxCount];
    private int _pendingStars;

    /// <summary>The free change is available.</summary>
    public bool isAvailableUpdate { get; private set; } = true;

    public readonly Event<Player> onAvailableUpdateTask = new();
    public readonly Event<Player> onChangeTasks = new();

    public string id => "task";

    public float secondsToChange => UpdatePeriod - _timeSinceUpdate;

    public static bool isActiveTask => Player.current.level >= MinLevel && Player.current.variables.Bool("initializeTask");

    public void Initialize(Player player) { }

    public TasksProgress? GetProgress(int index) => (uint)index < TaskMaxCount ? _progress[index] : null;

    /// <summary>Seconds until an empty slot refills; 0 for a filled one.</summary>
    public float GetSecondsToTask(int index) =>
        (uint)index < TaskMaxCount && _progress[index] is null ? Tables.TaskCooldown[index] - _timeSinceTask[index] : 0;

    public void Step(float dt)
    {
        if (!isActiveTask)
            return;
        if (!isAvailableUpdate && (_timeSinceUpdate += dt) >= UpdatePeriod)
        {
            _timeSinceUpdate = 0;
            isAvailableUpdate = true;
            onAvailableUpdateTask.Fire(Player.current);
        }
        var isChanged = false;
        for (var slot = 0; slot < TaskMaxCount; slot++)
        {
            if (_progress[slot] is not null || (_timeSinceTask[slot] += dt) < Tables.TaskCooldown[slot])
                continue;
            _timeSinceTask[slot] = 0;
            Put(slot, GetNewTaskProgress(TaskTypes[slot], alert: true));
            isChanged = true;
        }
        if (!isChanged)
            return;
        Player.current.Save(false);
        onChangeTasks.Fire(Player.current);
    }

    /// <summary>Fills the slots when the player first has tasks.</summary>
    public void InitializeTasks()
    {
        isAvailableUpdate = true;
        for (var slot = 0; slot < TaskMaxCount; slot++)
            if (_progress[slot] is null)
                Put(slot, GetNewTaskProgress(TaskTypes[slot], alert: true));
    }

    /// <summary>Fills the slot at once; false when there is no other task for it.</summary>
    public bool GetTask(int index)
    {
        if (!Replace(index))
            return false;
        _timeSinceTask[index] = 0;
        onChangeTasks.Fire(Player.current);
        return true;
    }

    /// <summary>Replaces the slot's task by another one; false when there is none.</summary>
    public bool ChangeTask(int index)
    {
        if (!Replace(index))
            return false;
        isAvailableUpdate = false;
        _timeSinceUpdate = Math.Min(MaxTimeAfterChange, _timeSinceUpdate);
        onAvailableUpdateTask.Fire(Player.current);
        onChangeTasks.Fire(Player.current);
        return true;
    }

    /// <summary>Empties the slot after its reward was taken.</summary>
    public void DeleteTask(int index)
    {
        if ((uint)index >= TaskMaxCount)
            return;
        Put(index, null);
        onChangeTasks.Fire(Player.current);
    }

    public void AddStars(int stars)
    {
        if (stars <= 0)
            return;
        _pendingStars += stars;
        Player.current.starsEarned += stars;
    }

    /// <summary>The stars for the next save; they are handed out once.</summary>
    public int GetPendingStars()
    {
        var stars = _pendingStars;
        _pendingStars = 0;
        return stars;
    }

    private bool Replace(int index)
    {
        if ((uint)index >= TaskMaxCount || GetNewTaskProgress(TaskTypes[index], alert: false) is not { } next)
            return false;
        Put(index, next);
        return true;
    }

    private void Put(int slot, TasksProgress? next)
    {
        _progress[slot]?.Deactivate(Player.current);
        _progress[slot] = next;
        next?.Initialize(Player.current);
    }

    private TasksProgress? GetNewTaskProgress(int taskType, bool alert)
    {
        if (TasksBase.GetRandomTasks(DifferentTask, taskType) is not { } task)
            return null;
        Player.current.newTaskAlert = alert;
        return task.CreateProgress();
    }

    private bool DifferentTask(TasksBase task) => !Array.Exists(_progress, taken => taken?.task.family == task.family);
}
