/*
 * Shows the task slots as cards and carries out what the player picks on them. OnConfigure wires
 * the buttons and listens to the two events of Task, so that each change there leads to Refresh,
 * which hands every card its progress and index again. A tap goes through OnApplyButtonTap, which
 * chooses by the slot's state between buying a task, taking a reward and changing the task for
 * free or for diamonds. Questions and requests leave time for the state to change, so the methods
 * that run after them check it again before they act.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The daily tasks: takes the reward of a finished one, changes one, or fills an empty slot at once.</summary>
public sealed class TaskPopup : Popup
{
    /// <summary>Diamonds for a change when the free one is used up.</summary>
    public const int ChangeCost = 15;

    private const string ItemType = "Task";

    public QvButtonBase okButton;

    /// <summary>Hidden while a change is free.</summary>
    public QvButtonBase nextChangeButton;
    public QvOpacityController nextChangeNode;
    public TaskPopupSlot[] _slotTask = [];

    /// <summary>
    /// Looked up at each use, so code that runs after a wait gets the player who is current by
    /// then.
    /// </summary>
    private static Player player => Player.current;

    [Template("Popups/TaskPopup")]
    private static TaskPopup Template() => Kit.Popup<TaskPopup>((it, at) =>
    {
        var window = Kit.Window(at, "TaskPopup.Title", WindowStyle.Night, width: 970);
        it.okButton = window.close;
        var row = Kit.Row(window.content, gap: 20);
        // A card's position in this array is the slot's index in Task; Refresh relies on that.
        it._slotTask = [.. Enumerable.Range(0, Task.TaskMaxCount).Select(_ => TaskPopupSlot.Add(row))];
        var next = Kit.Row(window.actions);
        it.nextChangeNode = Kit.Node(next);
        it.nextChangeButton = Kit.Button(next, "TaskPopup.NextChange", ButtonLook.Info, "clock");
    });

    [Example("tasks")]
    private static void Show() => Show(isFree: false,
        """{"name": "DeathByMagic", "count": 99}""", """{"name": "HoldTheLine", "count": 1}""", "null");

    [Example("tasks-waiting")]
    private static void ShowWaiting() => Show(isFree: true, "null", "null", """{"name": "Materials1", "count": 3}""");

    private static void Show(bool isFree, params string[] tasks)
    {
        ExampleGround.Show();
        SampleGame.Open(player);
        // Gives the empty slot of an example a price: 0.1 diamonds for each minute left, unless
        // the least price is higher.
        player.cache.vars.raw = new JObject { ["taskDiamondCostTimeFactor"] = 0.1 };
        player.tasks.ReadJson(
            (JObject)JValue.FromJson($$"""{"availableUpdate": {{(isFree ? "true" : "false")}}, "timeTask": [600, 600, 600], "tasks": [{{string.Join(',', tasks)}}]}""")!, default);
        Spawn(Prototype<TaskPopup>());
    }

    protected override void OnConfigure()
    {
        // Opening the window counts as having seen the new tasks, and the save keeps the alert
        // from returning.
        player.newTaskAlert = false;
        player.Save(false);
        this.Listen(player.tasks.onAvailableUpdateTask, PreRefresh);
        // ChangeTask fires both events, so Refresh may run twice for one change; it only reads the
        // tasks and sets up the cards again.
        this.Listen(player.tasks.onChangeTasks, PreRefresh);
        okButton.Tap = CloseHandler;
        nextChangeButton.Tap = _ => Spawn(Prototype<CooldownTaskUpdatePopup>());
        foreach (var slot in _slotTask)
        {
            // Both buttons share one handler, which reads the slot's state at the moment of the
            // tap, so Refresh needn't wire them again.
            slot.applyButton.Tap = slot.payButton.Tap = _ => OnApplyButtonTap(slot);
            // The middle star carries the hint area for the whole row of stars; an empty slot
            // gives no hint.
            Explain(Kit.HintArea(slot.stars[1].transform, 0, 0, 120, 40), () => slot.progress is null ? null : new Hint(
                Localization.GetMessageFormat("TaskPopup.Stars", slot.progress.level), Localization.GetMessage("TaskPopup.StarsText")));
        }
        Refresh();
    }

    private void PreRefresh(Player changed) => Refresh();

    public void Refresh()
    {
        nextChangeNode.opacity = player.tasks.isAvailableUpdate ? 0 : 1;
        for (var i = 0; i < _slotTask.Length; i++)
            _slotTask[i].Configure(player.tasks.GetProgress(i), i);
    }

    private void OnApplyButtonTap(TaskPopupSlot slot)
    {
        // The order matters: an empty slot has no progress to ask, and a finished task must lead
        // to its reward before a change is considered.
        if (slot.progress is null)
        {
            // Kept in a local so that the price in the question is also the price charged, even if
            // a refresh lowers the card's price meanwhile.
            var cost = slot.taskDiamondCost;
            PromptPopup.Ask(Localization.GetMessageFormat("TaskPopup.GetNewTask", cost), () => BuyTask(slot.numTask, cost));
        }
        else if (slot.progress.isCompleted)
            this.StartRequest(PingOnCompleted(slot));
        else if (player.tasks.isAvailableUpdate)
            PromptPopup.Ask(Localization.GetMessage("TaskPopup.ChangeTask"), () => ChangeForFree(slot));
        else
            PromptPopup.Ask(Localization.GetMessageFormat("TaskPopup.ChangeTaskDiamond", ChangeCost), () => BuyChange(slot));
    }

    private static void ChangeForFree(TaskPopupSlot slot)
    {
        // False when no eligible task of this slot's type is left whose family differs from those
        // in all the slots, the current one included.
        if (player.tasks.ChangeTask(slot.numTask))
            player.Save(false);
        else
            AlertPopup.Create(Localization.GetMessage("TaskPopup.ErrorChangeTask"));
    }

    /// <summary>Charges nothing when the slot has refilled while the question was open.</summary>
    private static void BuyTask(int slot, int cost)
    {
        // GetTask replaces whatever the slot holds, so without this test the player would pay to
        // lose the task that has just arrived.
        if (player.tasks.GetProgress(slot) is null)
            Pay(cost, "GetNew", "task.get", "TaskPopup.ErrorGetNewTask", () => player.tasks.GetTask(slot));
    }

    /// <summary>The free change may have come back while the question was open.</summary>
    private static void BuyChange(TaskPopupSlot slot)
    {
        if (player.tasks.isAvailableUpdate)
            ChangeForFree(slot);
        else
            Pay(ChangeCost, "Update", "task.update", "TaskPopup.ErrorChangeTaskDiamond", () => player.tasks.ChangeTask(slot.numTask));
    }

    /// <summary>Returns the diamonds when no task could be drawn.</summary>
    private static void Pay(int diamonds, string itemId, string log, string errorKey, Func<bool> draw)
    {
        // The diamonds are taken before the draw, so a player who can't pay never changes the
        // slot; a failed draw gives the same amount back below.
        if (!player.SpendDiamonds(diamonds, ItemType, itemId))
        {
            DiamondShopPopup.ShowNotEnough();
            return;
        }
        if (draw())
            player.LogAction(log, new JObject { ["diamonds"] = -diamonds });
        else
        {
            AlertPopup.Create(Localization.GetMessage(errorKey));
            player.AddDiamonds(diamonds, ItemType, itemId);
            player.LogAction(log, new JObject { ["failed"] = "true" });
        }
        // One save after either outcome, so the balance and the slot are stored together.
        player.Save(false);
    }

    /// <summary>Pays a finished task. When the server can't be reached, the player decides whether to take the reward now.</summary>
    private static IEnumerator PingOnCompleted(TaskPopupSlot slot)
    {
        // Remembered so that it can be compared by reference after the waits; slot.progress may be
        // another one by then.
        var progress = slot.progress!;
        using var request = Remote.Ping();
        yield return LoadingPopup.WaitFor(request, Localization.GetMessage("RegisterProvider.Connection"), 0.5f);
        if (request.status != RemoteRequestStatus.OK)
        {
            var prompt = PromptPopup.Create(Localization.GetMessage("TaskPopup.OfflineMode"), 1, 1);
            yield return prompt.WaitForResult();
            // Any answer but Yes leaves the finished task in its slot, to be taken later.
            if (prompt.result != PromptPopupResult.Yes)
                yield break;
        }
        // Meanwhile the player may have signed out, or the slot may hold another task.
        if (player.tasks.GetProgress(slot.numTask) != progress)
            yield break;
        AlertPopup.Create(Localization.GetMessageFormat(
            "TaskPopup.Received", progress.DescriptionReward(), Localization.GetMessageFormat("TaskPopup.Stars", progress.level)));
        // Nothing yields from the check above to the save, so the slot can't change in between,
        // and the reward and the emptied slot are saved together.
        progress.GetReward();
        player.tasks.DeleteTask(slot.numTask);
        player.Save(false);
    }
}
