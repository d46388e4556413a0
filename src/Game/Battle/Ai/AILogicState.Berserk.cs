namespace Hexbanner;

// How a berserk stack chooses its target.
public partial class AILogicState
{
    /// <summary>The flag of tiles whose stack is already in <see cref="_victims"/>.</summary>
    private const int Listed = 0;

    private readonly List<PossibleAction> _victims = [];

    /// <summary>Picks a random stack within reach, ally or enemy. Nearer ones are more likely.</summary>
    private PossibleAction BerserkSearchTarget()
    {
        var map = scene.AcquireUtilityMap();
        ListVictims(map);
        var chosen = GetRandomAction(_victims);
        if (chosen.moveTo == null)
            chosen = new() { special = PossibleActionSpecial.Defend, priority = 100 };
        else if (_mover.creature.isShooter)
            chosen.moveTo = FindPlaceOnWay(map, chosen.moveTo);
        scene.ReleaseUtilityMap(map);
        return chosen;
    }

    /// <summary>Adds each stack once, with the adjacent tile that the search reaches first.</summary>
    private void ListVictims(UtilityMap map)
    {
        _victims.Clear();
        map.Reach(_mover.tile.index, 0);
        map[_mover.tile].SetFlag(Listed, true);
        while (map.queue.TryDequeue(out var at))
        {
            var steps = map[at].value;
            if (steps >= _moverActionPoints && _victims.Count > 0)
                break;
            var from = scene.field.GetTileAtIndex(at)!;
            foreach (var next in from)
            {
                if (next.creature != null && !map[next].GetFlag(Listed)
                    && scene.GetDistance(_mover.tile, next, _mover) <= _moverActionPoints)
                {
                    map[next].SetFlag(Listed, true);
                    var priority = Tables.WeightBerserkMode[Math.Min(steps, 3)];
                    _victims.Add(new() { target = next, moveTo = from, action = _defaultAction, priority = priority });
                }
                if (!map.IsMarked(next) && _mover.creature.CanPassThroughTile(next))
                    map.Reach(next.index, steps + 1);
            }
        }
    }

    private FieldTile FindPlaceOnWay(UtilityMap map, FieldTile tile)
    {
        var (x, y) = (tile.tileX, tile.tileY);
        return BerserkFindMoveTo(map, _moverActionPoints - 1, ref x, ref y) ? scene.field.GetTileAtIndex(x, y)! : tile;
    }

    /// <summary>Follows the path back to the last tile on which the stack can stop with these action points.</summary>
    private bool BerserkFindMoveTo(UtilityMap map, int pointsLeft, ref int x, ref int y)
    {
        var at = scene.field.GetTileAtIndex(x, y)!;
        for (var steps = map.map[x, y].value; steps > 0; steps--)
        {
            if (pointsLeft >= steps && at.IsFreeForCreature(_mover.creature))
                break;
            if (FindPrevious(map, at, steps) is not { } previous)
                return false;
            at = previous;
        }
        (x, y) = (at.tileX, at.tileY);
        return true;
    }

    private static FieldTile? FindPrevious(UtilityMap map, FieldTile tile, int steps)
    {
        foreach (var neighbour in tile)
            if (map.IsMarked(neighbour) && map[neighbour].value + 1 == steps)
                return neighbour;
        return null;
    }
}
