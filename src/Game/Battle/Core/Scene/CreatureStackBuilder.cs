namespace Hexbanner;

/// <summary>Creates a stack from the creature on the same object.</summary>
public sealed class CreatureStackBuilder : CreatureStackBuilderBase
{
    public int count;

    public override bool Configure(BattlePlayerBase player) => GetComponent<Creature>() is not null;

    public override Creature ConfigureStack(CreatureStack stack, BattlePlayerBase player)
    {
        stack.count = count;
        Destroy(this);
        return GetComponent<Creature>()!;
    }
}

/// <summary>Creates a stack of a single creature: a boss, or a machine without a number on its plate.</summary>
public sealed class SingleStackBuilder : CreatureStackBuilderBase
{
    /// <summary>The key in the script data of such stacks: their number is never adjusted.</summary>
    public const string SingleUnitKey = "SingleUnit";

    public override bool Configure(BattlePlayerBase player) => GetComponent<Creature>() is not null;

    public override Creature ConfigureStack(CreatureStack stack, BattlePlayerBase player)
    {
        var creature = GetComponent<Creature>()!;
        var isBoss = creature.metadata.isBoss;
        stack.count = 1;
        stack.indicationType = isBoss ? CreatureStackIndicationType.Boss : CreatureStackIndicationType.None;
        stack.showHealthBar = !isBoss;
        stack.scriptData[SingleUnitKey] = null;
        Destroy(this);
        return creature;
    }
}
