namespace Hexbanner;

/// <summary>Nobody knows what will come: creature and rule are drawn for the battle.</summary>
public sealed class ActionTargetedSpawnDemonolog : ActionTargetedSpawn
{
    public ActionTargetingBase[]? targetingsRandom;
    public Creature[]? creatureRandom;

    /// <summary>Weights.</summary>
    public int[]? creatureRandomWidth;

    public override void Initialize()
    {
        if (targeting == null)
        {
            var index = DrawKind();
            targeting = targetingsRandom![index];
            creature = creatureRandom![index];
        }
        base.Initialize();
    }

    private int DrawKind() =>
        Math.Max(0, Utilities.DrawByWeight(creatureRandomWidth ?? [], BattleScene.current.random.Range));

    public override int GetCount(FieldTile? target) =>
        Math.Max(spawnMinCount, owner != null ? Summons.CountFor(owner.count * spawnLeadership, creature) : 0);
}
