/*
 * Draws one task slot and keeps what TaskPopup needs when its button is tapped: the progress, the
 * index and the price. Add builds the groups for all states at once, and Configure, called on each
 * refresh, switches between them by opacity and passes on to ShowEmpty or ShowTask. Both end in
 * ShowButton, which leaves either the free or the priced button visible. The tap handlers are set
 * by TaskPopup.
 */
namespace Hexbanner;

/// <summary>The card of one task slot: what to do, what it pays, and the button that takes, changes or buys it.</summary>
public sealed class TaskPopupSlot : Component
{
    public const float Width = 290;
    private const float Height = 440;
    private const int MaxStars = 3;
    private const int SecondsInMinute = 60;

    public QvSprite[] stars = [];
    public ThingTile reward;
    public QvSprite completeIcon;
    public QvTextMesh description;

    /// <summary>Tells when the next task comes, since the wait only begins with the reward of this one.</summary>
    public QvTextMesh nextTask;
    public TextButton applyButton;
    public PriceButton payButton;
    public Countdown countdown;
    public QvOpacityController taskNode;
    public QvOpacityController waitNode;
    public QvOpacityController applyNode;
    public QvOpacityController payNode;

    /// <summary>Null while the slot is empty.</summary>
    public TasksProgress? progress { get; private set; }

    /// <summary>
    /// The slot's index in Task, as last given to Configure.
    /// </summary>
    public int numTask { get; private set; }

    /// <summary>Diamonds for filling the empty slot at once, as of when the popup was opened or refreshed.</summary>
    public int taskDiamondCost { get; private set; }

    private static Player player => Player.current;

    internal static TaskPopupSlot Add(Transform parent) => Kit.Cell(parent, Width, Height).gameObject.AddComponent<TaskPopupSlot>(it =>
    {
        var at = it.transform;
        Kit.Inset(at, 0, 0, Width, Height, night: true);
        it.taskNode = Kit.Node(Kit.Group(at, "task"));
        var task = it.taskNode.transform;
        // Centred on the card: the three stars stand at x = -38, 0 and 38.
        it.stars = [.. Enumerable.Range(0, MaxStars).Select(i => Kit.Sprite(task, "star_full", (i - 1) * 38, 176, 34))];
        it.reward = Kit.Tile(task, 120).At(0, 84);
        it.completeIcon = Kit.Sprite(task, "tick", -62, 134, 60);
        var texts = Kit.Column(task, gap: 8).At(0, -54);
        it.description = Kit.Text(texts, "", TextLook.Night, 22, Width - 36);
        it.nextTask = Kit.Text(texts, "", TextLook.Night, 18, Width - 16);
        // The waiting group lies over the task group, so only one of them may be visible;
        // Configure sees to that.
        it.waitNode = Kit.Node(Kit.Group(at, "wait"));
        var wait = it.waitNode.transform;
        Kit.Sprite(wait, "clock", 0, 84, 110);
        Kit.Label(wait, Localization.GetMessage("TaskPopup.TimerNewTask"), 0, -18, TextLook.Night, 22, wrapWidth: Width - 36);
        it.countdown = Kit.Countdown(wait, TextLook.NightTitle, 26).At(0, -84);
        it.applyNode = Kit.Node(Kit.Group(at, "apply", 0, -160));
        it.applyButton = Kit.Button(it.applyNode.transform, "TaskPopup.Change", ButtonLook.Go).At(0, 0);
        it.payNode = Kit.Node(Kit.Group(at, "pay", 0, -160));
        it.payButton = Kit.PriceButton(it.payNode.transform, "TaskPopup.Change", ButtonLook.Info).At(0, 0);
    });

    public void Configure(TasksProgress? progress, int numTask)
    {
        this.progress = progress;
        this.numTask = numTask;
        var wait = player.tasks.GetSecondsToTask(numTask);
        // Rounded up to whole diamonds: 630 seconds at 0.1 a minute are 10.5 minutes and 1.05
        // diamonds, so 2 are asked. The rate has a lower limit: with a least price of 5 and a
        // cooldown of 3,600 seconds it is 5 * 60 / 3600, about 0.083 a minute, or 5 for the whole
        // wait. A filled slot has no wait and gives 0.
        taskDiamondCost = (int)Math.Ceiling(wait / SecondsInMinute * GetPricePerMinute(numTask));
        taskNode.opacity = progress is null ? 0 : 1;
        waitNode.opacity = progress is null ? 1 : 0;
        // Reads the property, not the parameter of the same name, so the hint follows the card's
        // current state; a filled slot has none.
        payButton.Explain(() => this.progress is null ? new Hint(payButton.text, Localization.GetMessage("TaskPopup.NewTaskText")) : null);
        if (progress is null)
            ShowEmpty();
        else
            ShowTask(progress);
    }

    /// <summary>In diamonds. The whole wait has a minimum price, so that nobody earns diamonds by skipping it.</summary>
    private static float GetPricePerMinute(int numTask) => Math.Max(
        player.cache.vars.taskDiamondCostTimeFactor,
        player.cache.vars.taskDiamondCostLeast * SecondsInMinute / (float)Tables.TaskCooldown[numTask]);

    private void ShowEmpty()
    {
        // Asks Task for the time anew, while the price stays as computed in Configure. When the
        // slot refills, the time becomes 0 and onChangeTasks makes the popup configure this card
        // again.
        countdown.Follow(() => player.tasks.GetSecondsToTask(numTask));
        ShowButton(isFree: false, "TaskPopup.NewTask", taskDiamondCost);
    }

    private void ShowTask(TasksProgress progress)
    {
        // A task of level 2 fills the stars 0 and 1 and leaves star 2 empty.
        for (var i = 0; i < stars.Length; i++)
            stars[i].Play(i < progress.level ? "star_full" : "star_empty");
        // The currency comes from the progress, the amount from the definition; whatever isn't
        // diamonds is shown as gold.
        reward.Show(new GameCost(
            progress.GetCurrency() == TasksCostCurrency.Diamonds ? GameCurrency.Diamonds : GameCurrency.Gold, progress.task.reward));
        description.text = progress.GetDescription();
        completeIcon.opacity = progress.isCompleted ? 1 : 0;
        // The full cooldown, since the slot's timer only runs while the slot is empty.
        nextTask.text = progress.isCompleted
            ? Localization.GetMessageFormat("TaskPopup.NextAfterReward", Utilities.MakeTime((long)Tables.TaskCooldown[numTask]))
            : "";
        // Completion goes first, so a finished task offers its reward whether or not a free change
        // is available.
        if (progress.isCompleted)
            ShowButton(isFree: true, "TaskPopup.TakeReward", 0);
        else
            ShowButton(
                player.tasks.isAvailableUpdate, player.tasks.isAvailableUpdate ? "TaskPopup.ChangeFree" : "TaskPopup.Change",
                TaskPopup.ChangeCost);
    }

    private void ShowButton(bool isFree, string key, int diamonds)
    {
        // Both buttons stand in the same place, so exactly one is shown. Both still get the text,
        // and the hidden price button may be given a cost that nobody sees.
        applyNode.opacity = isFree ? 1 : 0;
        payNode.opacity = isFree ? 0 : 1;
        applyButton.text = payButton.text = Localization.GetMessage(key);
        payButton.Set(new GameCost(GameCurrency.Diamonds, diamonds));
    }
}
