/*
 * Shows a duel invitation or its result, and leads the player from the card into the battle.
 * Configure stores the mode, the connected players and the count of each side, which the later
 * steps read. OnDuelPressed sends a duel of one against one straight to StartBattle, while a 2x2
 * duel first goes through the list of players and ChooseSide. StartBattle opens the army popup,
 * and its start action opens the matching. If the 2x2 search reports a full side,
 * OnCustomDuelError offers the other one and StartBattle runs again.
 */
namespace Hexbanner;

/// <summary>An invitation to a friendly duel, one against one or two against two, and later its result.</summary>
public sealed class ClansPopupChatMessageDuel : ClansPopupChatInvitation
{
    /// <summary>
    /// Error codes of the 2x2 search, compared in OnCustomDuelError.
    /// </summary>
    private const string FULL_LEFT_ERROR = "full_left", FULL_RIGHT_ERROR = "full_right", FULL_TEAM_ERROR = "full_team";
    private const int TeamSize = 2;

    private DuelsBattleMode _mode;
    private string _connectedPlayers = "";
    private int _leftCount, _rightCount;

    public static ClansPopupChatMessageDuel Add(Transform parent) => AddView<ClansPopupChatMessageDuel>(parent, AddCard);

    public void Configure(JObject message)
    {
        // ResolvePlayer adds to these counts, so without the reset a second Configure would count
        // the same players twice.
        _leftCount = 0;
        _rightCount = 0;
        _mode = (DuelsBattleMode)message.Int("mode", -1);
        ReadTeams(message.String("body"));
        // Any mode other than Custom2x2 is handled as one against one.
        var isTeam = _mode == DuelsBattleMode.Custom2x2;
        if (message.Bool("isOver"))
        {
            var author = isTeam ? JoinNames(message.Array("ally")) : Escape(message.String("author"));
            var enemy = isTeam ? JoinNames(message.Array("enemy")) : Escape(message.String("enemy"));
            // The text takes the winner first, so a defeat swaps the names: if Ann invited Bob and
            // lost, it gets Bob, Ann.
            ShowOver(message.Bool("win")
                ? Format("ClansPopupChatMessageDuel.Win", author, enemy)
                : Format("ClansPopupChatMessageDuel.Win", enemy, author));
            return;
        }
        var suffix = isTeam ? " 2x2" : "";
        if (self)
            ShowOpen(Localization.GetMessage("ClansPopupChatMessageDuel.YouAskDuel") + suffix, "", null, "sword_green_circle");
        else
        {
            var author = Grey + Escape(message.String("author")) + EndOfColor;
            // The rank is added only when it is above zero; otherwise the name stands alone.
            ShowOpen(message.Int("authorRank") is > 0 and var rank ? Format("ClansPopupChatMessageDuel.AuthorRank", author, rank) : author,
                Localization.GetMessage("ClansPopupChatMessageDuel.InviteToDuel") + suffix, "ClansPopupChat.Join2", "sword_green_circle");
        }
    }

    /// <summary>
    /// Needs exactly two names; a missing list or another count gives an empty string. The joined
    /// text is escaped here, so callers must not escape it again.
    /// </summary>
    private static string JoinNames(JArray? names) => names is { Count: 2 }
        ? Escape($"{names[0].String()} {Localization.GetMessage("Common.And")} {names[1].String()}")
        : "";

    private void ReadTeams(string? body)
    {
        if (string.IsNullOrEmpty(body) || JValue.FromJson(body) is not JObject teams || teams.Array("pArmy") is not { Count: > 0 } players)
            return;
        // ResolvePlayer changes the side counts while the query runs. Concat enumerates it once; a
        // second enumeration would count every player again.
        var others = string.Concat(players.Select(ResolvePlayer).Where(line => line != "").Select(line => line + "\n"));
        _connectedPlayers = others == "" ? "" : Format("ClansPopupChatMessageDuel.Connected", others);
    }

