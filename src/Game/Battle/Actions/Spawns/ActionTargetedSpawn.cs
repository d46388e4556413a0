namespace Hexbanner;

/// <summary>Summons creatures of one kind.</summary>
public class ActionTargetedSpawn : ActionTargetedSpawnBase
{
    // How many come: the first rule that gives any decides.
    public int spawnCountPercent;
    public int spawnLeadershipPercent;

    /// <summary>For each summoner.</summary>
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
