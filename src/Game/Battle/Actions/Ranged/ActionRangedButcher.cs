namespace Hexbanner;

/// <summary>A hook that pulls its target next to the shooter.</summary>
public sealed class ActionRangedButcher : ActionRanged
{
    public int maxLevel;
}
