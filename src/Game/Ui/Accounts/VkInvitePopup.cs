/*
 * Pages through the player's VK friends and passes a tapped friend's id to VKRegisterProvider.
 * OnConfigure requests page 0, and each arrow requests the current page plus its Index. LoadPage
 * waits for the reply and calls Show if there are friends, which fills the slots and sets the
 * arrows. The position changes only in Show, so a failed request leaves both the page and its
 * number as they were. The examples answer the VK plugin's requests with sample friends.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Shows the player's VK friends in pages and invites them.</summary>
public sealed class VkInvitePopup : Popup
{
    /// <summary>The number of friends per page.</summary>
    public const int SlotsNum = 3;

    /// <summary>
    /// Three cards of 224, two arrows of 60 and four gaps of 12 make 840, which fits the window's
    /// 900.
    /// </summary>
    private const float CardWidth = 224;

    public QvButtonBase okButton;

    /// <summary>Buttons for the previous and the next page. Their index is the step, -1 or 1.</summary>
    public QvButtonBase upButton, downButton;

    /// <summary>
    /// Holds SlotsNum slots in the order of the friends on the page.
    /// </summary>
    public VkInvitePopupSlot[] slots;

    /// <summary>The list with its arrows, and the text that replaces it if there is nobody to invite.</summary>
    public QvOpacityController row;
    public QvTextMesh nobody;

    /// <summary>
    /// Number of the shown page, counted from 0, and not the index of a friend. LoadPage multiplies
    /// it by SlotsNum, so page 2 starts at friend 6.
    /// </summary>
    private int _startIndex;

    protected override void OnConfigure()
    {
        okButton.Tap = CloseHandler;
        upButton.Tap = downButton.Tap = OnScrollTap;
        this.StartRequest(LoadPage(0));
    }

    /// <summary>
    /// From page 1 the arrows request page 0 or page 2. Show disables upButton on page 0, which
    /// keeps the number from going below 0.
    /// </summary>
    public void OnScrollTap(QvButtonBase button) => this.StartRequest(LoadPage(_startIndex + button.Index));

    private static void OnInvitePressed(FriendData friend) => VKRegisterProvider.InviteFriend(friend.id);

    /// <summary>Loads a page. On an error the current page stays.</summary>
    private IEnumerator LoadPage(int page)
    {
        var friends = VKRegisterProvider.GetFriendsFromIndex(page * SlotsNum, SlotsNum);
        yield return LoadingPopup.WaitFor(friends, Localization.GetMessage("VkInvitePopup.LoadingFriends"), waitTime: 0.5f);
        // The data is read only after success is known. If there is nothing to show, a row opacity
        // of 0 means that no page has been shown yet, so there is none to keep.
        if (friends.IsSuccessful && friends.data.Length > 0)
            Show(friends.data, page);
        else if (row.opacity == 0)
            nobody.opacity = 1;
        // An empty page after a full one: the previous page was the last.
        else if (friends.IsSuccessful)
            downButton.IsEnabled = false;
    }

    private void Show(FriendData[] friends, int page)
    {
        _startIndex = page;
        row.opacity = 1;
        // The last page can be short. With two friends, slots 0 and 1 are filled and slot 2 is
        // cleared, or it would still show a friend from the page before.
        for (var i = 0; i < slots.Length; i++)
            if (i < friends.Length)
                slots[i].Configure(friends[i], OnInvitePressed);
            else
                slots[i].Clear();
        upButton.IsEnabled = page > 0;
        // A full page may have a successor, a short one can't. With six friends page 1 is full, so
        // the arrow stays enabled until page 2 arrives empty and LoadPage disables it.
        downButton.IsEnabled = friends.Length == SlotsNum;
    }

    [Template("Popups/VkInvitePopup")]
    private static VkInvitePopup Template() => Kit.Popup<VkInvitePopup>((it, at) =>
    {
        var window = Kit.Window(at, "VkInvitePopup.Title", WindowStyle.Paper, width: 900);
        it.okButton = window.close;
        var row = Kit.Row(window.content, 12);
        it.row = Kit.Node(row);
        // LoadPage relies on this start value to recognize the first load.
        it.row.startOpacity = 0;
        it.upButton = Arrow(row, "page_left", -1);
        it.slots = [.. Enumerable.Range(0, SlotsNum).Select(_ => VkInvitePopupSlot.Add(Kit.Cell(row, CardWidth, VkInvitePopupSlot.Height), CardWidth))];
        it.downButton = Arrow(row, "page_right", 1);
        it.nobody = Kit.Text(window.content, "VkInvitePopup.Nobody", TextLook.Paper, 28, wrapWidth: 560);
        it.nobody.startOpacity = 0;
    });

    private static QvSpriteButton Arrow(Transform row, string sprite, int step)
    {
        var arrow = Kit.PictureButton(Kit.Cell(row, 60, 60), sprite, 0, 0, 60);
        arrow.Index = step;
        return arrow;
    }

    [Example("vk-friends")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleFriends(("Bertha", "Longbottom-Hammersmith", 1), ("Odo", "Fen", 2), ("Wilhelmina", "Quill", 1));
        Spawn(Prototype<VkInvitePopup>());
    }

    [Example("vk-friends-none")]
    private static void ShowNobody()
    {
        ExampleGround.Show();
        SampleFriends();
        Spawn(Prototype<VkInvitePopup>());
    }

    /// <summary>
    /// Builds a reply with the friends under response.items and sends it to the plugin's callback
    /// for each request. The handler ignores its arguments, so every page gets the same friends.
    /// </summary>
    private static void SampleFriends(params (string First, string Last, int Sex)[] friends)
    {
        var items = friends.Select(friend => (JValue)new JObject
        {
            ["first_name"] = friend.First,
            ["last_name"] = friend.Last,
            ["sex"] = friend.Sex,
        }).ToJArray();
        var reply = new JObject { ["response"] = new JObject { ["items"] = items } }.ToJson();
        var plugins = new SamplePlugins();
        plugins["VKManager", "request"] = _ =>
            plugins.Send("QvVKManager", "_QvVKSdk_Request_Callback_A", new JObject { ["data"] = reply });
    }
}
