namespace Hexbanner;

/// <summary>Summons a random creature. Creature and count rule are chosen once for each battle.</summary>
public sealed class ActionTargetedSpawnDemonolog : ActionTargetedSpawn
{
    public ActionTargetingBase[]? targetingsRandom;
    public Creature[]? creatureRandom;

    /// <summary>The weights of the random choice.</summary>
    public int[]? creatureRandomWidth;

    public override void Initialize()
    {
        if (targeting == null)
        {
            var index = PickKind();
            targeting = targetingsRandom![index];
            creature = creatureRandom![index];
        }
        base.Initialize();
    }

    private int PickKind() =>
        Math.Max(0, Utilities.PickByWeight(creatureRandomWidth ?? [], BattleScene.current.random.Range));

    public override int GetCount(FieldTile? target) =>
        Math.Max(spawnMinCount, owner != null ? Summons.CountFor(owner.count * spawnLeadership, creature) : 0);
}
