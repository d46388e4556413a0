/*
 * Shows a patrol team from a server reply and refreshes it while the popup is open. OnConfigure
 * wires the buttons and starts Load, which sends the request from Ask, passes the data to Read and
 * then to ShowTeam. Read both validates the data and stores the faction fields, so it must have
 * returned null before ShowTeam uses them. StartBattle hands the same fields on to the battle
 * popup.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The player's patrol team with everyone's points, and the button that starts his next patrol battle.</summary>
public sealed partial class EventPatrolTeamPopup : Popup
{
    private const float LoadingDelay = 0.5f, SecondsToRefresh = 15;

    /// <summary>
    /// The numbers are those in the server's rows, and the names complete the localization key in
    /// ShowTeam: 2 becomes "Common.ClanteamLeader". Renaming a member therefore changes the key.
    /// </summary>
    public enum Role { Team = 1, Leader }

    /// <param name="heroes">How many factions the member has already used.</param>
    /// <param name="disabled">The member has left the clan.</param>
    public sealed record Participant(int id, string name, Role role, int heroes, int points, bool disabled);

    public QvButtonBase _buttonClose;
    public QvButtonBase _buttonHelp;
    public TextButton _buttonTop;
    public TextButton _buttonApply;
    public QvTextMesh factionsLabel;
    public Countdown restTimer;
    public QvOpacityController restNode;
    public DataList members;

    /// <summary>Set by who opens the popup.</summary>
    public PatrolTerms patrol = new(0, 0, 0, 0);

    /// <summary>
    /// Each reply that gets this far in Read replaces the list instead of changing it, so a battle
    /// popup that was opened earlier keeps the list it was given.
    /// </summary>
    private List<CreatureFaction> _usedFactions = [];
    private int _factions;
    private int _totalFactions;
    /// <summary>
    /// Stays false after a failed first request, so CheckLoading goes on returning true.
    /// </summary>
    private bool _isLoaded;

    private static Player player => Player.current;

    private static float restSeconds => player.teamFightBattleTimer + player.teamFightCancelTimer;

    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        _buttonClose.Tap = CloseHandler;
        patrol.Explain(_buttonHelp);
        _buttonTop.Tap = _ =>
        {
            // The terms are assigned after Spawn returns, so they must be in place before the new
            // popup's OnConfigure binds its help button to them.
            Spawn(Prototype<EventPatrolTopPopup>()).patrol = patrol;
            Close();
        };
        _buttonApply.Tap = _ => StartBattle();
        StartCoroutine(Load());
    }

    private IEnumerator Load()
    {
        using var request = Ask();
        yield return LoadingPopup.WaitFor(request, Localization.GetMessage("Common.Loading"), LoadingDelay);
        var data = request.result.Object("data");
        var error = request.status != RemoteRequestStatus.OK ? "onRequest_patrol_error" : Read(data);
        if (error is not null)
        {
            ReportError(error, request.error);
            yield break;
        }
        ShowTeam(data!);
        _isLoaded = true;
        // Starts only after a valid first reply. A later reply that Read rejects isn't reported,
        // and the rows already on screen stay.
        this.Follow(SecondsToRefresh, Ask, result =>
        {
            if (Read(result.Object("data")) is null)
                ShowTeam(result.Object("data")!);
        });
    }

    private RemoteRequest Ask() => Remote.GetPatrolTeam(patrol.eventId, player.cache.clans.id);

    private void ShowTeam(JObject data)
    {
        // Counts the listed factions, not _factions, which only feeds the label. With one used of
        // 3 the button is enabled; with three used it isn't.
        _buttonApply.IsEnabled = _usedFactions.Count < _totalFactions;
        factionsLabel.text = Localization.GetMessageFormat("EventPatrolTeamPopup.Heroes", _factions, _totalFactions);
        members.Fill([.. data.Array("team")!.Select(row => ReadMember((JArray)row!)).Index()], (entry, member) => PatrolRow.Add(
            entry, member.Index + 1, member.Item.name, member.Item.points, Localization.GetMessage("Common.Clanteam" + member.Item.role),
            $"{member.Item.heroes}/{_totalFactions}", member.Item.id == player.userId, member.Item.disabled));
    }

    /// <summary>Returns the tag of the first validation error, or null.</summary>
    private string? Read(JObject? data)
    {
        if (data is null)
            return "onRequest_patrol_bad_data";
        // The default of -1 makes a missing count an error, while 0 is accepted.
        _factions = data.Int("factions", -1);
        _totalFactions = data.Int("totalFactions", -1);
        if (_factions < 0 || _totalFactions < 0)
            return "onRequest_patrol_parse_factions_error";
        if (data.Array("usedFactions") is not { } used)
            return "onRequest_patrol_parse_usedFactions_error";
        _usedFactions = [.. used.Select(faction => (CreatureFaction)faction.Int(-1))];
        if (_usedFactions.Exists(faction => faction < 0))
            return "onRequest_patrol_parse_usedFactions_item_error";
        if (data.Array("team") is not { } team)
            return "onRequest_patrol_bad_team_data";
        // ReadMember indexes six columns without checking, so the length is checked here. An empty
        // team passes.
        return team.All(row => row is JArray { Count: 6 }) ? null : "onRequest_patrol_bad_team";
    }

    /// <summary>
    /// For example, [0, "Ilda", 2, 1, 45, 0] is a leader with one faction used and 45 points who is
    /// still in the clan.
    /// </summary>
    private static Participant ReadMember(JArray row) =>
        new(row[0].Int(), row[1].String() ?? "", (Role)row[2].Int(), row[3].Int(), row[4].Int(), row[5].Int() == 1);

    protected override void EachFrame()
    {
        base.EachFrame();
        // Compares two yes-or-no answers, so the body runs only in a frame where the rest time
        // starts or ends, not in each one.
        if (restSeconds > 0 != restNode.opacity > 0)
        {
            restNode.opacity = restSeconds > 0 ? 1 : 0;
            restTimer.Follow(() => restSeconds);
        }
    }

    private void StartBattle()
    {
        if (EventMainPopup.CheckRestTime())
            return;
        var popup = Spawn(Prototype<DuelsFactionFightStartPopup>());
        popup.usedFactions = _usedFactions;
        popup.totalFactions = _totalFactions;
        popup.eventId = patrol.eventId;
        popup.eventType = EventType.Patrol;
        popup.battleTimer = patrol.patrolBattleTimer;
        popup.battleCancel = patrol.patrolBattleCancel;
    }
}
