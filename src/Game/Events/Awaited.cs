// What the top bar asks of the daily tasks, until they land themselves: there are none. Delete this file then.
namespace Hexbanner;

public enum TasksCostCurrency { Gold, Diamonds }

public abstract class TasksBase { public TasksCostCurrency rewardCurrency; }

public abstract class TasksProgress
{
    public abstract TasksBase task { get; }
    public abstract bool isCompleted { get; }
}

public sealed class Task : IPlayerPlugin
{
    public string id => "task";
    public TasksProgress? GetProgress(int index) => null;
    public int GetPendingStars() => 0;
    public void AddStars(int amount) { }
    public void InitializeTasks() { }
    public void Initialize(Player player) { }
    public void Step(float dt) { }
    public void ReadJson(JObject? value, DateTime baseTimestampUtc) { }
    public void WriteJson(JObject value) { }
}

public partial class TaskPopup : Popup;

public partial class EventMainPopup : Popup;

public partial class BattlepassPopup : Popup { public float secondsLeft; }
