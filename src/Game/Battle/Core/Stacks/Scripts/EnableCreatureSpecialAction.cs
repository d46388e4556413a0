namespace Hexbanner;

/// <summary>Gives the creature a further special action.</summary>
public sealed class EnableCreatureSpecialAction : CreatureScript
{
    public CreatureAction? action;
}
