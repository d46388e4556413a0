/*
 * Progress comes in two kinds: a count that subclasses feed through Add, and a state that is
 * checked when the player's remote status changes or when somebody asks. Reward, level and id come
 * from the task definition, so the JSON methods of both kinds store only the count or the
 * completion flag. ReadJson replaces the current progress instead of adding to it.
 */
namespace Hexbanner;

/// <summary>The progress of the task in one slot. It listens to a game event for as long as the slot holds it.</summary>
public abstract class TasksProgress
{
    public const string ColorCurrentProgress = "#ffea00";

    public abstract TasksBase task { get; }

    public abstract bool isCompleted { get; }

    public abstract void ReadJson(JObject? data);

    public abstract void WriteJson(JObject data);

    public abstract string GetDescription();

    /// <summary>Starts listening.</summary>
    public abstract void Initialize(Player player);

    /// <summary>Stops listening.</summary>
    public abstract void Deactivate(Player player);

    /// <summary>
    /// Forms the localization key of the description, so each id needs its own text.
    /// </summary>
    public string id => task.className;

    public int level => task.level;

    public string GetIconReward() => task.GetIconCost();

    public void SetValueReward(QvTextMesh label) => label.text = Tables.FormatAmount(task.reward);

    public void GetReward() => task.GetReward();

    public TasksCostCurrency GetCurrency() => task.rewardCurrency;

    /// <summary>
    /// Each currency other than diamonds is labelled as gold.
    /// </summary>
    public string DescriptionReward() => Tables.FormatAmount(task.reward) + " " + Localization.GetMessage(
        GetCurrency() == TasksCostCurrency.Diamonds ? "Common.DiamondGenitivePluralCap" : "Common.GoldGenitiveCapitalized");
}

/// <summary>Counts up to a goal.</summary>
public abstract class TasksCountProgress(int goal) : TasksProgress
{
    /// <summary>
    /// Stays between 0 and the goal, both when counting and when loading.
    /// </summary>
    private int _count;

    public override bool isCompleted => _count >= goal;

    protected void Add(int amount)
    {
        // The sum is made in long so that a huge amount can't overflow: 5 plus int.MaxValue with a
        // goal of 10 gives 10, not a negative count.
        if (amount > 0)
            _count = (int)Math.Min(goal, (long)_count + amount);
    }

    /// <summary>
    /// A stored 12 becomes 10 if the goal is now 10, which also completes the task. Clamp throws
    /// for a negative goal.
    /// </summary>
    public override void ReadJson(JObject? data) => _count = Math.Clamp(data.Int("count"), 0, goal);

    public override void WriteJson(JObject data) => data["count"] = _count;

    public override string GetDescription() => Localization.GetMessageFormat(
        $"Tasks.{id}.Description", $"<color={ColorCurrentProgress}>{_count}</color>/{goal}");
}

/// <summary>Is completed once the account's status fulfils a condition, and stays so when the status changes back.</summary>
public abstract class TasksStateProgress : TasksProgress
{
    /// <summary>
    /// Once true, only ReadJson can make it false again.
    /// </summary>
    private bool _isCompleted;

    protected abstract bool isReached { get; }

    /// <summary>
    /// Reading this may complete the task and save the player, so it isn't a plain getter. It also
    /// notices a condition that was fulfilled before the listener was added.
    /// </summary>
    public override bool isCompleted => CompleteIfReached();

    public override void ReadJson(JObject? data) => _isCompleted = data.Bool("isCompleted");

    public override void WriteJson(JObject data) => data["isCompleted"] = _isCompleted;

    public override string GetDescription() => Localization.GetMessage($"Tasks.{id}.Description");

    public override void Initialize(Player player) => player.onRemoteStatusChanged.AddListener(OnRemoteStatusChanged);

    public override void Deactivate(Player player) => player.onRemoteStatusChanged.RemoveListener(OnRemoteStatusChanged);

    private void OnRemoteStatusChanged(Player player) => CompleteIfReached();

    private bool CompleteIfReached()
    {
        if (!_isCompleted && isReached)
        {
            // Set before saving, so that WriteJson stores the new state and a query during the
            // save doesn't start another one.
            _isCompleted = true;
            Player.current.Save(false);
        }
        return _isCompleted;
    }
}
