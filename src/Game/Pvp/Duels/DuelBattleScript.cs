using System.Collections;

namespace Hexbanner;

/// <summary>A duel against a recorded army. Until its result is known, it stands as lost.</summary>
public sealed class DuelBattleScript : DuelBattleScriptBase
{
    public int enemyId;

    /// <summary>Which of the player's unfinished duels this is.</summary>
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

    /// <summary>Writes the duel down as lost, and gives the number by which it is found again.</summary>
    public static int RegisterPendingDuel(int enemyId, bool isOnline)
    {
        var duel = Player.current.pendingDuel ??= new PlayerPendingDuel();
        duel.Clear();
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

    /// <summary>Forgets the unfinished duel: the server knows its result.</summary>
    public static void RemovePendingDuel(int enemyId, int randomId, bool isOnline)
    {
        if (FindPendingDuel(enemyId, randomId, isOnline) is null)
            return;
        Player.current.pendingDuel = null;
        Player.current.Save(false);
    }

    /// <summary>Tells the server how the duel has ended. What it doesn't hear stays written down for later.</summary>
    public static IEnumerator ConfigureBattleResult(int enemyId, int pendingRandomId, bool online, bool ignoreRating, int kills)
    {
        var player = Player.current;
        var report = new RemoteEndDuelData(
            enemyId, BattleResult.win, online, ignoreRating, kills, enemyLossFactor, scene.onlineLoss, player.onlineArenaBattle,
            player.onlineHuntBattle);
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
        if (enemyId != 0)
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
