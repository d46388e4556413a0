namespace Hexbanner;

/// <summary>Summons thorns, whose number depends on the owner's count.</summary>
public sealed class ActionTargetedSpawnDruidThorn : ActionTargetedSpawn
{
    public override int GetCount(FieldTile? target) =>
        Math.Max(spawnMinCount, owner != null ? Summons.CountFor(owner.count * spawnLeadership, creature) : 0);
}
