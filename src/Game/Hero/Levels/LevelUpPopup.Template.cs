namespace Hexbanner;

public sealed partial class LevelUpPopup
{
    [Template("Popups/LevelUpPopup")]
    private static LevelUpPopup Template() => Kit.Popup<LevelUpPopup>((it, at) =>
    {
        Kit.Picture(at, "glory", 0, 170, 820, "BattleEffects");
        it.backgroundSprite = Kit.Panel(at, 0, -80, 600, 370);
        Kit.Picture(at, "level_star", 0, 228, 200);
        it.level = Kit.Label(at, "", 0, 218, TextLook.Title, 64);
        Kit.Ribbon(at, Localization.GetMessage("LevelUp.Title"), 0, 105, 36);
        Kit.Inset(at, 0, 8, 520, 66);
        Kit.Picture(at, "icon_leadership", -220, 8, 48);
        it.leadership = Kit.Label(at, "", 24, 8, TextLook.PaperBold, 26);
        FitText.Add(it.leadership, 430);
        it.comment = Kit.Label(at, "", 0, -92, TextLook.Paper, 25, wrapWidth: 520);
        it.button = Kit.Button(at, Localization.GetMessage("BattleEnd.Onwards"), 0, -202, 300, 66, ButtonLook.Main);
        it.button.TriggerOnCancel = true;
        it.buttonText = it.button.GetComponentInChildren<QvTextMesh>(true)!;
        it.sound = "ui_levelup";
        it.openSound = "";
        it.chestResultPopupPrototype = Prototype<Shop2ChestResultPopup>();
    });

    [Example("level-up")]
    private static void Show()
    {
        ExampleGround.Show();
        Player.current.level = 1;
        CommonUI.current.MakeLevelUpPopup();
    }
}
