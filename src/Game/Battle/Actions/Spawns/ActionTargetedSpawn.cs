namespace Hexbanner;

/// <summary>Summons creatures of one kind.</summary>
public class ActionTargetedSpawn : ActionTargetedSpawnBase
{
    // The rules for the number of summoned creatures; the first one that yields any applies.
    public int spawnCountPercent;
    public int spawnLeadershipPercent;

    /// <summary>Leadership for each creature of the owner.</summary>
    public int spawnLeadership;

    public int spawnCount;
    public int spawnMinCount;

    public Creature? creature;

    public override bool IsAvailable() => base.IsAvailable() && GetCount(null) > 0;

    public override void OnSuccess(FieldTile target) { }

    public override int GetCount(FieldTile? target) => Math.Max(spawnMinCount, Summons.Count(
        owner, creature, spawnCountPercent, spawnLeadershipPercent, spawnLeadership * casterCount, spawnCount));

    public override Creature? GetCreature(FieldTile? target) => creature;
}
