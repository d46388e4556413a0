namespace Hexbanner;

// The leadership trim: players with "trimLeadership" get their stacks cut to what the weakest of the other heroes can lead.
public partial class PvpBattleConfiguration
{
    private void TrimLeadership()
    {
        var (trimmed, free) = (_players.Where(IsTrimmed).ToList(), _players.Where(player => !IsTrimmed(player)).ToList());
        if (trimmed.Count == 0)
            return;
        var limits = (free.Count > 0 ? free : trimmed).Select(GetMeanLeadership).OfType<int>().ToList();
        if (limits.Count == 0)
            return;
        foreach (var player in trimmed)
            TrimArmy(player, limits.Min());
    }

    private static bool IsTrimmed(DuelsEnemy player) => player.extra.Bool("trimLeadership");

    /// <summary>The hero's leadership, averaged over the stacks of his squad. Null without a squad.</summary>
    private static int? GetMeanLeadership(DuelsEnemy player)
    {
        var values = new int[Tables.PlayerAttributes.Length];
        Player.CalculateAttributesValues(player, values, -1);
        var (sum, count) = (0, 0);
        foreach (var unit in player.army ?? [])
            if (CreatureMetadata.Find(unit.type) is { } creature)
            {
                var place = Array.IndexOf(Tables.PlayerAttributes, CreatureMetadata.LeadershipAttributes[(int)creature.profession]);
                sum += place < 0 ? 0 : values[place];
                count++;
            }
        return count == 0 ? null : sum / count;
    }

    private static void TrimArmy(DuelsEnemy player, int leadership)
    {
        var army = player.army ?? [];
        for (var i = 0; i < army.Length; i++)
            if (CreatureMetadata.Find(army[i].type) is { } creature)
                army[i].count = Math.Min(army[i].count, Math.Max(1, leadership / Math.Max(1, creature.leadership)));
    }
}
