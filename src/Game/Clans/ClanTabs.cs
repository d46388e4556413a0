namespace Hexbanner;

public enum ClanPage { Clan, Chat, Ladder }

/// <summary>
/// The tabs that switch between the clan popups. Players without a clan have no chat, and see the list of all clans in place of
/// their own.
/// </summary>
public sealed class ClanTabs : Component
{
    private const float TabHeight = 40;

    private static readonly ClanPage[] forMembers = [ClanPage.Clan, ClanPage.Chat, ClanPage.Ladder];
    private static readonly ClanPage[] forOthers = [ClanPage.Clan, ClanPage.Ladder];

    public ClanPage page;

    /// <summary>Hides the tabs while the player looks at a clan that isn't his.</summary>
    public QvOpacityController node;

    public TabRow members;
    public TabRow others;
    public QvOpacityController membersNode;
    public QvOpacityController othersNode;

    /// <summary>Returns true while taps on the tabs must be ignored.</summary>
    public Func<bool>? isLocked;

    /// <summary>The number of unread chat messages, which is passed on to the next popup.</summary>
    private int unread;

    private static ClansCache cache => Player.current.cache.clans;

    /// <summary>Adds a sheet with tabs on its upper edge. The content of the popup is added to the returned sheet.</summary>
    /// <param name="page">The popup that the tabs belong to.</param>
    public static (ClanTabs tabs, Transform sheet) Add(Transform parent, ClanPage page, float width, float height)
    {
        var at = Kit.Cell(parent, width, height + TabHeight);
        var row = Kit.Group(at, "tabs", 0, height / 2);
        var node = Kit.Node(row);
        var tabs = row.gameObject.AddComponent<ClanTabs>(it =>
        {
            it.page = page;
            it.node = node;
            (it.members, it.membersNode) = AddRow(row, forMembers);
            (it.others, it.othersNode) = AddRow(row, forOthers);
        });
        var sheet = Kit.Group(at, "sheet", 0, -TabHeight / 2);
        Kit.Sheet(sheet, 0, 0, width, height);
        return (tabs, sheet);
    }

    private static (TabRow, QvOpacityController) AddRow(Transform parent, ClanPage[] pages)
    {
        var node = Kit.Node(Kit.Group(parent, "pages"));
        return (Kit.Tabs(node.transform, 0, 0, 190, [.. pages.Select(page => Localization.GetMessage("ClanTabs." + page))]), node);
    }

    public void Show(int unreadMessages)
    {
        unread = unreadMessages;
        var isMember = cache.id != 0 && cache.permissions.HasFlag(ClanPermissions.Gameplay);
        membersNode.opacity = isMember ? 1 : 0;
        othersNode.opacity = isMember ? 0 : 1;
        Fill(members, forMembers);
        Fill(others, forOthers);
    }

    private void Fill(TabRow row, ClanPage[] pages)
    {
        row.tabs[0].label.text = Localization.GetMessage(cache.id == 0 ? "ClanTabs.Clans" : "ClanTabs.Clan");
        if (Array.IndexOf(pages, ClanPage.Chat) is >= 0 and var chat)
            row.tabs[chat].label.text = MakeChatLabel(unread);
        row.selected = Math.Max(0, Array.IndexOf(pages, page));
        row.chosen = index => Open(row, pages, index);
    }

    public static string MakeChatLabel(int unread)
    {
        var text = Localization.GetMessage("ClansPopupTop.UpperButtons3ChatButton0");
        return unread < 1 ? text : $"{text} ({Utilities.Paint(CommonUI.current.positiveLightColor, unread.ToString())})";
    }

    private void Open(TabRow row, ClanPage[] pages, int index)
    {
        if (isLocked?.Invoke() == true)
        {
            row.selected = Array.IndexOf(pages, page);
            return;
        }
        GetComponentInParent<Popup>()!.Close();
        switch (pages[index])
        {
            case ClanPage.Clan when cache.id == 0:
                Popup.Spawn(Popup.Prototype<ClansPopupClans>());
                break;
            case ClanPage.Clan:
                Popup.Spawn(Popup.Prototype<ClansPopupClan>());
                break;
            case ClanPage.Chat:
                Popup.Spawn(Popup.Prototype<ClansPopupChat>());
                break;
            case ClanPage.Ladder:
                Popup.Spawn(Popup.Prototype<ClansPopupTop>()).countUnreadMessages = unread;
                break;
        }
    }
}
