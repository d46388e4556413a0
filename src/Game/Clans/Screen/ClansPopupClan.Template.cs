/*
 * Builds the clan page's widgets and stores them in public fields, for OnConfigure to attach
 * actions and Initialize to fill in the texts. Template lays out two cells side by side on the
 * sheet: AddCard fills the first with the clan's figures, description and chest, and AddMembers
 * the second with the list. Positions count from the centre of the surrounding cell or group, with
 * y pointing up. Some widgets share a spot, so the page depends on opacity to choose between them.
 */
namespace Hexbanner;

public sealed partial class ClansPopupClan
{
    internal const float ChestSize = 104;
    internal const float EventIconSize = 36;
    private const float HeadIconSize = 30;
    private const float CardWidth = 272;
    private const float Height = 430;
    private const float Gap = 10;
    private const int MaxInfoLength = 90;

    public QvSpriteButton closeButton;
    public TextButton infoButton, joinButton, applyButton;
    public QvSpriteButton helpButton, settingsButton;
    public QvTextMesh nextChestLabel, clanName, clanRating, clanSize, collectedText, lockedText;
    public ClanTabs tabs;
    public CornerBadge numberChestLabel;
    /// <summary>
    /// Parts of the page that are hidden by opacity 0 and shown by 1, as Initialize does with
    /// editNode, join and observingNode.
    /// </summary>
    public QvOpacityController observingNode, join, apply, opacityStarsClan, timeNode, editNode, openNode;
    public Pager pager;
    public Countdown timeText;
    public ProgressBar allStars;
    public QvSprite iconChest, iconTypeChest, iconStars;
    public InputField infoClan;
    /// <summary>
    /// One row for each place on a page rather than for each member, so beyond the first page a
    /// member's index in the clan isn't his index here.
    /// </summary>
    public ClanMemberRow[] rows = [];

    [Template("Popups/ClansPopupClan")]
    private static ClansPopupClan Template() => Kit.Popup<ClansPopupClan>((it, at) =>
    {
        var window = Kit.Window(at, "ClansPopupClan.Title", WindowStyle.Paper, width: 966);
        it.closeButton = window.close;
        it.clanName = window.title;
        (it.tabs, var sheet) = ClanTabs.Add(window.content, ClanPage.Clan, CardWidth + ClanMemberRow.Width + 3 * Gap, Height + 2 * Gap);
        // 215 + 30 = 245 puts the note 20 above the sheet's upper edge, which is at 225 because
        // the sheet is 450 high.
        it.observingNode = Kit.Node(Kit.Group(sheet, "observing", 0, Height / 2 + 3 * Gap));
        Kit.Localized(it.observingNode.transform, "ClansPopupClan.Observing12", 0, 0, TextLook.Paper, 22);
        var halves = Kit.Row(sheet, Gap);
        AddCard(it, Kit.Cell(halves, CardWidth, Height));
        AddMembers(it, Kit.Cell(halves, ClanMemberRow.Width, Height));
        it.infoButton = Kit.Button(window.actions, "ClansPopupClan.Rules", ButtonLook.Plain);
        it.join = Kit.Node(Kit.Group(window.actions, "join"));
        it.joinButton = Kit.Button(it.join.transform, "ClansPopupClan.LowerButtonsJoinButtonContentText0", ButtonLook.Main);
    });

    private static void AddCard(ClansPopupClan it, Transform at)
    {
        Kit.Inset(at, 0, 0, CardWidth, Height);
        Kit.Sprite(at, "medal", -106, 184, 34);
        it.clanRating = Kit.Label(at, "", -84, 184, TextLook.PaperBold, 23, TextAnchor.MiddleLeft);
        Kit.Sprite(at, "icon_members", 38, 184, 34);
        it.clanSize = Kit.Label(at, "", 56, 184, TextLook.PaperBold, 23, TextAnchor.MiddleLeft);
        it.infoClan = Kit.TextArea(at, 0, 88, CardWidth - 20, 146, MaxInfoLength, "", textSize: 20);
        it.editNode = Kit.Node(Kit.Group(at, "edit", 58, -22));
        it.settingsButton = Kit.RoundButton(it.editNode.transform, "pen_gold_icon", 0, 0, 44);
        // Holds the whole chest area, not just a button: hiding this node hides the countdown, the
        // progress and the open button together.
        it.apply = Kit.Node(Kit.Group(at, "chest"));
        AddChest(it, it.apply.transform);
    }

