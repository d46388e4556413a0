/*
 * Shows one friend as a card with a picture, a name and an invite button, and is reused from page
 * to page. Configure calls Clear first, then fills the card and starts the photo's download over
 * the placeholder. Clear alone leaves the slot invisible, for places without a friend.
 */
namespace Hexbanner;

/// <summary>A friend in the list. A placeholder is shown until his photo is loaded, or if he has none.</summary>
public sealed class VkInvitePopupSlot : Component
{
    public const float Height = 320;

    private const float Photo = 150;
    private const int MaxNameLength = 22;

    public QvOpacityController opacityController;
    public ThingTile standIn;
    public QvTextMesh description;
    public QvButtonBase applyButton;

    /// <summary>
    /// Null while the slot is empty or the friend has no photo address. The slot creates it in
    /// Configure and destroys it in Clear.
    /// </summary>
    private WebPicture? avatarBackground;

    public static VkInvitePopupSlot Add(Transform at, float width)
    {
        var node = Kit.Node(at);
        Kit.Inset(at, 0, 0, width, Height);
        var tile = Kit.Tile(at, Photo).At(0, 74);
        var name = Kit.Text(at, "", TextLook.PaperBold, 22, wrapWidth: width - 16).At(0, -38);
        var invite = Kit.Button(at, "VkInvitePopup.Invite", ButtonLook.Go).At(0, -116);
        return at.gameObject.AddComponent<VkInvitePopupSlot>(it =>
        {
            it.opacityController = node;
            it.standIn = tile;
            it.description = name;
            it.applyButton = invite;
        });
    }

    public void Configure(FriendData friend, Action<FriendData> invite)
    {
        const int Blue = 2;
        // Removes the previous friend's photo, which would otherwise cover the new placeholder.
        Clear();
        opacityController.opacity = 1;
        description.text = Utilities.ScaleStringWidth(friend.invName, MaxNameLength)?.EscapeMarkup();
        standIn.Show(QvSpriteBundle.Load("Heroes"), friend.isFemale ? "NorthernStudent" : "RoguesGentleman", Blue, fills: true);
        applyButton.Tap = _ => invite(friend);
        // Retina screens get the large photo. An empty address ends the method with the
        // placeholder in view.
        var address = QvGraphicsCore.current.isRetina ? friend.avaUrlLarge : friend.avaUrlNormal;
        if (address == "")
            return;
        avatarBackground = WebPicture.Add(standIn.transform, Photo);
        StartCoroutine(avatarBackground.Load(address));
    }

    public void Clear()
    {
        opacityController.opacity = 0;
        // Destroys the whole object and not just the component. WebPicture then cancels its
        // download and frees its texture.
        if (avatarBackground != null)
            Destroy(avatarBackground.gameObject);
        avatarBackground = null;
    }
}
