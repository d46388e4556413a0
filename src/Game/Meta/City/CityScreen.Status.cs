/*
 * Asks the server for the state of the event, raid boss, arena, hunt and battle pass, and shows it
 * in the city. RequestStatus sends the requests one after the other through Send, which passes a
 * good reply to its Read method and otherwise sets _hasFailedRequest and runs the matching lock,
 * if there is one. ReopenStones repeats the whole round while that flag is set, so the flag has to
 * be set before it starts. Modes that the player's level doesn't open are locked without a request
 * and don't count as failures.
 */
using System.Collections;

namespace Hexbanner;

// Status requests, sent once per entry: which PvP modes are open, and where a reward waits.
public sealed partial class CityScreen
{
    private const int MinLevelOfCoop = 7;
    private const int MinLevelOfArena = 14;
    private const float FirstRetrySeconds = 10, LongestRetrySeconds = 320;

    /// <summary>A mode may only be locked because the server didn't answer.</summary>
    private bool _hasFailedRequest;

    private bool _duelChestAvailable, _arenaChestAvailable, _huntChestAvailable;
    private bool _canStartRaidbossBattle;
    private JObject? _bossConfig;

    private static bool isClanMember =>
        player.level >= MinLevelOfCoop && cache.clans.id > 0 && cache.clans.role != ClanRole.Candidate;

    /// <summary>Locks the PvP modes while the server can't be reached.</summary>
    private void LockStones()
    {
        _hasFailedRequest = true;
        StoneCoopChangeStatus(false, false, locked: true);
        LockArena();
        LockHunt();
    }

    /// <summary>After a failed request, asks again which modes are open when the server is back and nothing else happens.</summary>
    private IEnumerator ReopenStones()
    {
        // The waits are 10, 20, 40, 80, 160 and then 320 seconds. They only grow after a round of
        // requests: a failed ping or a busy city skips the doubling and waits the same time again.
        for (var seconds = FirstRetrySeconds; _hasFailedRequest;)
        {
            yield return new WaitSeconds(seconds);
            using var ping = Remote.Ping();
            yield return ping;
            if (ping.status != RemoteRequestStatus.OK || !isIdleEffective)
                continue;
            yield return RequestStatus();
            // A server that is there but refuses isn't asked all the time.
            seconds = Math.Min(2 * seconds, LongestRetrySeconds);
        }
    }

    private IEnumerator RequestStatus()
    {
        // Cleared first, so that after the round it tells whether a request of this round has
        // failed.
        _hasFailedRequest = false;
        if (cache.eventMainAvailable)
            yield return Send(Remote.GetMaineventRewardStatus(), ReadEvent);
        if (isClanMember)
            yield return Send(Remote.GetRaidbossStatus(), ReadRaidboss, () => StoneCoopChangeStatus(false, false, locked: true));
        else
            StoneCoopChangeStatus(player.level >= MinLevelOfCoop, false, player.level < MinLevelOfCoop);
        if (player.level >= MinLevelOfArena)
            yield return Send(Remote.GetOnlineArena(), ReadArena, LockArena);
        else
            LockArena();
        if (player.level >= cache.vars.huntMinLevel)
            yield return Send(Remote.GetOnlineHunt(checkHero: true), ReadHunt, LockHunt);
        else
            LockHunt();
        if (player.level >= cache.vars.battlepassMinLevel)
            yield return Send(Remote.GetBattlepassAvailable(), ReadBattlepass);
        if (isClanMember)
            yield return RefreshClan();
    }

    /// <summary>A reply that can't be read counts as a failed request.</summary>
    private IEnumerator Send(RemoteRequest request, Action<JObject> read, Action? whenFailed = null)
    {
        // Waited for outside the try block, as C# allows no yield return in a try block with a
        // catch clause.
        yield return request;
        try
        {
            if (request is { status: RemoteRequestStatus.OK, result: { } result })
            {
                read(result);
                yield break;
            }
        }
        catch (Exception error) when (error is InvalidCastException or FormatException or OverflowException)
        {
            Log.Warning($"The server's answer to the city can't be read: {error.Message}");
        }
        // Also reached when a reader threw halfway, so whenFailed overrides what that reader had
        // already shown.
        _hasFailedRequest = true;
        whenFailed?.Invoke();
    }

