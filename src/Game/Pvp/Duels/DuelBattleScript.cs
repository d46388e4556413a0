using System.Collections;

namespace Hexbanner;

/// <summary>The script of a duel against a recorded army. The duel is saved as lost when it begins, and its result reported at the end.</summary>
public sealed class DuelBattleScript : DuelBattleScriptBase
{
    public int enemyId;

    /// <summary>Identifies this duel in <see cref="Player.pendingDuel"/>.</summary>
    public int randomId;

    public int league;

    protected override IEnumerator? OnLoaded()
    {
        randomId = RegisterPendingDuel(enemyId, isOnline: false);
        yield return SaveManager.Save(Player.current, true);
        scene.showEncountered = false;
        yield return base.OnLoaded();
    }

    protected override IEnumerator? OnShow()
    {
        yield return base.OnShow();
        yield return LeagueAnimation.Show(league);
    }

    protected override IEnumerator? OnConfigureBattleResult()
    {
        yield return base.OnConfigureBattleResult();
        yield return ConfigureBattleResult(enemyId, randomId, false, false, 0);
    }

    /// <summary>Saves the duel as lost, in case the game ends before its result is reported. Returns its random id.</summary>
    public static int RegisterPendingDuel(int enemyId, bool isOnline)
    {
        var duel = Player.current.pendingDuel ??= new PlayerPendingDuel();
        duel.Clear();
        duel.enemyLossFactor = null;
        (duel.enemyId, duel.isOnline, duel.ignoreRating) = (enemyId, isOnline, isOnline);
        duel.randomId = GlobalRandom.Range(int.MinValue, int.MaxValue);
        Player.current.Save(false);
        return duel.randomId;
    }

    /// <summary>The player's unfinished duel, if it is still this one.</summary>
    private static PlayerPendingDuel? FindPendingDuel(int enemyId, int randomId, bool isOnline) =>
        Player.current.pendingDuel is { } duel && (duel.enemyId, duel.randomId, duel.isOnline) == (enemyId, randomId, isOnline)
            ? duel
            : null;

    /// <summary>Removes the pending duel after the server has settled it.</summary>
    public static void RemovePendingDuel(int enemyId, int randomId, bool isOnline)
    {
        if (FindPendingDuel(enemyId, randomId, isOnline) is not null)
            ClearPendingDuel();
    }

    /// <summary>Removes any pending duel.</summary>
    public static void ClearPendingDuel()
    {
        Player.current.pendingDuel = null;
        Player.current.Save(false);
    }

    /// <summary>
    /// Reports a duel that the server hasn't received. One that the player has left by closing the game counts as lost, and he is told.
    /// Live duels that were left are settled by the server. Without it, the next visit or the window of the duels tries it again.
    /// </summary>
    public static IEnumerator ReportLeftDuel()
    {
        if (Player.current.pendingDuel is not { } pending)
            yield break;
        // Only a duel that has ended knows how much of the enemy's army has fallen.
        var isFinished = pending.enemyLossFactor is not null;
        if (pending.isOnline && !isFinished)
            yield break;
        using var request = Remote.EndDuel(pending.MakeData());
        yield return request;
        if (request.status == RemoteRequestStatus.OK || request.error?.code == "invalid_duel")
            ClearPendingDuel();
        if (request.status != RemoteRequestStatus.OK || isFinished)
            yield break;
        var delta = request.result.Int("delta");
        yield return Utilities.WaitForPopup(AlertPopup.CreateUntilRead(Localization.GetMessage("CityScreen.LeftDuel")
            + (delta == 0 ? "" : " " + Localization.GetMessageFormat("CityScreen.LeftDuelRating", delta))));
    }

    /// <summary>Reports the result to the server. When that fails, the pending duel is kept and reported later.</summary>
    public static IEnumerator ConfigureBattleResult(int enemyId, int pendingRandomId, bool online, bool ignoreRating, int kills)
    {
        var player = Player.current;
        var report = new RemoteEndDuelData(
            enemyId, BattleResult.win, online, ignoreRating, kills, enemyLossFactor, scene.onlineLoss, player.onlineArenaBattle,
            player.onlineHuntBattle)
        {
            hasGivenUp = scene.configuration is PvpBattleConfiguration live && live.offlineModes.HasFlag(PvpBattleOfflineMode.LocalSurrender),
        };
        if (FindPendingDuel(enemyId, pendingRandomId, online) is { } duel)
        {
            duel.win = report.win;
            duel.ignoreRating = ignoreRating;
            duel.kills = kills;
            duel.enemyLossFactor = report.enemyLossFactor;
            duel.onlineLoss = report.onlineLoss;
            duel.isArena = report.isArena;
            duel.isHunt = report.isHunt;
        }
        var (rating, prestige, huntPoints) = (default(int?), default(int?), default(int?));
        // Bosses have the id 0.
        if (enemyId != 0 || scene.isRaidbossBattle)
        {
            var popup = LoadingPopup.Create(Localization.GetMessage("DuelBattleScript.Report"), 0.5f, 1);
            using var request = Remote.EndDuel(report);
            yield return request;
            if (request.status == RemoteRequestStatus.OK)
            {
                rating = ReadDelta(request.result, "delta");
                prestige = ReadDelta(request.result, "prestigeDelta");
                huntPoints = ReadDelta(request.result, "huntPointsDelta");
            }
            if (request.status == RemoteRequestStatus.OK || request.error?.code == "invalid_duel")
                RemovePendingDuel(enemyId, pendingRandomId, online);
            popup.Close();
            while (popup != null)
                yield return null;
        }
        BattleResult.isPvpBattle = online;
        BattleResult.ratingDelta = rating;
        BattleResult.prestigeDelta = prestige;
        BattleResult.huntPointsDelta = huntPoints;
        BattleResult.battleEndPopupPrototype =
            Templates.Load<BattleEndPopup>(scene.isRaidbossBattle ? "Prefabs/BattleEndPopup" : "Prefabs/BattleEndDuelPopup");
    }

    private static int? ReadDelta(JObject? result, string key) => result.IsNull(key) ? null : result.Int(key);
}
