namespace Hexbanner;

/// <summary>Works only on stacks that are weak enough.</summary>
public sealed class ActionBuffObliviate : ActionBuff
{
    public int maxLevel;
    public int maxLeadership;
}
