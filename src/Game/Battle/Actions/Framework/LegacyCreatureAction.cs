namespace Hexbanner;

/// <summary>An ability with its target rules built in, instead of a separate targeting component.</summary>
public abstract class LegacyCreatureAction : CreatureAction
{
    public ActionTargetType targetType;

    /// <summary>-1 when unlimited.</summary>
    public int range = -1;

    public int rangeMin;

    internal TargetRule targetRule => new(targetType, range, rangeMin);

    public override ActionTargetType GetTargetType() => targetType;

    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation) =>
        targetRule.Mark(owner, target, retaliation);
}
