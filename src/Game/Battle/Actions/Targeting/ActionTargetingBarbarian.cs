/*
 * Decides which tiles a charge can reach and from where the owner could start it. CheckTarget
 * judges a charge from the owner's present tile, while GetDistanceToAct looks for a launch tile to
 * walk to first. For that, MarkLaunches marks candidates in a borrowed utility map, and the
 * walking distances then pick one.
 */
namespace Hexbanner;

/// <summary>
/// Enemies and tiles at the end of an unobstructed straight line. A charge at an enemy ends next to it, so its range is one step
/// longer; enemies next to the owner can't be targeted.
/// </summary>
public sealed class ActionTargetingBarbarian : ActionTargetingBase
{
    public int range;
    public int minRange;
    public int maxRange;

    public override ActionTargetType GetTargetType() => ActionTargetType.Enemy;

    public override ActionTargetCheckInfo CheckTarget(FieldTile target) =>
        owner != null && owner.GetEffectiveAttributes().effectiveSpeed != 0 && CanCharge(owner, target)
            ? ActionTargetCheckInfo.Action
            : ActionTargetCheckInfo.None;

    private bool CanCharge(CreatureStack owner, FieldTile target)
    {
        if (target.creature != null && !BattleScene.IsEnemy(owner, target.creature))
            return false;
        var steps = Lines.CountSteps(owner.tile, target);
        // With a maxRange of 3, an enemy 4 steps away passes, since the charge ends on step 3; an
        // empty tile at 4 steps is refused below.
        if (steps < Math.Max(1, minRange) || steps > maxRange + 1
            || Lines.FindOpenLine(target, owner, owner.creature.CanPassThroughTile) < 0)
            return false;
        return target.creature != null
            ? steps >= 2
            : steps <= maxRange && target.IsFreeForCreature(owner.creature);
    }

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        from = null;
        if (owner == null)
            return -1;
        var search = BattleScene.current.AcquireUtilityMap();
        // An owner already on a launch tile keeps its place, and the loop below then changes
        // nothing.
        if (MarkLaunches(search, owner, tile))
            from = owner.tile;
        var distances = BattleScene.current.GetDistances(owner.tile, owner);
        foreach (var place in distances)
            if (from is null && search.IsMarked(place) && place.IsFreeFor(owner))
                from = place;
        // The marks are read in the loop, so the map goes back only after it.
        BattleScene.current.ReleaseUtilityMap(search);
        return from is null ? -1 : distances.GetSteps(from);
    }

    /// <summary>Finds the tiles from which the line is unobstructed. True when the owner stands on one of them.</summary>
    private bool MarkLaunches(UtilityMap search, CreatureStack owner, FieldTile tile)
    {
        // Walks outwards from the target, against the direction of the charge.
        foreach (var direction in Utilities.Directions)
        {
            var at = tile.index;
            if (tile.creature != null && tile.creature != owner)
            {
                // Beside another stack the charge ends on this neighbouring tile, so it must be
                // free, and the range is counted from it.
                at += direction;
                if (tile.field.GetTileAtIndex(at) is not { } landing || !landing.IsFreeFor(owner))
                    continue;
            }
            for (var i = 0; i < maxRange; i++)
            {
                at += direction;
                if (tile.field.GetTileAtIndex(at) is not { } launch)
                    break;
                if (launch == owner.tile)
                    return true;
                // A tile that can't be passed blocks the launches behind it too.
                if (!owner.creature.CanPassThroughTile(launch))
                    break;
                search[launch].marked = true;
            }
        }
        return false;
    }

    public override bool ModifyTileAccent(FieldTile tile, ActionTargetCheckInfo check, ref FieldTileAccent accent)
    {
        if (check != ActionTargetCheckInfo.Action || tile.creature != null)
            return false;
        accent = FieldTileAccent.TargetTile;
        return true;
    }
}
