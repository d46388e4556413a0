namespace Hexbanner;

// Whom a berserk stack attacks: anybody it gets hold of.
public partial class AILogicState
{
    /// <summary>The flag of a tile whose stack is among the victims already.</summary>
    private const int Listed = 0;

    private readonly List<PossibleAction> _victims = [];

    /// <summary>Draws among all stacks within reach, friend or foe. The nearer, the likelier.</summary>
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

    /// <summary>Each stack is listed once, with the first tile beside it that the search reaches.</summary>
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

    /// <summary>Walks back to the last place on the way where the stack can stand with so many steps.</summary>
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
