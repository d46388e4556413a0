namespace Hexbanner;

// The bodies and objects that lie on the tile.
public sealed partial class FieldTile
{
    private QvSprite? _sprite;

    /// <summary>An object on the tile covers it wholly.</summary>
    public bool isHidden { get; private set; }

    /// <summary>Puts an object here. What can be replaced makes way and is destroyed.</summary>
    public void AttachPlaceable(Placeable placeable)
    {
        if (placeable.tiles.Contains(this))
            return;
        placeable.tiles.Add(this);
        _placeables ??= new List<Placeable>(1);
        for (var i = _placeables.Count - 1; i >= 0; i--)
        {
            var old = _placeables[i];
            if (!old.canBeReplaced)
                continue;
            old.LeaveField();
            Destroy(old.gameObject);
        }
        _placeables.Add(placeable);
        RefreshHidden();
    }

    /// <summary>Takes an object off this tile; it stays on others that it covers.</summary>
    public void DetachPlaceable(Placeable? placeable)
    {
        if (placeable == null)
            return;
        placeable.tiles.Remove(this);
        _placeables?.Remove(placeable);
        RefreshHidden();
    }

    private void RefreshHidden()
    {
        isHidden = false;
        for (var i = 0; i < _placeables?.Count; i++)
            isHidden |= _placeables[i].hideTile;
        if (_sprite != null)
            _sprite.opacity = isHidden ? 0 : _sprite.startOpacity;
    }

    /// <summary>Only the body that came last is seen.</summary>
    public void AddDeadCreature(CreatureStack stack)
    {
        (deadCreatures ??= new List<CreatureStack>(1)).Add(stack);
        ShowTopBody();
    }

    public void RemoveDeadCreature(CreatureStack stack)
    {
        if (deadCreatures is null)
            return;
        deadCreatures.Remove(stack);
        ShowTopBody();
    }

    private void ShowTopBody()
    {
        for (var i = 0; i < deadCreatures!.Count; i++)
        {
            if (i == deadCreatures.Count - 1)
                deadCreatures[i].creature.isVisible = true;
            else
                deadCreatures[i].creature.MakeInvisible(true);
        }
    }

    /// <summary>The body that is seen, if it can still be raised.</summary>
    public CreatureStack? GetTopDeadCreature()
    {
        if (deadCreatures is not { Count: > 0 })
            return null;
        var top = deadCreatures[^1];
        return top != null && top.isDead && top.creature.isVisible ? top : null;
    }
}
