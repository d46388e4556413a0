/*
 * Shows the clan's participants page by page and carries out joining, leaving and the opening of a
 * member's profile or settings. ConfigurePage fills the reusable rows through ShowMember, which
 * also decides what each row's buttons do. Joining and leaving first ask the player through Ask,
 * which starts the matching coroutine on a yes. The _locking flag, shared with the rest of the
 * popup, blocks further actions from the question until a refusal or an error, while success
 * closes the popup.
 */
using System.Collections;

namespace Hexbanner;

// The list of members, joining and leaving.
public sealed partial class ClansPopupClan
{
    private const int MaxCountParticipantsOnPage = 5;

    /// <summary>The player's permissions in the shown clan.</summary>
    internal ClanPermissions permissions => _isObserving || _clan is null ? ClanPermissions.None : _clan.permissions;

    /// <summary>
    /// Without a loaded clan this is a new empty list on each call, so changes to it are lost.
    /// </summary>
    private List<Participant> members => _clan?.participant ?? [];

    /// <summary>
    /// A player who isn't in the list counts as a candidate, the same as one who waits for
    /// admission.
    /// </summary>
    public ClanRole getCurrentRole() => members.Find(IsPlayer)?.role ?? ClanRole.Candidate;

    /// <summary>
    /// Candidates are left out, so accepting one raises the number shown in clanSize.
    /// </summary>
    public int GetCountMembersToClan() => members.Count(member => member.role != ClanRole.Candidate);

    /// <summary>
    /// The key contains the name of the enum value, so renaming a role also needs new message keys.
    /// </summary>
    public static string GetLocalizationRole(ClanRole role) => Localization.GetMessage("Common." + role);

    public static bool IsPlayer(Participant member) => member.id == player.userId;

    private void ConfigurePage()
    {
        var page = pager.Take(members);
        // Places count through all pages: with pager.first at 5, the first row shows place 6.
        for (var i = 0; i < rows.Length; i++)
            if (i < page.Count)
                ShowMember(rows[i], page[i], pager.first + i + 1);
            else
                rows[i].Clear();
        clanSize.text = $"{GetCountMembersToClan()}/{cache.maxSize}";
    }

    private void ShowMember(ClanMemberRow row, Participant member, int place)
    {
        row.Show(member, place, shownClan.currentClanEvent.GetParticipantsValue(member), isOwnClan: clanId == cache.id);
        var isPlayer = IsPlayer(member);
        // The order matters: an observed clan offers nothing, and the player's own row offers
        // leaving before any power over his role is considered.
        row.ShowAction(_isObserving ? ClanMemberAction.None
            : isPlayer ? ClanMemberAction.Leave
            : permissions.hasPower(member.role) ? ClanMemberAction.Manage : ClanMemberAction.None);
        // Rows are reused, so both handlers are replaced each time to capture the member now
        // shown.
        row.settingsButton.Tap = _ =>
        {
            if (isPlayer)
                OnTapLeaveClan();
            else
                OpenSettings(member);
        };
        row.profileButton.IsEnabled = member.id > 0 && !isPlayer;
        row.profileButton.Tap = _ => OpenProfile(member);
    }

    private void OpenProfile(Participant member)
    {
        if (_locking)
            return;
        _locking = true;
        // The lock lasts until the profile is closed.
        HeroProfilePopup.Create(member.id).onClose = _ => _locking = false;
    }

    private void OpenSettings(Participant member)
    {
        if (_locking)
            return;
        var popup = Spawn(Prototype<ClansPopupSetting>());
        popup.popupClan = this;
        popup.member = member;
        // The popup gets the role and permissions as they are at this moment.
        popup.playerCurrentRole = _currentRole;
        popup.law = permissions;
    }

    private void OnTapLeaveClan()
    {
        if (_locking)
            return;
        _locking = true;
        // AI players never lead a player's clan, so it ends with its last player.
        var isLast = _currentRole == ClanRole.Leader && members.TrueForAll(member => member.isBot || IsPlayer(member));
        var question = isLast ? "ClansPopupClan.ReallyDissolve"
            : _currentRole == ClanRole.Candidate ? "ClansPopupClan.ReallyWithdraw" : "ClansPopupClan.ReallyLeave";
        // Calling LeaveClan here only creates the iterator. None of its code runs until Ask starts
        // it.
        Ask(PromptPopup.Create(Localization.GetMessageFormat(question, shownClan.name.EscapeMarkup())).AsWarning(), LeaveClan(player.userId));
    }

