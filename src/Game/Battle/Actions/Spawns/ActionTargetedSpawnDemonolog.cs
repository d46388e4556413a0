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
            (targeting, creature) = (targetingsRandom![index], creatureRandom![index]);
        }
        base.Initialize();
    }

    private int DrawKind()
    {
        var weights = creatureRandomWidth ?? [];
        var drawn = BattleScene.current.random.Range(0, weights.Sum());
        for (var i = 0; i < weights.Length; i++)
        {
            if (weights[i] > drawn)
                return i;
            drawn -= weights[i];
        }
        return 0;
    }

    public override int GetCount(FieldTile? target) =>
        Math.Max(spawnMinCount, owner != null ? Summons.CountFor(owner.count * spawnLeadership, creature) : 0);
}
