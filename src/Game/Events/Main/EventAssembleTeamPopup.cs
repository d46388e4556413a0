/*
 * Loads the state of a clan team from the server, shows it, and lets the player act according to
 * his role. OnConfigure starts Open, which loads once and, on success, keeps asking through
 * Follow. Replies with team data go through Read, which checks them and calls ShowTeam when the
 * team has changed. Confirmed actions run as request coroutines, after which the popup loads again
 * or closes. The opener has to set eventId and teamCapacity beforehand, since the label and the
 * requests use them. End is the shared way out when the team is gone or its time is over.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The team for a patrol of the main event. Clan members join and leave it, and its leader starts the patrol.</summary>
public sealed partial class EventAssembleTeamPopup : Popup
{
    private const float SecondsToRefresh = 5;

    /// <summary>The role of a clan member in the team.</summary>
    public enum Role { Unknown = -1, NonTeam, Team, Leader }

    public readonly record struct Participant(int id, string name, int army, Role role);

    public QvSpriteButton _buttonClose;
    public TextButton _buttonApply;
    public QvOpacityController applyNode;
    public QvTextMesh _labelTeamCapacity, _labelTime;
    public DataList members;

    public int eventId, teamCapacity;

    /// <summary>Opened from the clan chat, which is opened again when the team is complete.</summary>
    public bool fromMessage;

    /// <summary>Called when the team has started its patrol or was dissolved.</summary>
    public Action? action;

    private List<Participant> _participants = [];
    private float _secondsLeft;
    private int _leaveTimer, _minLevel, _minAmount;
    private Role _playerRole;
    /// <summary>
    /// Set by the first valid reply. It ends the loading state, allows the refreshes and lets Read
    /// skip unchanged teams.
    /// </summary>
    private bool _isLoaded;

    private static Player player => Player.current;
    private static int clanId => player.cache.clans.id;

    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        _buttonClose.Tap = CloseHandler;
        _labelTeamCapacity.text = Localization.GetMessageFormat("EventAssembleTeamPopup.MaxCapacity", teamCapacity);
        this.CloseWithoutClan();
        StartCoroutine(Open());
    }

    protected override void EachFrame()
    {
        base.EachFrame();
        // Unscaled time keeps the clock independent of the game's time scale. The value stops at
        // 0, which Update and TrySetOut take as too late.
        _secondsLeft = Math.Max(0, _secondsLeft - Time.unscaledDelta);
        _labelTime.text = Utilities.MakeTime((long)MathF.Round(_secondsLeft));
    }

    private IEnumerator Open()
    {
        yield return Load();
        if (_isLoaded)
            this.Follow(SecondsToRefresh, () => Remote.GetClanTeam(eventId, clanId), Update);
    }

    /// <summary>Shows who has joined or left. The team is gone when it has set out, or when its time is over.</summary>
    private void Update(JObject? result)
    {
        if (result.Object("data") is { } data)
        {
            // Taken before Read replaces the role, because a member who is suddenly outside the
            // team is told that he was sent home.
            var wasMember = _playerRole == Role.Team;
            Read(data);
            if (wasMember && _playerRole == Role.NonTeam)
                ClanRequests.Alert("EventAssembleTeamPopup.SentHome");
        }
        else if (_secondsLeft > 0)
            End();
        else
            this.StartRequest(AlertTooLate());
    }

    /// <summary>
    /// The order of the cases matters: a reply without data means a finished team once the popup
    /// has loaded, but an error before that. So _isLoaded is tested ahead of "failed", and what
    /// remains is reported as bad data.
    /// </summary>
    private IEnumerator Load()
    {
        using var request = Remote.GetClanTeam(eventId, clanId);
        yield return ClanRequests.Wait(request, "Common.Loading");
        if (request.status != RemoteRequestStatus.OK)
            ReportError("onRequest_assemble_error", request.error);
        else if (request.result.Object("data") is { } data)
            Read(data);
        else if (_isLoaded)
            // The leader has set out while this player read a message.
            Update(request.result);
        else if (request.result.Bool("failed"))
        {
            Close();
            ClanRequests.Alert("EventAssembleTeamPopup.LoadError");
        }
        else
            ReportError("onRequest_assemble_bad_data");
    }

    private void Read(JObject data)
    {
        // Absent numbers become -1. The check below rejects that for the time, the role and the
        // minimum size, while a missing leaveTimer or minLevel just sets no obstacle in TryJoin.
        _secondsLeft = data.Float("secondsLeft", -1);
        _leaveTimer = data.Int("leaveTimer", -1);
        _minLevel = data.Int("minLevel", -1);
        _minAmount = data.Int("minAmount", -1);
        var role = (Role)data.Int("playerRole", -1);
        var team = data.Array("team");
        if (_secondsLeft < 0 || team is null || role == Role.Unknown || _minAmount < 1)
        {
            ReportError("onRequest_assemble_bad_resolved_data");
            return;
        }
        // Rows are read by position, so all of them must have four columns before the first is
        // read.
        if (team.Any(row => row is not JArray { Count: 4 }))
        {
            ReportError("onRequest_assemble_bad_team");
            return;
        }
        List<Participant> present = [.. team.OfType<JArray>().Select(
            row => new Participant(row[0].Int(), row[1].String() ?? "", row[2].Int(), (Role)row[3].Int()))];
        // An unchanged team isn't drawn again on each refresh. The first reply gets past this even
        // if it equals the initial state, NonTeam without participants, because _isLoaded is still
        // false.
        if (_isLoaded && role == _playerRole && present.SequenceEqual(_participants))
            return;
        (_playerRole, _participants) = (role, present);
        ShowTeam();
        _isLoaded = true;
    }

    private void ShowTeam()
    {
        applyNode.opacity = _playerRole is Role.NonTeam or Role.Leader ? 1 : 0;
        _buttonApply.IsEnabled = _playerRole is Role.NonTeam or Role.Leader;
        _buttonApply.text = Localization.GetMessage(
            _playerRole == Role.Leader ? "EventMainPopup.Start" : "EventAssembleTeamPopup.JoinLabel");
        _buttonApply.Tap = _ =>
        {
            if (_playerRole == Role.Leader)
                TrySetOut();
            else
                TryJoin();
        };
        // Pads the list with nulls for free places: 3 participants of 4 give one. Repeat throws on
        // a negative count, so Math.Max covers a team above its capacity.
        var free = Enumerable.Repeat<Participant?>(null, Math.Max(0, teamCapacity - _participants.Count));
        members.Fill(_participants.Select(one => (Participant?)one).Concat(free), (entry, one) =>
        {
            if (one is { } known)
                AddMember(entry, known);
            else
                AddFreePlace(entry);
        });
    }

    private bool CanDismiss(Participant one) => _playerRole switch
    {
        Role.Leader => one.id != player.userId,
        Role.Team => one.id == player.userId,
        _ => false,
    };

    private void AskToLeave(int id) => PromptPopup.Ask(
        Localization.GetMessage(_playerRole == Role.Leader ? "EventAssembleTeamPopup.ToExclude" : "EventAssembleTeamPopup.ToLeave"),
        () => this.StartRequest(Leave(id)));

    private IEnumerator Leave(int id)
    {
        // Remembered up front, since a refresh can change _playerRole while the request or the
        // alert is pending.
        var isLeader = _playerRole == Role.Leader;
        using var request = Remote.LeaveClanTeam(eventId, clanId, id);
        yield return ClanRequests.Wait(request, "Common.Loading");
        if (request.status != RemoteRequestStatus.OK)
        {
            ReportError("onLeaveClanteam_error", request.error);
            yield break;
        }
        yield return AlertAndWait(isLeader ? "EventAssembleTeamPopup.PlayerExcluded" : "EventAssembleTeamPopup.PlayerLeft");
        // The leader's popup stays open and loads the smaller team at once instead of waiting for
        // the next refresh.
        if (isLeader)
            yield return Load();
        else
            Close();
    }

    private void TryJoin()
    {
        // The player hears of the first obstacle in this order: level, remaining waiting time,
        // full team.
        if (player.level < _minLevel)
            AlertPopup.Create(Localization.GetMessageFormat("EventMainPopup.TeamfightAccess", _minLevel));
        else if (_leaveTimer > 0)
            AlertPopup.Create(Localization.GetMessageFormat("RaidbossBattleStartPopup.Reconnect", Utilities.MakeTime(_leaveTimer)));
        else if (_participants.Count >= teamCapacity)
            ClanRequests.Alert("EventAssembleTeamPopup.FullTeam");
        else
            PromptPopup.Ask(Localization.GetMessage("EventAssembleTeamPopup.ToJoin"), () => this.StartRequest(Join()));
    }

    private IEnumerator Join()
    {
        using var request = Remote.JoinClanTeam(eventId, clanId);
        yield return ClanRequests.Wait(request, "Common.Loading");
        if (request.status != RemoteRequestStatus.OK)
        {
            ReportError("onJoinClanteam_error", request.error);
            yield break;
        }
        yield return AlertAndWait("EventAssembleTeamPopup.PlayerJoined");
        yield return Load();
    }

    /// <summary>
    /// With a minimum of 2 and a capacity of 4, one participant is refused, three lead to a
    /// question that names both 3 and 4, and four lead to the plain question.
    /// </summary>
    private void TrySetOut()
    {
        if (_secondsLeft <= 0)
            this.StartRequest(AlertTooLate());
        else if (_participants.Count < _minAmount)
            AlertPopup.Create(Localization.GetMessageFormat("EventAssembleTeamPopup.BadAmount", _minAmount));
        else
            PromptPopup.Ask(
                _participants.Count < teamCapacity
                    ? Localization.GetMessageFormat("EventAssembleTeamPopup.NonFullComplete", _participants.Count, teamCapacity)
                    : Localization.GetMessage("EventAssembleTeamPopup.ToComplete"),
                () => this.StartRequest(SetOut()));
    }

    private IEnumerator AlertTooLate()
    {
        yield return AlertAndWait("EventAssembleTeamPopup.BadTime");
        End();
    }

    private IEnumerator SetOut()
    {
        using var request = Remote.CloseAssembleClanTeam(eventId, clanId, _participants.Count);
        yield return ClanRequests.Wait(request, "Common.Loading");
        if (request.status == RemoteRequestStatus.OK)
            End();
        else
            ReportError("onCloseAssembleClanteam_error", request.error);
    }

    /// <summary>
    /// Reached from Update, AlertTooLate and SetOut. The callback runs before Close is called.
    /// </summary>
    private void End()
    {
        if (fromMessage)
            Spawn(Prototype<ClansPopupChat>());
        action?.Invoke();
        Close();
    }

    /// <summary>
    /// Yields frame by frame until the alert is gone, so callers go on after the player has
    /// dismissed it.
    /// </summary>
    private static IEnumerator AlertAndWait(string key)
    {
        var alert = AlertPopup.Create(Localization.GetMessage(key));
        while (alert != null)
            yield return null;
    }
}
