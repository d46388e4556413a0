/*
 * Shows the ladder of patrol teams from a single server reply, without refreshing it. OnConfigure
 * wires the buttons and starts Load, which checks the rows, turns each into a ParticipantTeam with
 * Read and draws it through PatrolRow. The reply also says whether the player has a team, which
 * decides if OpenTeam swaps this popup for the team popup or shows an alert.
 */
using System.Collections;
using System.Globalization;

namespace Hexbanner;

/// <summary>The ladder of all patrol teams in the current event.</summary>
public sealed partial class EventPatrolTopPopup : Popup
{
    private const float LoadingDelay = 0.5f;

    /// <param name="created">Seconds since the team has set out.</param>
    /// <param name="team">A line for each member with his points.</param>
    public sealed record ParticipantTeam(string name, long created, int points, string team);

    public QvButtonBase _buttonClose;
    public QvButtonBase _buttonHelp;
    public TextButton _buttonTeam;
    public DataList teams;

    /// <summary>Set by who opens the popup.</summary>
    public PatrolTerms patrol = new(0, 0, 0, 0);

    private bool _hasTeam;
    private bool _isLoaded;

    protected override bool CheckLoading() => !_isLoaded;

    protected override void OnConfigure()
    {
        _buttonClose.Tap = CloseHandler;
        patrol.Explain(_buttonHelp);
        _buttonTeam.Tap = _ => OpenTeam();
        StartCoroutine(Load());
    }

    private void OpenTeam()
    {
        if (!_hasTeam)
        {
            AlertPopup.Create(Localization.GetMessage("EventPatrolTopPopup.NonTeam"));
            return;
        }
        Spawn(Prototype<EventPatrolTeamPopup>()).patrol = patrol;
        Close();
    }

    private IEnumerator Load()
    {
        using var request = Remote.GetPatrolTop(patrol.eventId);
        yield return LoadingPopup.WaitFor(request, Localization.GetMessage("Common.Loading"), LoadingDelay);
        var data = request.status == RemoteRequestStatus.OK ? request.result.Object("data") : null;
        // One error tag covers both a failed request and malformed rows. An empty ladder is valid
        // and gives an empty list.
        if (data.Array("top") is not { } top || !top.All(row => row is JArray { Count: 4 }))
        {
            ReportError("onRequest_patrol_bad_top", request.error);
            yield break;
        }
        _hasTeam = data.Bool("hasTeam");
        // Teams that all members have left aren't listed.
        var listed = top.Cast<JArray>().Where(row => row[3] is JArray { Count: > 0 }).Select(Read);
        // Places are numbered after the filter, so they have no gaps: if the second of three teams
        // is empty, the third is shown as 2.
        teams.Fill([.. listed.Index()], (entry, team) => PatrolRow.Add(
            entry, team.Index + 1, team.Item.name, team.Item.points, Utilities.MakeTime(team.Item.created), "", isOwn: false, isGone: false,
            team.Item.team));
        _isLoaded = true;
    }

    private static ParticipantTeam Read(JArray row)
    {
        var name = (row[0].String() ?? "").EscapeMarkup();
        // The cast relies on Load having let through only rows with a member array. Entries that
        // aren't pairs are skipped. Names are escaped here because PatrolRow puts this text into
        // the hint unchanged.
        var members = ((JArray)row[3]!).OfType<JArray>().Where(member => member.Count == 2)
            .Select(member => $"{(member[0].String() ?? "").EscapeMarkup()}: {member[1].Int()}");
        // The time arrives as text, such as "87000". TryParse leaves 0 if it can't be read, so the
        // row is still listed.
        _ = long.TryParse(row[2].String(), NumberStyles.Integer, CultureInfo.InvariantCulture, out var created);
        return new(name, created, row[1].Int(), string.Join('\n', members));
    }
}
