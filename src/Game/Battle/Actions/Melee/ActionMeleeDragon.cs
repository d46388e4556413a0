namespace Hexbanner;

/// <summary>Hits all stacks on a line, friends included, and leaves poisoned tiles.</summary>
public sealed class ActionMeleeDragon : ActionMelee
{
    /// <summary>The number of tiles on the line, including the target's.</summary>
    public int poisonSpotRange = 2;

    public int poisonSpotRoundDuration = 2;
    public PlaceablePoison? poisonPrototype;

    /// <summary>Every stack within reach can be targeted, friends included, to hit the ones behind.</summary>
    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation)
    {
        var mark = base.MarkTarget(target, retaliation);
        var steps = GetDistanceToAct(target, out _);
        if (mark != ActionTargetCheckInfo.None)
            return steps == 1 ? ActionTargetCheckInfo.MoveAndAction : mark;
        if (target.creature == null || target.creature == owner)
            return ActionTargetCheckInfo.None;
        if (steps == 0)
            return ActionTargetCheckInfo.Action;
        return CanWalk(steps) ? ActionTargetCheckInfo.MoveAndAction : ActionTargetCheckInfo.None;
    }

    /// <summary>The AI only considers enemies as targets.</summary>
    public override List<ActionTarget> EnumerateCreatureTargets() =>
        ActionTarget.Find(ActionTargetType.Enemy, owner, player, this);

    public override IEnumerable<CreatureStack> FindVictims(FieldTile from, FieldTile target) =>
        FindBreathTiles(from, target).Select(FindVictim).OfType<CreatureStack>();

    public override void Apply(FieldTile? target)
    {
        foreach (var tile in FindBreathTiles(requiredOwner.tile, target!))
        {
            if (FindVictim(tile) is { } stack)
                Hit(stack, damage, Fix64.One);
            Poison(tile);
        }
    }

    private IEnumerable<FieldTile> FindBreathTiles(FieldTile from, FieldTile target)
    {
        var (tile, step) = (target, target.index - from.index);
        for (var i = 0; i < poisonSpotRange && tile is { isHidden: false }; i++)
        {
            yield return tile;
            tile = tile.field.GetTileAtIndex(tile.index + step);
        }
    }

    private static CreatureStack? FindVictim(FieldTile tile) => StackOn(tile) is { creature.flies: false } stack ? stack : null;

    /// <summary>The poison deals the damage of the attack. It replaces other objects on the tile.</summary>
    private void Poison(FieldTile tile)
    {
        while (tile.placeables.Count > 0)
        {
            var placeable = tile.placeables[^1];
            placeable.LeaveField();
            Destroy(placeable.gameObject);
        }
        if (poisonPrototype == null)
            return;
        var poison = Instantiate(poisonPrototype);
        poison.damage = damage.Times(casterCount);
        poison.roundDuration = poisonSpotRoundDuration;
        poison.startRound = BattleScene.current.currentRound;
        tile.field.AssignPlaceable(poison, tile);
        poison.gameObject.SetActive(true);
    }
}
