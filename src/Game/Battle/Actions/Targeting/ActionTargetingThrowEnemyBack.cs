/*
 * Tests the side before the distance, so a tile that fails the side test is dropped wherever it
 * lies. Range 3 includes a tile at distance 3 and excludes one at 4.
 */
namespace Hexbanner;

/// <summary>Enemies within range of the throw. Empty tiles within range are highlighted too.</summary>
public sealed class ActionTargetingThrowEnemyBack : ActionTargetingBase
{
    /// <summary>0 for no tile at all.</summary>
    public int range;

    protected override FieldTileAccent? targetAccent => FieldTileAccent.Enemy;

    public override ActionTargetType GetTargetType() => ActionTargetType.Enemy;

    public override ActionTargetCheckInfo CheckTarget(FieldTile target)
    {
        if (range == 0 || !BattleScene.IsEnemy(owner, player, target.creature, null))
            return ActionTargetCheckInfo.None;
        // Without an owner there is no tile to measure from, so the side alone decides.
        if (owner == null)
            return ActionTargetCheckInfo.Action;
        if (BattleScene.current.GetDistance(owner.tile, target) > range)
            return ActionTargetCheckInfo.None;
        // An empty tile that gets this far is only a hint, since there is nobody on it to throw.
        return target.creature != null ? ActionTargetCheckInfo.Action : ActionTargetCheckInfo.Hint;
    }

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) =>
        ActionTargetingBuff.GetDistanceToAct(owner, tile, range, out from);
}
