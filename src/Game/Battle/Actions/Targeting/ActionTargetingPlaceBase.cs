namespace Hexbanner;

/// <summary>Tiles on which a creature can be placed.</summary>
public abstract class ActionTargetingPlaceBase : ActionTargetingFreeTile
{
    /// <summary>The creature that would stand on the tile.</summary>
    public abstract Creature? GetCreature(FieldTile target);

    protected override bool IsFree(FieldTile target) =>
        target.creature == null && target.IsFreeForCreature(GetCreature(target));

    /// <summary>Without an owner, tiles near the stack whose turn it is come first.</summary>
    public override void FillTargets(List<FieldTile> targets)
    {
        if (range == 0)
            return;
        var scene = BattleScene.current;
        var centre = owner != null ? owner : scene.currentStack;
        if (centre != null && range > 0)
        {
            foreach (var tile in Wave.Around(centre.tile, range))
                AddIfFree(targets, tile);
            return;
        }
        foreach (var tile in scene.field)
            AddIfFree(targets, tile);
    }

    private void AddIfFree(List<FieldTile> targets, FieldTile tile)
    {
        if (tile.IsFreeForCreature(GetCreature(tile)))
            targets.Add(tile);
    }
}
