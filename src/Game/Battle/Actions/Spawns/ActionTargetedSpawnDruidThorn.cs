namespace Hexbanner;

/// <summary>Thorns, as many as the druids can call.</summary>
public sealed class ActionTargetedSpawnDruidThorn : ActionTargetedSpawn
{
    public override int GetCount(FieldTile? target) =>
        Math.Max(spawnMinCount, owner != null ? Summons.CountFor(owner.count * spawnLeadership, creature) : 0);
}
