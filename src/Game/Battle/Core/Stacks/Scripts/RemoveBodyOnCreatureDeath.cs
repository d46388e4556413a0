namespace Hexbanner;

/// <summary>The creature leaves no body.</summary>
public sealed class RemoveBodyOnCreatureDeath : CreatureScript
{
    public bool animate;
}
