namespace Hexbanner;

/// <summary>Several shots share the damage.</summary>
public sealed class ActionRangedMultiply : ActionRanged
{
    public int shotCount = 2;
}
