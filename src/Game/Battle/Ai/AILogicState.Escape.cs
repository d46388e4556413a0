namespace Hexbanner;

/// <summary>Fills a map with the distances from a tile, for a stack with a special kind of movement.</summary>
public delegate void MarkEscapeDistance(ref UtilityMap utilityMap, int x0, int y0, CreatureStack stack);

// How shooters retreat.
public partial class AILogicState
{
    // The scores of the current tile and of the best one so far, compared lexicographically.
    private readonly int[] _v = new int[6];
    private readonly int[] _bestV = new int[6];

    /// <summary>For each hostile melee fighter, the distances from its tile.</summary>
    private readonly List<DistanceMap> _distancesOfFighters = [];

    /// <summary>Adds the option to move to a better tile for a shooter that can't attack at full strength.</summary>
    private void DecideEscape(FieldTile? mainTarget)
    {
        if (isBerserk || !_decideEscape || _escaped || _defaultAction is not ActionRanged ranged
            || (ranged.proximity == ActionRangedProximity.Allowed && ranged.rangeAccurate < 1))
            return;
        var place = DecideRangedEscape(mainTarget, ranged, _moverActionPoints, null, out var debugString);
        if (place == null || place == _mover.tile)
            return;
        var (x, y) = (place.tileX, place.tileY);
        if (scene.TrimPath(_mover, ref x, ref y, _moverActionPoints) >= 1)
            _possibleActions.Add(new()
            {
                special = PossibleActionSpecial.Escape,
                moveTo = scene.field.GetTileAtIndex(x, y),
                memorize = mainTarget,
                priority = 500,
                debug = debugString,
            });
    }

    /// <summary>
    /// Finds the best tile for a shooter: not adjacent to enemies, within reach, at the best distance to the target and far from
    /// melee fighters. It may be its current one.
    /// </summary>
    private FieldTile? DecideRangedEscape(
        FieldTile? target, ActionRanged ranged, int actionPoints, MarkEscapeDistance? markDistance,
        out string? debugString)
    {
        var map = scene.AcquireUtilityMap();
        if (markDistance is not null)
            markDistance(ref map, _mover.tile.tileX, _mover.tile.tileY, _mover);
        else
            scene.MarkDistance(map, _mover.tile.tileX, _mover.tile.tileY, _mover);
        var isPressed = TouchesEnemy(_mover.tile);
        ListFighters();
        FieldTile? best = null;
        foreach (var tile in scene.field)
        {
            if (!map.IsMarked(tile) || !tile.IsFreeFor(_mover))
                continue;
            ScorePlace(tile, target, ranged, isReachable: map[tile].value < actionPoints, isPressed);
            if (best != null && _v.AsSpan().SequenceCompareTo(_bestV) <= 0)
                continue;
            best = tile;
            _v.CopyTo(_bestV, 0);
        }
        scene.ReleaseUtilityMap(map);
        debugString = debugAI ? string.Join(',', _bestV) : null;
        return best;
    }

    private void ScorePlace(FieldTile tile, FieldTile? target, ActionRanged ranged, bool isReachable, bool isPressed)
    {
        var range = Math.Max(ranged.rangeMin, ranged.rangeAccurate >= 1 ? ranged.rangeAccurate : ranged.range);
        var canShoot = ranged.proximity == ActionRangedProximity.Allowed || !TouchesEnemy(tile);
        // A shooter with an adjacent enemy doesn't profit from a tile that it only reaches in a later turn.
        _v[0] = canShoot && (isReachable || !isPressed) ? 1 : 0;
        _v[1] = 1;
        _v[2] = isReachable ? 1 : 0;
        (_v[3], _v[4]) = target != null && range >= 2 ? CompareDistance(tile, target, range) : (0, 0);
        _v[5] = GetDistanceToFighters(tile);
    }

    private bool TouchesEnemy(FieldTile tile)
    {
        foreach (var neighbour in tile)
            if (neighbour.creature != null && IsEnemy(neighbour.creature))
                return true;
        return false;
    }

    /// <summary>By how many steps a tile is too near and too far, as numbers of 0 or less.</summary>
    private (int near, int far) CompareDistance(FieldTile tile, FieldTile target, int range)
    {
        var distance = scene.GetDistance(target, tile);
        return (Math.Min(0, distance - range), Math.Min(0, range - distance));
    }

    private void ListFighters()
    {
        _distancesOfFighters.Clear();
        foreach (var stack in scene.aliveCreatures)
            if (!stack.creature.isShooter && IsEnemy(stack))
                _distancesOfFighters.Add(scene.GetDistances(stack.tile));
    }

    private int GetDistanceToFighters(FieldTile tile)
    {
        var sum = 0;
        foreach (var distances in _distancesOfFighters)
            sum += distances.GetSteps(tile);
        return sum;
    }
}
