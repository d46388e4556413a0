namespace Hexbanner;

/// <summary>The bar at the top of the city and the map: settings, daily tasks, and the icons of the blessing.</summary>
public partial class TopBars : Component
{
    /// <summary>The height at the upper edge of the screen that tooltips of the city and the map must leave free.</summary>
    public const float Height = 76;

    /// <summary>Daily tasks are unlocked above this level.</summary>
    private const int LastLevelWithoutTasks = 6;

    private const int TaskSlots = 3;

    public QvButtonBase settingsButton;

    /// <summary>The buttons that screens can disable.</summary>
    public QvButtonBase[] controlButtons = [];

    public QvSprite premiumLeft;
    public QvSprite premiumRight;
    public QvButton taskButton;
    public QvSprite taskIndicator;
    public QvSprite taskIcon;
    public QvSprite taskMainIcon;
    public QvSprite taskMainIconScroll;
    public QvSprite taskMainIcon2;
    private TasksCostCurrency? shownReward;

    public void SetControlsEnabled(bool enabled)
    {
        foreach (var button in controlButtons)
            button.IsEnabled = enabled;
    }

    protected override void WhenStarted()
    {
        if (Player.current.level <= LastLevelWithoutTasks)
            taskButton.gameObject.SetActive(false);
        Player.current.blessing.onChangeState.AddListener(ChangeBlessing);
        ChangeBlessing();
        settingsButton.Tap = _ => Popup.Spawn(settingsPopupPrototype);
        taskButton.Tap = _ => Popup.Spawn(taskPopupPrototype);
    }

    protected override void WhenDestroyed() => Player.current.blessing.onChangeState.RemoveListener(ChangeBlessing);

    protected override void EachFrame()
    {
        var (isCompleted, isCooling) = (IsTasksCompleted(), OnCooldown());
        Show(taskIndicator, Player.current.newTaskAlert || isCompleted);
        Show(taskIcon, isCompleted);
        Show(taskMainIconScroll, isCompleted);
        Show(taskMainIcon, !isCompleted && !isCooling);
        Show(taskMainIcon2, isCooling);
    }

    private static SettingsPopup settingsPopupPrototype => Popup.Prototype<SettingsPopup>();

    private static TaskPopup taskPopupPrototype => Popup.Prototype<TaskPopup>();

    private static void Show(QvSprite sprite, bool isVisible) => sprite.opacity = isVisible ? 1 : 0;

    private void ChangeBlessing()
    {
        Show(premiumLeft, Player.current.blessing.hasBlessing);
        Show(premiumRight, Player.current.blessing.hasBlessing);
    }

    private bool IsTasksCompleted()
    {
        for (var slot = 0; slot < TaskSlots; slot++)
        {
            if (Player.current.tasks.GetProgress(slot) is not { isCompleted: true } done)
                continue;
            if (shownReward != done.task.rewardCurrency)
                taskIcon.Play(done.task.rewardCurrency == TasksCostCurrency.Diamonds ? "diamond" : "coin");
            shownReward = done.task.rewardCurrency;
            return true;
        }
        return false;
    }

    /// <summary>All task slots are waiting for new tasks.</summary>
    private static bool OnCooldown()
    {
        for (var slot = 0; slot < TaskSlots; slot++)
            if (Player.current.tasks.GetProgress(slot) is not null)
                return false;
        return true;
    }
}
