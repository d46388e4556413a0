namespace Hexbanner;

/// <summary>The order in which a wave spreads over the field.</summary>
internal static class Wave
{
    /// <summary>The tiles around a centre, the nearest first, without the centre itself. Obstacles don't matter.</summary>
    public static IEnumerable<FieldTile> Around(FieldTile centre, int radius)
    {
        var scene = BattleScene.current;
        var search = scene.AcquireUtilityMap();
        try
        {
            search.Reach(centre.index, 0);
            while (search.queue.TryDequeue(out var at))
            {
                var tile = centre.field.GetTileAtIndex(at)!;
                var steps = search[at].value;
                if (steps > 0)
                    yield return tile;
                if (steps >= radius)
                    continue;
                foreach (var next in tile)
                    if (!search.IsMarked(next))
                        search.Reach(next.index, steps + 1);
            }
        }
        finally
        {
            scene.ReleaseUtilityMap(search);
        }
    }

    public static IEnumerable<CreatureStack> StacksAround(FieldTile centre, int radius) =>
        Around(centre, radius).Select(tile => tile.creature).OfType<CreatureStack>();

    /// <summary>A hit on the stack on a tile, and splash damage to the stacks of its side around it.</summary>
    public static IEnumerable<ActionHit> Splash(FieldTile centre, int radius, ActionDamage damage, ActionDamage splashDamage) =>
        Splash(centre, radius, damage.CreateDamageInput(Fix64.One), splashDamage.CreateDamageInput(Fix64.One));

    public static IEnumerable<ActionHit> Splash(FieldTile centre, int radius, DamageInput damage, DamageInput splashDamage)
    {
        var target = centre.creature;
        if (target != null)
            yield return new(target, damage);
        foreach (var stack in StacksAround(centre, radius))
            if (BattleScene.IsAlly(target, null, stack, null))
                yield return new(stack, splashDamage);
    }
}
