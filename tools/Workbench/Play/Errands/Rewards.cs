namespace Hexbanner.Workbench;

/// <summary>Collects the rewards of tasks, and replaces a task that wasn't finished within a day.</summary>
internal sealed class TaskVisit : Errand
{
    private static readonly TimeSpan leastAge = TimeSpan.FromHours(20);

    /// <summary>When each of the current tasks was first seen.</summary>
    private readonly Dictionary<string, DateTime> known = [];

    public override int minLevel => 7;
    public override int timesADay => 5;
    public override bool isDue => FindDone() >= 0 || FindOld() >= 0;

    protected override Component FindDoor(CityScreen city) => city.topBars.taskButton;

    protected override Component? Choose(Popup popup)
    {
        if (popup is not TaskPopup tasks)
            return null;
        if (FindDone() is >= 0 and var done)
            return FirstOpen(tasks._slotTask[done].applyButton);
        if (FindOld() is not (>= 0 and var old))
            return null;
        known.Remove(tasks._slotTask[old].progress!.id);
        return FirstOpen(tasks._slotTask[old].applyButton);
    }

    private static int FindDone() =>
        Enumerable.Range(0, Task.TaskMaxCount).FirstOrDefault(slot => player.tasks.GetProgress(slot) is { isCompleted: true }, -1);

    /// <summary>The slot of an old task, preferably one that pays diamonds. One replacement a day is free.</summary>
    private int FindOld()
    {
        var tasks = Enumerable.Range(0, Task.TaskMaxCount).Select(slot => (Slot: slot, Task: player.tasks.GetProgress(slot)))
            .Where(entry => entry.Task is not null).ToList();
        // A finished task may come back later.
        foreach (var gone in known.Keys.Except(tasks.Select(entry => entry.Task!.id)).ToList())
            known.Remove(gone);
        foreach (var (_, task) in tasks)
            known.TryAdd(task!.id, Clock.utcNow);
        return !player.tasks.isAvailableUpdate ? -1
            : tasks.Where(entry => Clock.utcNow - known[entry.Task!.id] > leastAge || SquadTasks.IsOutOfReach(entry.Task.task))
                .OrderBy(entry => entry.Task!.GetCurrency() != TasksCostCurrency.Diamonds)
                .Select(entry => entry.Slot).FirstOrDefault(-1);
    }
}

/// <summary>Collects the rewards of the battle pass, and buys the premium pass.</summary>
internal sealed class PassVisit : Errand
{
    public override int minLevel => player.cache.vars.battlepassMinLevel;

    protected override Component? FindDoor(CityScreen city) => FirstOpen(city.battlepassButton);

    protected override Component? Choose(Popup popup)
    {
        switch (popup)
        {
            case BattlepassPopup pass:
                return FirstOpen(pass._scrollMain.GetComponentsInChildren<TextButton>());
            // This popup only opens if the premium pass wasn't bought in this season.
            case BattlepassPremiumDiamondsPopup premium:
                savings.hasPass = player.Check(premium.cost);
                return savings.hasPass ? premium._buyButton : null;
            default:
                return null;
        }
    }
}

/// <summary>Opens the warrior's chest when it is free.</summary>
internal sealed class WarriorChestVisit : Errand
{
    public override int minLevel => 6;

    protected override Component? FindDoor(CityScreen city) => FirstOpen(EngineObject.FindObjectOfType<AccumulativeChestNotificator>()?._button);

    protected override Component? Choose(Popup popup) =>
        popup is AccumulativeChestOfferPopup { chest: { openFree: true, secondsLeft: <= 0 } } chest ? FirstOpen(chest._buyButton) : null;
}
