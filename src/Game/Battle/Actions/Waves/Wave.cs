namespace Hexbanner;

/// <summary>How a wave runs over the field.</summary>
internal static class Wave
{
    /// <summary>
    /// The tiles around a centre, the nearer ones first; the centre isn't among them. Nothing on the field
    /// stops a wave.
    /// </summary>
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

    /// <summary>
    /// Hits the stack at which an action is aimed, and its friends around it with the splash. Some may feel nothing.
    /// </summary>
    public static void Splash(
        CreatureAction action, int radius, ActionDamage damage, ActionDamage splashDamage,
        Predicate<CreatureStack>? isImmune = null)
    {
        var centre = action.targetTile!;
        var target = centre.creature;
        // The first hit may kill the target; its friends stay its friends.
        var side = target != null ? target.player : null;
        HitUnlessImmune(target, damage);
        foreach (var tile in Around(centre, radius))
            if (tile.creature != null && BattleScene.IsAlly(target, side, tile.creature, null))
                HitUnlessImmune(tile.creature, splashDamage);

        void HitUnlessImmune(CreatureStack? stack, ActionDamage dealt)
        {
            if (stack != null && isImmune?.Invoke(stack) != true)
                action.Hit(stack, dealt, Fix64.One);
        }
    }
}
