/*
 * Draws one line of a clan's member list and is reused for whichever member the current page puts
 * there. Add builds the labels, signs and buttons once, Show fills them from a participant,
 * ShowAction picks the sign on the round button, and Clear blanks a row that the page doesn't
 * need. The row doesn't judge permissions: ClansPopupClan chooses the action and assigns the tap
 * handlers.
 */
namespace Hexbanner;

/// <summary>
/// What the round button of a row offers. None hides and disables it.
/// </summary>
public enum ClanMemberAction { None, Manage, Leave }

/// <summary>A row of the member list, with the role, the contributions and the last visit of a member.</summary>
public sealed class ClanMemberRow : Component
{
    public const float Width = 630;
    public const float Height = 66;

    /// <summary>The x coordinates of the columns with numbers.</summary>
    public const float RatingColumn = 12, ResourcesColumn = 90, StarsColumn = 164, OnlineColumn = 230;

    private const int MaxNameLength = 17;

    /// <summary>Seconds (99 days) after which the time since the last visit is no longer shown.</summary>
    private const int MAX_TIME_LAPSE = 8553600;

    public QvOpacityController node;
    public ThingSlot portrait;
    public QvTextMesh nameLabel, roleLabel, ratingLabel, resourcesLabel, starsLabel, onlineLabel;
    public QvSprite iconOnline, battleSign;
    public QvSpriteButton settingsButton;
    public QvSprite manageSign, leaveSign;
    public QvButton profileButton;

    public static ClanMemberRow Add(Transform parent) => Kit.Cell(parent, Width, Height).gameObject.AddComponent<ClanMemberRow>(it =>
    {
        it.node = Kit.Node(Kit.Group(it.transform, "member"));
        var at = it.node.transform;
        Kit.Inset(at, 0, 0, Width, Height - 4);
        it.portrait = Kit.Slot(at, -284, 0, 58);
        it.nameLabel = Kit.Label(at, "", -248, 12, TextLook.PaperBold, 21, TextAnchor.MiddleLeft);
        FitText.Add(it.nameLabel, 222);
        it.roleLabel = Kit.Label(at, "", -248, -14, TextLook.PaperBold, 17, TextAnchor.MiddleLeft);
        FitText.Add(it.roleLabel, 222);
        it.ratingLabel = Kit.Label(at, "", RatingColumn, 0, TextLook.Paper, 21);
        it.resourcesLabel = Kit.Label(at, "", ResourcesColumn, 0, TextLook.Paper, 21);
        it.starsLabel = Kit.Label(at, "", StarsColumn, 0, TextLook.PaperBold, 21);
        it.onlineLabel = Kit.Label(at, "", OnlineColumn, 0, TextLook.PaperNote, 19);
        it.iconOnline = Kit.Sprite(at, "online", OnlineColumn, 0);
        it.battleSign = Kit.Sprite(at, "sword_green_circle", OnlineColumn, 0, 48, "Duels");
        // Reaches from -315 to 195, so it ends before the settings button, whose left edge is at
        // 253.
        it.profileButton = Kit.TapArea(at, -60, 0, Width - 120, Height - 4);
        it.settingsButton = Kit.Button<QvSpriteButton>(Kit.Sprite(at, "round_blue", 286, 0, 66), out var face);
        it.manageSign = Kit.Sprite(face, "icon_settings", 0, 0, 28);
        it.leaveSign = Kit.Sprite(face, "icon_leave", 0, 0, 28);
    });

    /// <summary>
    /// Fades only the inner node. The cell around it keeps its place, and the labels keep their old
    /// texts until the next Show.
    /// </summary>
    public void Clear() => node.opacity = 0;

    /// <param name="value">The member's contribution to the running event.</param>
    /// <param name="isOwnClan">Whether to show when the member was online. Other clans don't show it.</param>
    public void Show(ClansPopupClan.Participant member, int place, string value, bool isOwnClan)
    {
        node.opacity = 1;
        var isPlayer = ClansPopupClan.IsPlayer(member);
        // An unknown skin, or one without a class name, falls back to the common knight.
        var skin = SkinMetadata.Find(member.skin)?.className ?? "KnightsCommon";
        portrait.Show(QvSpriteBundle.Load("Heroes"), skin, isPlayer ? 1 : 2);
        // The length is limited before escaping, so that escape characters don't count towards the
        // 17.
        nameLabel.text = $"{place}. {Utilities.ScaleStringWidth(member.name, MaxNameLength)!.EscapeMarkup()}";
        nameLabel.color = isPlayer ? CommonUI.current.positiveColor : TextLook.PaperBold.ink;
        roleLabel.text = isPlayer && member.role == ClanRole.Candidate
            ? Localization.GetMessage("ClansPopupClan.Waiting")
            : ClansPopupClan.GetLocalizationRole(member.role);
        // Indexed by the number of the role, so the table must follow the order of ClanRole.
        roleLabel.color = Tables.ClansColorRole[(int)member.role];
        ratingLabel.text = Tables.FormatAmount(member.rating);
        resourcesLabel.text = Tables.FormatAmount(member.resources);
        starsLabel.text = value;
        // The player counts as online in his own clan whatever the reply says, since he is looking
        // at the list.
        var isHere = isOwnClan && (member.isOnline || isPlayer);
        iconOnline.opacity = isHere && !member.inBattle ? 1 : 0;
        battleSign.opacity = isHere && member.inBattle ? 1 : 0;
        // The two signs and this text share a column, and exactly one of them shows. A member last
        // seen 98 days ago gets a time, one of 99 days or of another clan gets "--".
        onlineLabel.text = isHere ? "" : isOwnClan && member.timeLapse < MAX_TIME_LAPSE ? Utilities.MakeTimeOneComponent(member.timeLapse) : "--";
    }

    public void ShowAction(ClanMemberAction action)
    {
        settingsButton.IsEnabled = action != ClanMemberAction.None;
        // Disabling alone would leave the blue circle visible, so its sprite is hidden as well.
        settingsButton.GetComponent<QvSprite>()!.opacity = action == ClanMemberAction.None ? 0 : 1;
        manageSign.opacity = action == ClanMemberAction.Manage ? 1 : 0;
        leaveSign.opacity = action == ClanMemberAction.Leave ? 1 : 0;
    }
}
