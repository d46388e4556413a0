namespace Hexbanner;

/// <summary>An ability that carries its rules for targets itself.</summary>
public abstract class LegacyCreatureAction : CreatureAction
{
    public ActionTargetType targetType;

    /// <summary>-1 without a limit.</summary>
    public int range = -1;

    public int rangeMin;

    protected TargetRule targetRule => new(targetType, range, rangeMin);

    public override ActionTargetType GetTargetType() => targetType;

    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation) =>
        targetRule.Mark(owner, target, retaliation);
}
