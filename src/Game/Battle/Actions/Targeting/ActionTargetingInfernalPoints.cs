namespace Hexbanner;

/// <summary>The arena's infernal points.</summary>
public sealed class ActionTargetingInfernalPoints : ActionTargetingBase
{
    public int maxPoints = 5;
    public Creature? creature;

    public IReadOnlyList<FieldTile> currentTargets => throw new NotImplementedException();

    public override ActionTargetType GetTargetType() => ActionTargetType.FreeTile;

    public override ActionTargetCheckInfo CheckTarget(FieldTile target) => throw new NotImplementedException();

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        from = owner != null ? owner.tile : null;
        return 0;
    }
}
