/*
 * Takes the summoned creature from a field, whatever the target tile is, and adds no step of its
 * own on success, which subclasses inherit unless they override it.
 */
namespace Hexbanner;

/// <summary>Summons creatures of one kind.</summary>
public class ActionTargetedSpawn : ActionTargetedSpawnBase
{
    public int spawnCountPercent;
    public int spawnLeadershipPercent;
    public int spawnLeadership;
    public int spawnCount;
    public int spawnMinCount;
    public Creature? creature;

    public override void OnSuccess(FieldTile target) { }
    public override int GetCount(FieldTile? target) => throw new NotImplementedException();
    public override Creature? GetCreature(FieldTile? target) => creature;
}