    /// <summary>Adds the chest of the clan event, with its countdown and progress, or the button that opens it.</summary>
    private static void AddChest(ClansPopupClan it, Transform at)
    {
        it.iconChest = Kit.Sprite(at, "", -74, -58);
        it.numberChestLabel = Kit.Badge(at, -34, -94, ground: "plate_count");
        it.helpButton = Kit.PictureButton(at, "button_hint", 108, -22, 46);
        it.timeNode = Kit.Node(Kit.Group(at, "time", 50, -62));
        Kit.Localized(it.timeNode.transform, "ClansPopupClan.TimeLeft", 0, 0, TextLook.PaperNote, 18, wrapWidth: 130);
        it.timeText = Kit.Countdown(it.timeNode.transform, TextLook.PaperBold, 22).At(0, -36);
        // This group at y -156, lockedText at -162 and openNode at -166 lie on the same strip, so
        // showing two of them at once would draw them over each other. The same goes for timeNode
        // and collectedText further up.
        it.opacityStarsClan = Kit.Node(Kit.Group(at, "score", 0, -156));
        it.nextChestLabel = Kit.Localized(it.opacityStarsClan.transform, "ClansPopupClan.NextChest", 18, 26, TextLook.PaperNote, 18);
        it.iconTypeChest = Kit.Sprite(it.opacityStarsClan.transform, "", -110, -4);
        it.allStars = Kit.Progress(it.opacityStarsClan.transform, "gold", 206).At(18, -4);
        it.collectedText = Kit.Localized(at, "ClansPopupClan.ChestWaits", 56, -72, TextLook.PaperBold, 21, wrapWidth: 150);
        it.lockedText = Kit.Localized(at, "ClansPopupClan.ChestLocked", 0, -162, TextLook.Paper, 19, wrapWidth: CardWidth - 30);
        it.openNode = Kit.Node(Kit.Group(at, "open", 0, -166));
        it.applyButton = Kit.Button(it.openNode.transform, "ClansPopupClan.OpenChest", ButtonLook.Go);
    }

    private static void AddMembers(ClansPopupClan it, Transform at)
    {
        const float Top = Height / 2;
        // Height of the strip of column heads. Icons of 30, centred 15 below the top edge, reach
        // from 215 down to 185, and the first row starts at 181.
        const float Head = 34;
        var hints = ButtonHints.Add(at);
        AddColumn("medal", ClanMemberRow.RatingColumn, "Rating");
        AddColumn("icon_given", ClanMemberRow.ResourcesColumn, "Given");
        // The only head that is kept, because Initialize changes its picture to suit the current
        // event.
        it.iconStars = AddColumn("star", ClanMemberRow.StarsColumn, "Event");
        AddColumn("clock_little", ClanMemberRow.OnlineColumn, "Online");
        // Each row is placed by its centre, hence the half: row 0 lies half a row height below
        // 181, row 1 one and a half.
        it.rows = [.. Enumerable.Range(0, MaxCountParticipantsOnPage).Select(
            i => ClanMemberRow.Add(at).At(0, Top - Head - (i + 0.5f) * ClanMemberRow.Height))];
        it.pager = Kit.Pager(at, MaxCountParticipantsOnPage).At(0, 28 - Top);

        QvSprite AddColumn(string picture, float x, string name)
        {
            var icon = Kit.Sprite(at, picture, x, Top - 15, HeadIconSize);
            ClanRow.Explain(hints, icon, name);
            return icon;
        }
    }
}
