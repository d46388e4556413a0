using System.Collections;

namespace Hexbanner;

/// <summary>What all duels share: a set of obstacles that both devices choose alike, and medals for the duel chest.</summary>
public abstract partial class DuelBattleScriptBase : BattleSceneScript
{
    /// <summary>The seed that chooses the arena's set of obstacles. Null for the first set.</summary>
    public int? arenaRandomSeed;

    public bool medalsEnabled = true;

    /// <summary>Medals that enemies have dropped in this battle.</summary>
    public int medals;

    /// <summary>Medals that were added to the duel chest at the end.</summary>
    public int medalsReported;

    protected static BattleScene scene => BattleScene.current;
    protected static PlayerCacheVars rules => Player.current.cache.vars;

    public virtual int maxAmountMedals => rules.maxAmountMedals;

    /// <summary>The share of the enemies' leadership that was killed, from 0 to 1.</summary>
    public static float enemyLossFactor
    {
        get
        {
            var enemies = new[] { scene.cpuPlayer, scene.duelEnemyPlayer }
                .Where(side => side != null).SelectMany(side => side!.totalArmy).ToList();
            var full = BattleConfiguration.CalcFullLeadership(enemies);
            return MathF.Abs(full) > float.Epsilon ? BattleConfiguration.CalcDeadLeadership(enemies) / full : 0;
        }
    }

    protected override IEnumerator? OnConfigure()
    {
        var sets = scene.placeables == null ? [] : Enumerable.Range(0, scene.placeables.childCount)
            .Select(scene.placeables.GetChild).Where(child => child.gameObject.GetComponent<DuelArenaObstacles>() != null).ToList();
        var chosen = arenaRandomSeed is { } seed && sets.Count > 1 ? new BattleRandom(seed).Range(0, sets.Count) : 0;
        for (var i = 0; i < sets.Count; i++)
            sets[i].gameObject.SetActive(i == chosen);
        return null;
    }

    protected override IEnumerator? OnLoaded()
    {
        medals = 0;
        return null;
    }

    protected override IEnumerator? OnWin() => ReportMedals(true);

    protected override IEnumerator? OnLose() => ReportMedals(false);

    private IEnumerator? ReportMedals(bool win)
    {
        if (!medalsEnabled)
            return null;
        var player = Player.current;
        player.medalsReported = medalsReported = CalculateMedals(win);
        if (!player.chestDuels.isAvailableMedals())
            medalsReported = 0;
        player.chestDuels.ReportMedals(medalsReported);
        return null;
    }

    public virtual int CalculateMedals(bool win) => GetMedalsByMode(win);

    protected int GetMedalsByMode(bool win)
    {
        if (Player.current.onlineArenaBattle || Player.current.onlineHuntBattle)
            return 0;
        if (rules.duelStarsMode == 0)
            return win ? rules.medalsOfVictory : medals;
        return (int)MathF.Floor(enemyLossFactor * (BattleResult.isPvpBattle ? PvpBattleScriptBase.MedalsOfVictory : rules.medalsOfVictory));
    }
}