    /// <summary>
    /// An entry holds a name, a list of three creatures and a side, 0 for left and 1 for right. An
    /// entry with another number of values gives an empty line and isn't counted.
    /// </summary>
    private string ResolvePlayer(JValue? entry)
    {
        if (entry is not JArray { Count: 3 } values)
            return "";
        var side = values[2].Int(-1);
        _leftCount += side == 0 ? 1 : 0;
        _rightCount += side == 1 ? 1 : 0;
        var name = values[0].String();
        // The player doesn't need to see himself in the list, but he takes up a place, so this
        // check has to stay after the counting.
        if (name == player.cache.name)
            return "";
        var creatures = values[1] is JArray { Count: 3 } army
            ? string.Join(", ", army.Select(creature => CreatureMetadata.Find(creature.String())?.title ?? ""))
            : "";
        var place = Localization.GetMessage(side == 0 ? "ClansPopupChatMessageDuel.Left" : "ClansPopupChatMessageDuel.Right");
        return $"{place}: {Shorten(name)} ({creatures})";
    }

    protected override void OnDuelPressed()
    {
        if (_mode != DuelsBattleMode.Custom2x2)
        {
            StartBattle(DuelsBattleSide.Unknown);
            return;
        }
        // The list of players arrives from the server shortly after the invitation.
        if (_connectedPlayers == "")
            ChooseSide();
        else
            PromptPopup.Ask(_connectedPlayers, ChooseSide);
    }

    /// <summary>
    /// The counts date from the last Configure: with one player at the left and two at the right,
    /// only the left can be chosen. A side may fill up in the meantime, which the search then
    /// reports as an error.
    /// </summary>
    private void ChooseSide()
    {
        var popup = Popup.Spawn(Popup.Prototype<ClanDuelSidePopup>());
        popup.onSideAccept = StartBattle;
        popup.leftAvailable = _leftCount < TeamSize;
        popup.rightAvailable = _rightCount < TeamSize;
    }

    /// <summary>
    /// Runs again with the other side after SuggestTeam, so it sets up a new popup each time. A
    /// duel of one against one passes Unknown as its side.
    /// </summary>
    private void StartBattle(DuelsBattleSide side)
    {
        player.isWeakArmy = false;
        var popup = Popup.Spawn(Popup.Prototype<DuelStartPopup>());
        var isTeam = _mode == DuelsBattleMode.Custom2x2;
        popup.hideTrim = true;
        popup.ignoreMinLead = true;
        popup.isCustom2x2Battle = isTeam;
        popup.startButton.text = Localization.GetMessage("BattleStartPopup.Fight");
        // The matching is made when the popup starts the battle, not when it opens. Only the team
        // search gets the error and cancel handlers; the other branch ends with its own popup.
        popup.onStart = () =>
        {
            var matching = new DuelsMatching(_mode, side, trimLeadership: true, eventId: 0, duelId: id, friendlyPvp: true);
            if (!isTeam)
            {
                PvpMatchingPopup.Create(matching);
                return;
            }
            var search = PvpTeamMatchingPopup.CreatePvp(matching);
            search.onErrorOccured = OnCustomDuelError;
            search.onCancelAction = OnComplete;
        };
    }

    /// <summary>
    /// A full side leads to an offer of the opposite one. When both are full there is nothing to
    /// offer, so only an alert appears, as for any other error.
    /// </summary>
    private void OnCustomDuelError(string? error)
    {
        switch (error)
        {
            case FULL_LEFT_ERROR:
                SuggestTeam(DuelsBattleSide.Right);
                break;
            case FULL_RIGHT_ERROR:
                SuggestTeam(DuelsBattleSide.Left);
                break;
            default:
                ClanRequests.Alert(error == FULL_TEAM_ERROR ? "ClansPopupChatMessageDuel.FullTeam" : PvpMatchingPopup.GetFailureKey(error));
                break;
        }
    }

    private void SuggestTeam(DuelsBattleSide side) =>
        PromptPopup.Ask(Localization.GetMessage("ClansPopupChatMessageDuel.FullTeam2"), () => StartBattle(side));
}
