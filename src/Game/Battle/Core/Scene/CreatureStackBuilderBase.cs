namespace Hexbanner;

/// <summary>Defines a stack of a side; a child of the side's object, which creates the stack when it loads its army.</summary>
public abstract class CreatureStackBuilderBase : Component
{
    /// <summary>Whether this side gets the stack.</summary>
    public abstract bool Configure(BattlePlayerBase player);

    /// <summary>Initializes the new stack and returns its creature.</summary>
    public abstract Creature ConfigureStack(CreatureStack stack, BattlePlayerBase player);
}
