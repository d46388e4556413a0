namespace Hexbanner;

// Reports the state of a live duel to the server while the battle runs.
public sealed partial class BattleScene
{
    /// <summary>Tells the server of a live duel how the battle stands.</summary>
    public void SendBattleStats()
    {
        if (configuration is not PvpBattleConfiguration { script: { } script } duel || userPlayer == null)
            return;
        if (cpuPlayer != null)
            CountLosses(duel);
        duel.ReportStats(
            script.kills, userPlayer.consumedRunes, userPlayer.startDiamonds - Player.current.diamonds, currentRound,
            userPlayer.refillMana.Sum(), cpuPlayer != null ? totalLoss : 0, GetTeamPoints());
        // Each report contains the points of the previous one.
        GatherTeamStats(duel);
    }

    private void CountLosses(PvpBattleConfiguration duel)
    {
        var enemies = cpuPlayer!.totalArmy.Concat(duelEnemyPlayer != null ? duelEnemyPlayer.totalArmy : []).ToList();
        totalLossLead = BattleConfiguration.CalcDeadLeadership(enemies);
        totalLoss = GetShare(totalLossLead, BattleConfiguration.CalcFullLeadership(enemies));
        if (!duel.isDisconnected)
        {
            onlineLoss = totalLoss;
            onlineLossLead = totalLossLead;
        }
    }

    private static float GetShare(float part, float whole) => MathF.Abs(whole) > float.Epsilon ? part / whole : 0;

    private int GetTeamPoints() =>
        (int)MathF.Ceiling(teamLossLead * Player.current.cache.vars.teamFightPointsFactor);

    /// <summary>The losses of the opposing team. They only count while the opponent is connected.</summary>
    public void GatherTeamStats(BattleConfiguration config)
    {
        if (config is not TeamFightPvpBattleConfiguration duel
            || (Player.current.cache.vars.teamFightOnlineKills && duel.isDisconnected))
            return;
        teamLossLead = GetDeadLeadership(cpuPlayer) + GetDeadLeadership(duelEnemyPlayer);
    }

    private static float GetDeadLeadership(BattlePlayerBase? side) =>
        side != null ? BattleConfiguration.CalcDeadLeadership(side.totalArmy) : 0;
}
