/*
 * Builds the popup's widget tree and stores the widgets in the fields that the rest of the class
 * works with. Template creates the window, the tabs, the online counter and the message panel,
 * then hands the window's content to AddButtons for the bottom row. No tap handlers are set here;
 * OnConfigure does that, and also sets the opacities with which the popup starts.
 */
namespace Hexbanner;

public sealed partial class ClansPopupChat
{
    private const float Width = 900, Height = 470, Margin = 12;

    /// <summary>The width of a message, including its time label.</summary>
    internal const float RowWidth = Width - 2 * Margin - 16;

    public QvSpriteButton closeButton;
    public TextButton chatButton, writeButton, resourcesButton, duelsButton, raidbossButton;
    public QvTextMesh onlineStatusLabel, emptyLabel;
    /// <summary>
    /// Switched by opacity: ShowInput shows either the buttons or the input area, and the message
    /// panel stays at 0 until the first load has finished.
    /// </summary>
    public QvOpacityController defaultButtons, inputArea, messagePanel;
    public InputField input;
    public QvSprite errorFlash, refreshIcon, scrollMark;

    /// <summary>Clock icons for the time in which the player can't send another request, or start another raid.</summary>
    public QvSprite resourcesButtonIconClock, raidbossCooldownIcon;

    /// <summary>The gift that the clock replaces.</summary>
    public QvSprite resourcesButtonIconRes;

    public QvButton onlineArea;
    public ScrollArea scroll;
    public ClanTabs tabs;

    [Template("Popups/ClansPopupChat")]
    private static ClansPopupChat Template() => Kit.Popup<ClansPopupChat>((it, at) =>
    {
        var window = Kit.Window(at, "ClansPopupChat.Title", WindowStyle.Paper, width: Width + 60);
        it.closeButton = window.close;
        (it.tabs, var sheet) = ClanTabs.Add(window.content, ClanPage.Chat, Width, Height);
        var online = Kit.Group(sheet, "online", Width / 2 - 60, Height / 2 + 22);
        Kit.Sprite(online, "online", 0, 0);
        // Empty until ImportMessages writes the number, which is at least 1.
        it.onlineStatusLabel = Kit.Label(online, "", 16, 0, TextLook.PaperBold, 22, TextAnchor.MiddleLeft);
        it.onlineArea = Kit.HintArea(online, 14, 0, 70, 40);
        it.messagePanel = Kit.Node(Kit.Group(sheet, "messages"));
        var panel = it.messagePanel.transform;
        it.emptyLabel = Kit.Localized(panel, "ClansPopupChat.Empty", 0, 0, TextLook.PaperNote, 24, wrapWidth: 560);
        // Shifted 8 to the left, which leaves the right edge at 422 and room for the scroll mark
        // around 438.
        it.scroll = Kit.Scroll(panel, -8, 0, RowWidth, Height - 2 * Margin, 0);
        it.scrollMark = Kit.Stretched(panel, "scroll_mark", Width / 2 - Margin, 0, 10, Height);
        // A child of the sheet and not of the panel, because it has to be visible while the panel
        // is still transparent.
        it.refreshIcon = Kit.Spinner(sheet, 0, 0, 64);
        AddButtons(it, window.content);
    });

    /// <summary>
    /// Adds the row of buttons below the messages, and the text field that replaces it while the player writes.
    /// </summary>
    private static void AddButtons(ClansPopupChat it, Transform column)
    {
        // Both groups below share this one cell, so showing them together would make them overlap.
        var at = Kit.Cell(column, Width, 64);
        it.defaultButtons = Kit.Node(Kit.Group(at, "buttons"));
        var row = Kit.Row(it.defaultButtons.transform, gap: 14);
        it.resourcesButton = Kit.Button(row, "ClansPopupChat.Ask", ButtonLook.Go, "icon_given");
        // Finds the icon by the name passed to Kit.Button in the line above. Change both together,
        // or the lookup fails when the template is built.
        it.resourcesButtonIconRes = it.resourcesButton.content.Find("icon_given")!.gameObject.GetComponent<QvSprite>()!;
        // ImportMessages makes either this clock or the gift opaque, depending on whether the
        // player can ask.
        it.resourcesButtonIconClock = Kit.Icon(it.resourcesButton.content, "clock", 30);
        it.duelsButton = Kit.Button(row, "ClansPopupChat.Duel", ButtonLook.Info, "icon_battle");
        it.raidbossButton = Kit.Button(row, "ClansPopupChat.Raid", ButtonLook.Danger, "skull");
        it.raidbossCooldownIcon = Kit.Icon(it.raidbossButton.content, "clock", 30);
        it.writeButton = Kit.Button(row, "ClansPopupChat.Write", ButtonLook.Main, "icon_community");
        it.inputArea = Kit.Node(Kit.Group(at, "input"));
        var line = it.inputArea.transform;
        it.input = Kit.TextField(line, "", -100, 0, Width - 220, MaxMessageLength, Localization.GetMessage("ClansPopupChat.Placeholder"));
        // Has the position and width of the text field, so that the flash after a failed sending
        // frames it. Change them together.
        it.errorFlash = Kit.Selection(line, -100, 0, Width - 220, 46);
        it.chatButton = Kit.Button(line, Localization.GetMessage("ClansPopupChat.Send"), Width / 2 - 100, 0, 190, 60, ButtonLook.Main);
    }
}
