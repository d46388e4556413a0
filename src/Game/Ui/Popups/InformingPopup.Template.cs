namespace Hexbanner;

public partial class InformingPopup
{
    [Template("Popups/InformingPopup")]
    private static InformingPopup Template() => Kit.Popup<InformingPopup>((it, at) =>
    {
        var back = Kit.Panel(at, 0, 0, 620, 320);
        var ribbon = Kit.Ribbon(at, Localization.GetMessage("InformingPopup.Title"), 0, 160, maxWidth: 400);
        it._sprite = Kit.Picture(at, "", -210, 18);
        it._sprite.startScale = new Vector2(1.5f);
        it._label = Kit.Label(at, "", -120, 0, TextLook.Paper, 24, TextAnchor.MiddleLeft);
        it._okButton = Kit.Button(at, " ", 0, -106, 260, 60, ButtonLook.Main);
        it._okButtonLabel = it._okButton.GetComponentInChildren<QvTextMesh>(true)!;
        it._closeButton = Kit.CloseButton(at, 304, 152);
        it.window = new MessageWindow(
            back, it._label, [ribbon.transform.parent!, it._closeButton.transform], [it._okButton.transform]);
    });

    [Example("informing")]
    private static void Show()
    {
        ExampleGround.Show();
        CommonUI.current.MakeInformingPopup(
            "The harvest fair opens tomorrow. Bring an appetite, and a sword in case the pumpkins are like last year's.",
            "https://example.com/fair", "To the fair", "league_6");
    }
}
