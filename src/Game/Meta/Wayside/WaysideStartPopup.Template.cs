/*
 * Lays out the popup that opens before a wayside battle. The ribbon, reward label, story and
 * refill text are created empty, because their words depend on the land, the rank and the player's
 * army; the Configure overrides fill them in when a popup is spawned from this template.
 */
namespace Hexbanner;

public sealed partial class WaysideStartPopup
{
    [Template("Popups/WaysideStartPopup")]
    private static WaysideStartPopup Template() => Kit.Popup<WaysideStartPopup>((it, at) =>
    {
        const float Left = -310;
        Kit.Panel(at, 0, 0, Width, 560);
        it.title = Kit.Ribbon(at, "", 0, 280, maxWidth: 600);
        AddArmies(it, at, -48);
        AddLoot(it, at, 160, 130);
        it.lootDesign.transform.localPosition = new Vector3(-385, 102, 0);
        it.lootDesign.startScale = new Vector2(0.8f);
        it.rewardLabel = Kit.Label(at, "", Left, 192, TextLook.PaperBold, 27, TextAnchor.MiddleLeft);
        // Limits the one-line reward text to 740, the same width at which the story below it
        // wraps.
        FitText.Add(it.rewardLabel, 740);
        it.story = Kit.Label(at, "", Left, 168, TextLook.Paper, 23, TextAnchor.UpperLeft, 740);
        it.refillText = Kit.Label(at, "", 0, -160, TextLook.PaperNote, 21);
        Kit.ExperienceBar(at, -300, -220, 230);
        it.closeButton = Kit.Button(at, Localization.GetMessage("Wayside.Others"), 20, -220, 240, 60, ButtonLook.Plain);
        it.closeButton.TriggerOnCancel = true;
        it.startButton = Kit.Button(at, Localization.GetMessage("BattleStartPopup.Fight"), 300, -220, 270, 68, ButtonLook.Main);
    });

    [Example("wayside")]
    private static void Show()
    {
        ExampleGround.Show();
        // The sample game has to be open first, since Create reads Player.current to set up the
        // battle.
        SampleGame.Open(Player.current);
        Create();
    }
}
