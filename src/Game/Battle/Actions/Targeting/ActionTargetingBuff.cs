namespace Hexbanner;

/// <summary>Stacks by side and range.</summary>
public class ActionTargetingBuff : ActionTargetingBase
{
    public ActionTargetType targetType;

    /// <summary>-1 without a limit.</summary>
    public int range = -1;

    public override ActionTargetType GetTargetType() => targetType;

    /// <summary>Steps to walk until a tile is within range, and where they end.</summary>
    public static int GetDistanceToAct(CreatureStack? stack, FieldTile tile, int range, out FieldTile? from) =>
        throw new NotImplementedException();

    public override ActionTargetCheckInfo CheckTarget(FieldTile target) => throw new NotImplementedException();
    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) => throw new NotImplementedException();
}
