/*
 * Builds the template from which Create spawns each prompt, and two examples that open one over
 * ExampleGround. Fill stores the parts in the fields that PromptPopup later reads, and leaves the
 * message and title empty because OnConfigure writes them in the popup's first frame.
 */
namespace Hexbanner;

public partial class PromptPopup
{
    [Template("Popups/PromptPopup")]
    private static PromptPopup Template() => Kit.Popup<PromptPopup>(Fill);

    /// <summary>Shared by templates that add more elements.</summary>
    protected static void Fill(PromptPopup it, Transform at)
    {
        var back = Kit.Panel(at, 0, 0, 580, 300);
        // Has the same height as the title ribbon; OnConfigure shows the emblem only while the
        // title is empty.
        it.emblem = Kit.Emblem(at, "?", 150, "violet");
        it._messageLabel = Kit.Label(at, "", 0, 0, TextLook.Paper, size: 26);
        it._titleLabel = Kit.Ribbon(at, "", 0, 150, maxWidth: 400);
        it._noButton = Kit.Button(at, Localization.GetMessage("Common.No"), -115, -88, 210, 60, ButtonLook.Plain);
        it._noButton.TriggerOnCancel = true;
        it._yesButton = Kit.Button(at, Localization.GetMessage("Common.Yes"), 115, -88, 210, 60, ButtonLook.Main);
        it.window = new MessageWindow(back, it._messageLabel, [it.emblem.transform, it._titleLabel.transform.parent!],
            [it._noButton.transform, it._yesButton.transform]);
    }

    [Example("prompt")]
    private static void Show()
    {
        ExampleGround.Show();
        Create(Localization.GetMessage("Popups.EscapeBattlePrompt"), 1, 1).AsWarning();
    }

    [Example("prompt-large")]
    private static void ShowLarge()
    {
        ExampleGround.Show();
        // The width factor 1.45 also lengthens the lines: 35 * 1.45 is cut to 50 for the message,
        // 20 * 1.45 gives 29 for the title.
        Create("""
            The dwarves offer a bridge in exchange for a song. They have heard you sing, and would like to stress that any
            song by anybody else will do. Shall we send the bard?
            """.ReplaceLineEndings(" "), 1.45f, 1.3f).title = "A toll of sorts";
    }
}
