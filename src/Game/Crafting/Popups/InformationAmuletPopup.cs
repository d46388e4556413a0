/*
 * Shows the rule for combining amulets as a picture, several wooden ones equal one iron one, with
 * a sentence below. Both the picture and the sentence take the number from the same table value,
 * so they agree.
 */
namespace Hexbanner;

/// <summary>Explains how amulets of one grade combine into the next one.</summary>
public sealed class InformationAmuletPopup : Popup
{
    public QvButtonBase closeButton;
    public QvTextMesh text;

    [Template("Popups/InformationAmuletPopup")]
    private static InformationAmuletPopup Template() => Kit.Popup<InformationAmuletPopup>((it, at) =>
    {
        var window = Kit.Window(at, "InformationAmuletPopup.Title", WindowStyle.Paper, 620, hasClose: false);
        var grades = Kit.Row(window.content, gap: 10);
        for (var i = 0; i < Tables.CountAmuletForUpgrade; i++)
            Kit.Icon(grades, "AmuletWarriorWood", 62, "Items");
        Kit.Text(grades, "", TextLook.PaperBold, 34).text = "=";
        Kit.Icon(grades, "AmuletWarriorIron", 84, "Items");
        // The message has a place for the number, which OnConfigure fills by setting the whole
        // text again.
        it.text = Kit.Text(window.content, "InformationAmuletPopup.Text", TextLook.Paper, 25, wrapWidth: 520);
        it.closeButton = Kit.Button(window.actions, "Common.Ok", ButtonLook.Main);
        // The window has no close button of its own, so cancelling has to trigger this one.
        it.closeButton.TriggerOnCancel = true;
    });

    [Example("amulet-rule")]
    private static void Show()
    {
        ExampleGround.Show();
        Spawn(Prototype<InformationAmuletPopup>());
    }

    public static string description => Localization.GetMessageFormat("InformationAmuletPopup.Text", Tables.CountAmuletForUpgrade);

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        text.text = description;
    }
}
