namespace Hexbanner;

/// <summary>Tiles where a creature can be put.</summary>
public abstract class ActionTargetingPlaceBase : ActionTargetingFreeTile
{
    /// <summary>Who would stand on the tile.</summary>
    public abstract Creature? GetCreature(FieldTile target);

    protected override bool IsFree(FieldTile target) =>
        target.creature == null && target.IsFreeForCreature(GetCreature(target));

    /// <summary>Without an owner, the nearest to the acting stack come first.</summary>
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
