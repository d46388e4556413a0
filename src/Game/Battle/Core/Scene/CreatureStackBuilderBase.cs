namespace Hexbanner;

/// <summary>Below a side's object, stands for a stack that the side gets when it loads its army.</summary>
public abstract class CreatureStackBuilderBase : Component
{
    /// <summary>Whether there is a stack for this side.</summary>
    public abstract bool Configure(BattlePlayerBase player);

    /// <summary>Readies the new stack and returns the creature that joins it.</summary>
    public abstract Creature ConfigureStack(CreatureStack stack, BattlePlayerBase player);
}
