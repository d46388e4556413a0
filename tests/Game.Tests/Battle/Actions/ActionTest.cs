namespace Hexbanner.Tests;

/// <summary>Base of tests that use abilities. Tiles are written as "3,1".</summary>
public abstract class ActionTest : BattleTest
{
    protected readonly BattlePlayerBase ours;
    protected readonly BattlePlayerBase theirs;

    protected ActionTest() => (ours, theirs) = (Side(PlayerSide.Player), Side(PlayerSide.Enemy));

    protected FieldTile At(string tile)
    {
        var parts = tile.Split(',');
        return Tile(int.Parse(parts[0]), int.Parse(parts[1]));
    }

    protected static string Name(FieldTile? tile) => tile is null ? "-" : $"{tile.tileX},{tile.tileY}";

    /// <summary>Puts a stack with an ability on a tile. Without a side it is ours.</summary>
    protected T Give<T>(string tile, Action<T>? set = null, MoveType moveType = MoveType.Walk) where T : CreatureAction, new()
    {
        var place = At(tile);
        T? action = null;
        Stack(place.tileX, place.tileY, ours, moveType, creature =>
            creature.defaultAction = action = creature.gameObject.AddComponent<T>(made => set?.Invoke(made)));
        action!.UpdateState();
        return action;
    }

    protected void PutEnemies(string tiles) => PutAll(tiles, theirs);
    protected void PutFriends(string tiles) => PutAll(tiles, ours);

    private void PutAll(string tiles, BattlePlayerBase side)
    {
        foreach (var tile in tiles.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            Stack(At(tile).tileX, At(tile).tileY, side);
    }

    /// <summary>The damage of one creature, without a random spread.</summary>
    protected static ActionDamage Damage(int value) => new() { minValue = value, maxValue = value };

    protected CreatureStackEffect Enchant<T>(CreatureStack stack, Action<T>? set = null)
        where T : CreatureStackEffectBuilder, new()
    {
        var builder = new GameObject("Effect").AddComponent<T>(made => set?.Invoke(made));
        return scene.AddEffect(builder, ours, stack, 1, null)!;
    }

    /// <summary>
    /// Uses an ability until it has finished. Returns each stack whose hit points have changed, with its tile and the change.
    /// </summary>
    protected string Use(ActionBase action, string target)
    {
        var before = scene.totalCreatures.ToDictionary(stack => stack, stack => stack.totalHitPoints);
        scene.actionNumber++;
        scene.AddAction(action.Logic(At(target)));
        var routine = scene.StartCoroutine(scene.ProcessActionQueue());
        for (var frame = 0; frame < 100 && !routine.isDone; frame++)
            Run(1);
        Assert.True(routine.isDone);
        var changes =
            from stack in scene.totalCreatures
            let change = (stack.isDead ? 0 : stack.totalHitPoints) - before.GetValueOrDefault(stack)
            where change != 0
            select $"{Name(stack.tile)} {change:+0;-0}";
        return string.Join("; ", changes);
    }

    protected void MakeInfernalPoint(string tile)
    {
        var (points, place) = (new GameObject("Points"), At(tile).transform.position);
        points.AddComponent<InfernalPointsSet>(set => set.locations = [new(place.X, place.Y)]);
        points.AddComponent<InfernalPoints>();
    }

    /// <summary>
    /// How the action responds when a player taps a stack: as a target, or with a highlight or message that refuses it.
    /// </summary>
    protected static string Ask(ActionBase action, FieldTile target)
    {
        var accent = FieldTileAccent.Enemy;
        var mark = action.CheckTarget(target, false);
        var isMarked = action.ModifyTileAccent(target, mark, ref accent);
        if (accent == FieldTileAccent.None)
            return "unmarked";
        Assert.Equal(isMarked ? FieldTileAccent.CantTarget : FieldTileAccent.Enemy, accent);
        return (mark != ActionTargetCheckInfo.None, isMarked, action.ProcessTouch(target)) switch
        {
            (true, false, false) => "chosen",
            (false, false, false) => "refused",
            (false, true, false) => "marked",
            (false, true, true) => "explained",
            _ => "contradiction",
        };
    }

    /// <summary>Removes everything from the field, for the next case.</summary>
    protected void Clear()
    {
        foreach (var stack in scene.totalCreatures)
            stack.tile.creature = null;
        scene.totalCreatures.Clear();
        scene.aliveCreatures.Clear();
        foreach (var tile in field)
            while (tile.placeables.Count > 0)
                tile.placeables[0].LeaveField();
    }
}
