/*
 * Collects what a finished battle contributes to the main event or to additional content, hands it
 * to the current player's report methods and then saves the player. BattleScene.EndMode calls both
 * entry points after the rewards are paid. The points rest on the loss totals that SendBattleStats
 * and GatherTeamStats gathered during the battle.
 */
using System.Globalization;

namespace Hexbanner;

// Reports the end of a battle to the events that run on the server.
public sealed partial class BattleScene
{
    public void TryUpdateMaineventData(bool win)
    {
        var killed = cpuPlayer != null ? GetClassNames(cpuPlayer.totalArmy.Where(stack => stack.isDead)) : [];
        var healed = userPlayer != null ? userPlayer.spellsAppliedHeal : 0;
        var counts = configuration
            is PatrolPvpBattleConfiguration or OnlinePointsPvpBattleConfiguration or TeamFightPvpBattleConfiguration;
        // Without kills and healing there is nothing to report, except in the three modes that
        // count points.
        if (killed.Length == 0 && healed <= 0 && !counts)
            return;
        // The player's own army is sent only after a victory that counts; otherwise the list is
        // empty.
        var army = win && CountsArmy() && userPlayer != null ? GetClassNames(userPlayer.totalArmy) : [];
        var (teamStat, patrolStat, onlinePoints) = (default(string[]), default(string[]), 0);
        var rules = Player.current.cache.vars;
        // The points are also kept in teamFightPoints, because ShowResult passes that field to the
        // result popup later.
        if (configuration is TeamFightPvpBattleConfiguration)
            teamStat = MakeStat(teamFightPoints = GetTeamPoints());
        if (configuration is PatrolPvpBattleConfiguration)
            patrolStat = MakeStat(
                teamFightPoints = GetPoints(rules.patrolPointsOnlineOnly, rules.patrolPointsForLeadership));
        if (configuration is OnlinePointsPvpBattleConfiguration)
            teamFightPoints = onlinePoints =
                GetPoints(rules.eventmainPointsOnlineOnly, rules.eventmainPointsForLeadership);
        Player.current.ReportMainEvent(
            killed, healed, army, teamStat, onlinePoints, patrolStat, (int)MathF.Round(battleTime));
        Player.current.Save(false);
    }

    /// <summary>
    /// One name per stack, so two stacks of the same creature give the name twice.
    /// </summary>
    private static string[] GetClassNames(IEnumerable<CreatureStack> army) =>
        [.. army.Select(stack => stack.creature.metadata.className)];

    /// <summary>Victories over other players count, unless the player has opted out of being matched with them.</summary>
    private bool CountsArmy() => !isRaidbossBattle && configuration switch
    {
        PvpBattleConfiguration => true,
        DuelBattleConfiguration => Player.current.duelSettings.matchMode != DuelsMatchingMode.OnlineRarely,
        _ => false,
    };

    /// <summary>
    /// Rounds up, so a fraction earns a full point: a loss of 25 at 0.5 per leadership gives 13.
    /// The online total stays at its last value while the opponent is disconnected.
    /// </summary>
    private int GetPoints(bool onlineOnly, float forLeadership) =>
        (int)MathF.Ceiling((onlineOnly ? onlineLossLead : totalLossLead) * forLeadership);

    private static string[] MakeStat(int points)
    {
        var faction = (int)Player.current.faction;
        return [faction.ToString(CultureInfo.InvariantCulture), points.ToString(CultureInfo.InvariantCulture)];
    }

    public void TryUpdateAdditionalContent(string type, string node, bool win)
    {
        var army = cpuPlayer != null ? cpuPlayer.totalArmy : [];
        // The defeated part of the enemy's leadership: 250 of 1000 is reported as 25 percent. An
        // empty army gives 0 instead of a division by zero.
        var share = GetShare(
            BattleConfiguration.CalcDeadLeadership(army), BattleConfiguration.CalcFullLeadership(army));
        Player.current.ReportAdditionalContent(type, node, win, (int)MathF.Round(share * 100));
        Player.current.Save(false);
    }
}
