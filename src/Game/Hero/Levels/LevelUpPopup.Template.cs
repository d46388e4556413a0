/*
 * Builds the level-up popup: the hero and the celebration above a paper window that has a star
 * with the level on one side and the news on the other. Texts that depend on the player stay empty
 * here, and OnConfigure fills them.
 */
namespace Hexbanner;

public sealed partial class LevelUpPopup
{
    /// <summary>Y of the window; the hero stands above it.</summary>
    private const float Middle = -90;

    [Template("Popups/LevelUpPopup")]
    private static LevelUpPopup Template() => Kit.Popup<LevelUpPopup>((it, at) =>
    {
        it.sound = "ui_levelup";
        // OnOpen plays `sound` itself, so the general opening sound is left empty.
        it.openSound = "";
        it.celebration = Kit.Celebration(at, 1500).At(0, 170);
        it.hero = Kit.Figure(at, 225).At(0, 40);
        var window = Kit.Window(at, "LevelUp.Title", WindowStyle.Paper, 780, titleSize: 40, hasClose: false).At(0, Middle);
        it.backgroundSprite = window.back;
        var halves = Kit.Row(window.content, gap: 30);
        AddStar(it, halves);
        AddNews(it, halves);
        // The window has no close button, so cancelling triggers this button too and also goes
        // through OnButtonTap, which hands out the chest.
        var button = Kit.Button(window.actions, "BattleEnd.Onwards", ButtonLook.Main);
        (it.button, it.buttonText, button.TriggerOnCancel) = (button, button.label, true);
        it.chestResultPopupPrototype = Prototype<Shop2ChestResultPopup>();
    });

    private static void AddStar(LevelUpPopup it, Transform row)
    {
        var star = Kit.Cell(row, 180, 180);
        Kit.Icon(star, "level_star", 190);
        it.level = Kit.Label(star, "", 0, -8, TextLook.Title, 68);
    }

    private static void AddNews(LevelUpPopup it, Transform row)
    {
        const float Width = 460;
        var news = Kit.Column(row, gap: 18);
        var leadership = Kit.Cell(news, Width, 66);
        Kit.Inset(leadership, 0, 0, Width, 66);
        // Positions count from the middle of the cell: 38 - 460 / 2 = -192, which is 38 from the
        // left edge.
        Kit.Icon(leadership, "icon_leadership", 52).At(38 - Width / 2, 0);
        it.leadership = Kit.Label(leadership, "", 30, 0, TextLook.PaperBold, 25);
        FitText.Add(it.leadership, Width - 92);
        it.comment = Kit.Text(news, "", TextLook.Paper, 25, Width);
    }

    [Example("level-up")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current, level: 2);
        // Opened at level 2 and lowered to 1, the player is told about level 2 again, as Describe
        // gets 1 + 1.
        Player.current.level--;
        CommonUI.current.MakeLevelUpPopup();
    }
}
