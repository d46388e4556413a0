namespace Hexbanner;

/// <summary>Gives favoured creatures its second effect instead of the first.</summary>
public sealed class ActionBuffTargetBonus : ActionBuff
{
    public CreatureMetadata[]? targetTypes;
}
