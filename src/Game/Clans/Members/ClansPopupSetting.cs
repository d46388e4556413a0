/*
 * Shows one clan member and offers the actions that the player's permissions allow on him. The
 * opener must set member, law and playerCurrentRole before OnConfigure, which draws the card and
 * wires each button with its permission table, action and tooltip. Promoting, demoting and
 * expelling pass through Ask to Change, which sends the request, closes the popup and brings the
 * clan popup up to date. Giving diamonds goes to a popup of its own instead.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>
/// Shows a member of the clan, whom the player can promote, demote, expel or give diamonds, as far as his permissions allow.
/// </summary>
public sealed class ClansPopupSetting : Popup
{
    private const int MaxNameLength = 20;

    public QvSpriteButton closeButton;
    public TextButton giftButton, promoteButton, demoteButton, kickButton;
    public QvTextMesh nameLabel, roleLabel, joinLabel;
    public FigureView figure;
    public Landscape landscape;

    public ClansPopupClan? popupClan;
    public ClansPopupClan.Participant member = new();
    public ClanRole playerCurrentRole;

    /// <summary>The player's permissions in the clan.</summary>
    public ClanPermissions law;

    [Template("Popups/ClansPopupSetting")]
    private static ClansPopupSetting Template() => Kit.Popup<ClansPopupSetting>((it, at) =>
    {
        var window = Kit.Window(at, "", WindowStyle.Paper, width: 660);
        it.closeButton = window.close;
        it.nameLabel = window.title;
        var halves = Kit.Row(window.content, gap: 26);
        var view = Kit.Cell(halves, 270, 330);
        it.landscape = Kit.Landscape(view, 270, 330);
        it.figure = Kit.Figure(view, 220, widest: 240).At(0, -130);
        var card = Kit.Column(halves, gap: 12);
        it.roleLabel = Kit.Text(card, "", TextLook.PaperBold, 26);
        it.joinLabel = Kit.Text(card, "", TextLook.Paper, 20, wrapWidth: 270);
        it.promoteButton = Kit.Button(card, "ClansPopupSetting.PromoteButton", ButtonLook.Go, "arrow_green");
        it.demoteButton = Kit.Button(card, "ClansPopupSetting.DemoteButton", ButtonLook.Plain, "arrow_red");
        it.giftButton = Kit.Button(card, "ClansPopupSetting.GiftButton", ButtonLook.Info, "diamond");
        it.kickButton = Kit.Button(card, "ClansPopupSetting.KickButton", ButtonLook.Danger, "icon_leave");
        foreach (var button in (TextButton[])[it.promoteButton, it.demoteButton, it.giftButton, it.kickButton])
            button.smallestWidth = 296;
    });

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        // Shortened before escaping, so that the limit applies to the visible characters and no
        // escape sequence is cut in two.
        nameLabel.text = Utilities.ScaleStringWidth(member.name, MaxNameLength)!.EscapeMarkup();
        roleLabel.text = ClansPopupClan.GetLocalizationRole(member.role);
        // The role's number is the index, so the colour table needs an entry for each role and
        // must keep their order.
        roleLabel.color = Tables.ClansColorRole[(int)member.role];
        joinLabel.text = Localization.GetMessageFormat(
            member.role == ClanRole.Candidate ? "ClansPopupInfo.PlayerAsks" : "ClansPopupInfo.PlayerJoin", member.join);
        landscape.Show("meadow");
        // A skin this client doesn't know is replaced by a common knight, so the figure is never
        // left empty.
        figure.Show(SkinMetadata.Find(member.skin) ?? SkinMetadata.Find("KnightsCommon")!);
        Wire(promoteButton, ClansConfiguration.PermissionPromote, Promote, () => DescribeRise(member.role));
        Wire(demoteButton, ClansConfiguration.PermissionDemote, () => Ask("ClansPopupSetting.WantToDown", "demote"));
        Wire(kickButton, ClansConfiguration.PermissionKick, () => Ask("ClansPopupSetting.WantToExpel", "kick"));
        Wire(giftButton, ClansConfiguration.PermissionGift, Give, () => Localization.GetMessage("ClansPopupSetting.GiftText"));
        // Diamonds bought for money would be lost on an AI player.
        giftButton.IsEnabled &= !member.isBot;
    }

    /// <param name="explain">The text of the tooltip while the button is enabled; disabled ones tell the reason.</param>
    private void Wire(TextButton button, IReadOnlyList<ClanPermissions> table, Action tap, Func<string>? explain = null)
    {
        // The member's role picks what is required from the table, so the same player may be able
        // to demote one member but not another.
        button.IsEnabled = law.Allows(table, member.role);
        button.Tap = _ => tap();
        // The tooltip looks at IsEnabled when it is asked for, not now. That way the gift button,
        // which OnConfigure may still disable for a bot, gives the reason for it.
        Explain(button, () => (button.IsEnabled ? explain?.Invoke() : ExplainRefusal(button)) is { } text ? new Hint(button.text, text) : null);
    }

    /// <summary>
    /// The cases go from special to general. A disabled demote button blames the lowest rank for a
    /// Member or Candidate, but the player's own rank for an Elder; promote and kick get that last
    /// answer too.
    /// </summary>
    private string ExplainRefusal(TextButton button) => Localization.GetMessage(
        button == giftButton ? member.isBot ? "ClansPopupSetting.NoGiftForAi" : "ClansPopupSetting.NoGiftYet"
        : button == demoteButton && member.role is ClanRole.Member or ClanRole.Candidate ? "ClansPopupSetting.LowestRank"
        : "ClansPopupSetting.LowRank");

    /// <summary>The member's next role, and what it permits.</summary>
    private static string DescribeRise(ClanRole role)
    {
        // Follows the ladder Candidate, Member, Elder, ViceLeader, Leader. The default serves the
        // vice leader; a leader would get his own role again.
        var next = role switch
        {
            ClanRole.Candidate => ClanRole.Member,
            ClanRole.Member => ClanRole.Elder,
            ClanRole.Elder => ClanRole.ViceLeader,
            _ => ClanRole.Leader,
        };
        return Localization.GetMessageFormat("ClansPopupSetting.NewRank", ClansPopupClan.GetLocalizationRole(next))
            + "\n" + Localization.GetMessage("ClansPopupSetting.May." + next);
    }

    private string Format(string key) => Localization.GetMessageFormat(key, member.name.EscapeMarkup());

    private void Ask(string questionKey, string action, string? details = null)
    {
        // The details are added after formatting, so they aren't searched for placeholders; null
        // adds nothing. The request starts when the player agrees.
        var question = PromptPopup.Ask(Format(questionKey) + details, () => this.StartRequest(Change(action)));
        if (action == "kick")
            question.AsWarning();
    }

    /// <summary>Promotes the member. A leader who promotes the vice leader loses his own role, so he is asked twice.</summary>
    private void Promote()
    {
        // Here a yes to the first question just opens the second, and the request is sent after
        // both. Other promotions ask once and describe the new role in the same prompt.
        if (playerCurrentRole == ClanRole.Leader && member.role == ClanRole.ViceLeader)
            PromptPopup.Ask(Format("ClansPopupSetting.WantToUp"), () => Ask("ClansPopupSetting.LostClanleaderRole", "promote"));
        else
            Ask("ClansPopupSetting.WantToUp", "promote", "\n" + DescribeRise(member.role));
    }

    private void Give()
    {
        // The receiver is set after Spawn, so it must be in place before the gift popup uses it.
        // The clan is the player's own, taken from his cache.
        var popup = Spawn(Prototype<ClansPopupGift>());
        popup.playerId = member.id;
        popup.playerName = member.name;
        popup.clanId = Player.current.cache.clans.id;
    }

    private IEnumerator Change(string action)
    {
        using var request = Remote.MemberClan(action, member.id);
        yield return ClanRequests.Wait(request, "ClansPopupSetting.Processing");
        // Closes on success and failure alike, before either message, because the role and buttons
        // shown here may no longer be true.
        Close();
        if (request.status != RemoteRequestStatus.OK)
        {
            ClanRequests.Alert(request.error?.code switch
            {
                "unknown_action" => "ClansPopupSetting.UnknownOperation",
                "not_found" => "ClansPopupSetting.CantProcess",
                "not_allowed" or "bad_state" => "ClansPopupSetting.NotAllowed",
                "max_players" => "ClansPopupSetting.FullClan",
                _ => "ClansPopupSetting.NetworkNotReachable",
            });
            yield break;
        }
        // The default stands for "kick", the one other action that Ask is given.
        AlertPopup.Create(Format(action switch
        {
            "promote" => "ClansPopupSetting.Promote",
            "demote" => "ClansPopupSetting.Demote",
            _ => "ClansPopupSetting.Expel",
        }));
        // The clan popup may have gone while the request ran. The change is made on the server by
        // then, so there is just nothing to redraw.
        if (popupClan == null)
            yield break;
        if (action == "kick")
            popupClan.KickParticipants(member.id);
        // The server lists the new roles, possibly several: when a leader hands over his role, his
        // own entry can change along with the promoted member's. A reply without the list changes
        // nothing.
        foreach (var change in request.result.Array("changes") ?? [])
            popupClan.UpdateParticipants(change.Int("id"), ClansPopupClan.Participant.ReadRole(change));
    }
}
