namespace Hexbanner;

// The bodies and objects on the tile.
public sealed partial class FieldTile
{
    private QvSprite? _sprite;

    /// <summary>An object on the tile covers it completely.</summary>
    public bool isHidden { get; private set; }

    /// <summary>Places an object on the tile. Replaceable objects are destroyed.</summary>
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
        OnPlaceablesChanged();
    }

    /// <summary>Removes an object from this tile; other tiles that it covers keep it.</summary>
    public void DetachPlaceable(Placeable? placeable)
    {
        if (placeable == null)
            return;
        placeable.tiles.Remove(this);
        _placeables?.Remove(placeable);
        OnPlaceablesChanged();
    }

    private void OnPlaceablesChanged()
    {
        field.version++;
        isHidden = false;
        for (var i = 0; i < _placeables?.Count; i++)
            isHidden |= _placeables[i].hideTile;
        if (_sprite != null)
            _sprite.opacity = isHidden ? 0 : _sprite.startOpacity;
    }

    /// <summary>Only the latest body is visible.</summary>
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

    /// <summary>The visible body, if it can still be resurrected.</summary>
    public CreatureStack? GetTopDeadCreature()
    {
        if (deadCreatures is not { Count: > 0 })
            return null;
        var top = deadCreatures[^1];
        return top != null && top.isDead && top.creature.isVisible ? top : null;
    }
}