    private void JoinClan()
    {
        if (!_isObserving || _locking || _clan is null)
            return;
        _locking = true;
        Ask(PromptPopup.Create(Localization.GetMessageFormat("ClansPopupClan.ReallyJoin", _clan.name.EscapeMarkup())), JoinClan(_clan));
    }

    /// <summary>
    /// After a yes the lock stays set, so the started coroutine has to release it or close the
    /// popup.
    /// </summary>
    private void Ask(PromptPopup question, IEnumerator whenYes) => question.onResult = answered =>
    {
        if (answered.result == PromptPopupResult.Yes)
            StartCoroutine(whenYes);
        else
            _locking = false;
    };

    private IEnumerator LeaveClan(int playerId)
    {
        // Chosen before the request, while _currentRole still tells whether he was a member or a
        // candidate.
        var farewell = _currentRole == ClanRole.Candidate ? "ClansPopupClan.Withdrawn" : "ClansPopupClan.ClanLeft";
        // Leaving uses the same server action as expelling, with the player's own id.
        using var request = Remote.MemberClan("kick", playerId);
        yield return ClanRequests.Wait(request, "ClansPopupClan.LeavingClan");
        if (request.status != RemoteRequestStatus.OK)
        {
            _locking = false;
            ClanRequests.Alert(request.error?.code switch
            {
                "unknown_action" => "ClansPopupClan.UnknownOperation",
                "not_found" => "ClansPopupClan.CantExecuteOperation",
                "not_allowed" or "bad_state" => "ClansPopupClan.NotAllowed2",
                _ => "ClansPopupClan.ExecutionError",
            });
            yield break;
        }
        cache.ForgetNews();
        AlertPopup.Create(Localization.GetMessageFormat(farewell, clanName.text ?? "")).onClose =
            _ => Spawn(Prototype<ClansPopupClans>());
        Close();
    }

    private IEnumerator JoinClan(Clan clan)
    {
        using var first = Remote.JoinClan(clan.id);
        yield return ClanRequests.Wait(first, "ClansPopupClan.JoiningClan");
        // Only the reply may have been lost. The server then answers again.
        using var request = first.error?.CheckOffline() == true ? Remote.JoinClan(clan.id) : first;
        yield return ClanRequests.Wait(request, "ClansPopupClan.JoiningClan");
        if (request.status != RemoteRequestStatus.OK)
        {
            _locking = false;
            // With these two errors another try from this popup is pointless. After the others it
            // stays open and unlocked.
            if (request.error?.code is "already_in_clan" or "not_registered")
                Close();
            if (request.error?.code == "not_registered")
                ClanRequests.OfferRegistration("ClansPopupClan.RegisterForJoin");
            else if (!ClanRequests.ExplainLimit(request.error))
                ClanRequests.Alert(request.error?.code switch
                {
                    "already_in_clan" => "ClansPopupClan.YetInClan",
                    "not_found" => "ClansPopupClan.ClanNotExist",
                    "rating" => "ClansPopupClan.LowRating",
                    "max_players" => "ClansPopupClan.FullClan",
                    "is_banned" => "ClansPopupClan.BannedUser",
                    _ => "ClansPopupClan.JoinClanConnectionError",
                });
            yield break;
        }
        PlatformExtrasManager.LogJoinClan();
        var current = request.result.Object("currentEvent");
        // A reply without a running event is passed on as id -1 with an end that is never reached.
        player.chestClan.JoinClan(current.Int("id", -1), current.DateTimeUtc("activeTo", DateTime.MaxValue),
            request.result.Value("timeCurrent").DateTimeUtc(), request.result.Bool("isFirstClan"));
        Close();
        AlertPopup.Create(Localization.GetMessageFormat(
            cache.role == ClanRole.Candidate ? "ClansPopupClan.AskedToJoin" : "ClansPopupClan.JoiningClan2", clan.name.EscapeMarkup())).onClose =
            _ => Spawn(Prototype<ClansPopupClan>());
    }

    /// <summary>Updates the list after a member was promoted or demoted.</summary>
    public void UpdateParticipants(int id, ClanRole currentRole)
    {
        if (this == null || members.Find(member => member.id == id) is not { } changed)
            return;
        changed.role = currentRole;
        // The change may concern the player himself, so his role is determined again before the
        // rows and their actions are redrawn.
        _currentRole = getCurrentRole();
        members.Sort(CompareMembers);
        ConfigurePage();
    }

    /// <summary>Updates the list after a member was expelled.</summary>
    public void KickParticipants(int id)
    {
        // An unknown id removes nothing and needs no redraw. A removal keeps the order, so no
        // sorting follows.
        if (this == null || members.RemoveAll(member => member.id == id) == 0)
            return;
        ConfigurePage();
    }
}
