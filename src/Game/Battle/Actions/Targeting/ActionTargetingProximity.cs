namespace Hexbanner;

/// <summary>Free tiles near a stack of the player's side.</summary>
public sealed class ActionTargetingProximity : ActionTargetingBase
{
    /// <summary>The tile must be free for this kind of object.</summary>
    public Placeable? placeableType;

    public int proximity = 1;

    public override ActionTargetType GetTargetType() => ActionTargetType.FreeTile;

    public override ActionTargetCheckInfo CheckTarget(FieldTile target) =>
        player != null && target.IsFreeFor(placeableType)
        && BattleScene.current.aliveCreatures.Exists(stack => stack.player == player && IsNear(stack, target, proximity))
            ? ActionTargetCheckInfo.Action
            : ActionTargetCheckInfo.None;

    /// <summary>Occupied tiles between don't matter.</summary>
    internal static bool IsNear(CreatureStack? stack, FieldTile tile, int proximity) =>
        stack != null && BattleScene.current.GetDistance(tile, stack.tile) <= proximity;
}
