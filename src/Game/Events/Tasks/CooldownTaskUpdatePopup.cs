/*
 * Tells the player how long it is until the next free task change. OnConfigure chooses between two
 * states by the tasks' isAvailableUpdate flag: the text for an available change, or a running
 * countdown that is given ShowAvailable as its callback.
 */
namespace Hexbanner;

/// <summary>Counts down to the next free change of a task.</summary>
public sealed class CooldownTaskUpdatePopup : Popup
{
    public QvTextMesh text;
    public Countdown time;
    public QvOpacityController opacityTimer;
    public QvButtonBase okButton;

    [Template("Popups/CooldownTaskUpdatePopup")]
    private static CooldownTaskUpdatePopup Template() => Kit.Popup<CooldownTaskUpdatePopup>((it, at) =>
    {
        var window = Kit.Window(at, "CooldownTaskUpdatePopup.Title", WindowStyle.Paper, width: 560, hasClose: false);
        it.text = Kit.Text(window.content, "", TextLook.Paper, wrapWidth: 440);
        it.opacityTimer = Kit.Node(Kit.Row(window.content));
        it.time = Kit.Countdown(it.opacityTimer.transform, TextLook.PaperBold, 30);
        it.okButton = Kit.Button(window.actions, "Common.Ok", ButtonLook.Main);
        it.okButton.TriggerOnCancel = true;
    });

    [Example("task-cooldown")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current, level: Task.MinLevel);
        Player.current.tasks.InitializeTasks();
        // A successful change clears the flag that InitializeTasks has just set, so the example
        // shows the countdown.
        Player.current.tasks.ChangeTask(0);
        Spawn(Prototype<CooldownTaskUpdatePopup>());
    }

    protected override void OnConfigure()
    {
        okButton.Tap = CloseHandler;
        var tasks = Player.current.tasks;
        if (tasks.isAvailableUpdate)
            ShowAvailable();
        else
        {
            text.text = Localization.GetMessage("CooldownTaskUpdatePopup.ChangeTask");
            // The flag is tested first because Task.Step resets its timer when the change becomes
            // free: secondsToChange would then jump back to 82,800 instead of giving 0.
            time.Follow(() => tasks.isAvailableUpdate ? 0 : tasks.secondsToChange, ShowAvailable);
        }
    }

    private void ShowAvailable()
    {
        text.text = Localization.GetMessage("CooldownTaskUpdatePopup.UpdateTask");
        // Hides the countdown too, as it is a child of this row.
        opacityTimer.opacity = 0;
    }
}