    private static void ReadEvent(JObject result)
    {
        if (result.Bool("hasReward"))
            player.watchedEventmainId = -1;
    }

    private void ReadRaidboss(JObject result)
    {
        _canStartRaidbossBattle = result.Bool("canStartRaidbossBattle");
        _bossConfig = result.Object("bossSelectionConfig");
        var isOpen = _bossConfig is not null;
        // No configuration gives the padlock, a configuration without permission to start gives
        // the clock, and both together give the coin.
        StoneCoopChangeStatus(isOpen && _canStartRaidbossBattle, isOpen, !isOpen);
    }

    private void ReadArena(JObject result)
    {
        // Parsed before anything is changed, so a prestige that isn't a number throws while the
        // arena's state is still untouched; Send then locks the arena.
        var prestige = int.Parse(result.Object("extra").String("Prestige") ?? "", System.Globalization.CultureInfo.InvariantCulture);
        var stages = result.Object("data").Array("stages");
        OnlineArenaPopup.Enter(result);
        player.arenaAvailable = true;
        if (stages is not { Count: > 0 })
            return;
        // chestToCollect is used as the index of the next stage. With 5 stages, 4 still compares
        // the prestige with the last one, while 5 means that the arena is complete and must return
        // before stages is indexed.
        var isComplete = player.chestToCollect >= stages.Count;
        StoneArenaChangeStatus(!isComplete, isComplete, false);
        if (isComplete || prestige < stages[player.chestToCollect].Int("neededPrestige"))
            return;
        chestArenaEffect.SetActive(true);
        _arenaChestAvailable = true;
    }

    private void LockArena()
    {
        player.arenaAvailable = false;
        StoneArenaChangeStatus(false, false, locked: true);
    }

    private void ReadHunt(JObject result)
    {
        // Throws a type that Send catches, so a reply without data locks the hunt like a failed
        // request.
        var data = result.Object("data") ?? throw new InvalidCastException("The hunt has no \"data\".");
        var hasAttempts = data.Bool("hasAttempts");
        player.huntFactionTimer = data.Float("huntHeroTimer");
        if (!hasAttempts)
            player.huntAttemptTimer = data.Float("huntAttemptTimer");
        StoneHuntChangeStatus(hasAttempts, !hasAttempts, false, data.Bool("checkHero"));
        if (!data.Bool("chestAvailable") || data.Bool("allCollect"))
            return;
        chestHuntEffect.SetActive(true);
        _huntChestAvailable = true;
    }

    private void LockHunt() => StoneHuntChangeStatus(false, false, locked: true, diamond: false);

    private void ReadBattlepass(JObject result)
    {
        var secondsLeft = result.Double("secondsLeft");
        // Kept as a moment of the local clock, so the countdown needs no further replies: at 100
        // with 3600 seconds left it ends at 3700.
        _battlepassEnd = Time.real + secondsLeft;
        if (secondsLeft <= 0)
            return;
        battlepassObject.SetActive(true);
        ShowBattlepassReward(result.Bool("hasReward"));
        battlepassTimer.Follow(() => _battlepassEnd - Time.real, () =>
        {
            battlepassObject.SetActive(false);
            ShowBattlepassReward(false);
        });
    }

    /// <summary>With forceClose the popup only refreshes the cached clan and closes.</summary>
    private static IEnumerator RefreshClan()
    {
        var refresh = Popup.Spawn(clansPopupClanPrototype);
        refresh.forceClose = true;
        yield return Utilities.WaitForPopup(refresh);
    }
}
