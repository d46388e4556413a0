/*
 * Builds the window that pages through the blessing levels, and the row that stands for one bonus
 * in it. The popup's template runs first and hands labels, buttons and grid to the fields, with
 * empty texts that OnConfigure and Turn fill later. It also stores the row as a prototype, from
 * which OnConfigure makes a copy for each listed bonus.
 */
namespace Hexbanner;

public sealed partial class BlessBonusesPopup
{
    [Template("Popups/BlessBonusesPopup")]
    private static BlessBonusesPopup Template() => Kit.Popup<BlessBonusesPopup>((it, at) =>
    {
        var window = Kit.Window(at, "", WindowStyle.Paper, 1000);
        it._closeButton = window.close;
        it._titleLabel = window.title;
        var pages = Kit.Row(window.content, gap: 20);
        it._prevButton = Kit.PictureButton(pages, "page_left", 0, 0, 76);
        var level = Kit.Cell(pages, 90, 84);
        Kit.Sprite(level, "blessing_gold_icon_light", 0, 0, 84, "Shop");
        it._blessLevelLabel = Kit.Label(level, "", 0, 0, TextLook.Title, 32);
        it._nextButton = Kit.PictureButton(pages, "page_right", 0, 0, 76);
        it._slotsTransform = Kit.Grid(window.content, columns: 2, gap: 6);
        it._lowLabel = Kit.Text(window.content, "", TextLook.PaperNote, 21, wrapWidth: 860);
        it._slotPrototype = Templates.Of(BlessBonusesSlot.Template);
    });

    [Example("bless-bonuses")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        Player.current.cache.blessPoints = 230;
        // Turn counts blessLevels in these variables to find the last page, so they are loaded
        // before the popup is spawned.
        Player.current.cache.vars.raw = (JObject)JValue.FromJson(File.ReadAllText(ContentFolders.Find("server/vars.json")!))!;
        Spawn(Prototype<BlessBonusesPopup>());
    }
}

public sealed partial class BlessBonusesSlot
{
    internal static BlessBonusesSlot Template()
    {
        const float Width = 465;
        const float Height = 42;
        var at = new GameObject("BlessBonusesSlot").transform;
        Kit.Node(at);
        at.gameObject.AddComponent<LayoutGroup>();
        var line = Kit.Cell(at, Width, Height);
        Kit.Inset(line, 0, 0, Width, Height);
        // X counts from the middle of the row: 14 - 465 / 2 = -218.5 puts the text 14 inside the
        // left edge.
        var description = Kit.Label(line, "", 14 - Width / 2, 0, TextLook.Paper, 21, TextAnchor.MiddleLeft);
        // Leaves 96 of the width to the value or the check mark.
        FitText.Add(description, Width - 96);
        var value = Kit.Label(line, "", Width / 2 - 14, 0, TextLook.PaperBold, 21, TextAnchor.MiddleRight);
        // Shares the right end with the value. Configure leaves the value empty when it shows the
        // mark, so the two don't overlap.
        var mark = Kit.Sprite(line, "galka", Width / 2 - 28, 0, 30);
        return at.gameObject.AddComponent<BlessBonusesSlot>(
            it =>
            {
                it._descriptionLabel = description;
                it._percentLabel = value;
                it._image = mark;
            });
    }
}
