namespace Hexbanner;

/// <summary>Hits all stacks on a line, friends included, and leaves poisoned tiles.</summary>
public sealed class ActionMeleeDragon : ActionMelee
{
    /// <summary>The number of tiles on the line, including the target's.</summary>
    public int poisonSpotRange = 2;

    public int poisonSpotRoundDuration = 2;
    public PlaceablePoison? poisonPrototype;

    /// <summary>Every stack within reach can be targeted, friends included, to hit the ones behind.</summary>
    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation) =>
        FilterTarget(target) == ActionFilterTargetReason.None ? MarkVictim(target, retaliation) : ActionTargetCheckInfo.None;

    public override ActionFilterTargetReason FilterTarget(FieldTile target) =>
        StackOn(target) is { } stack && Spares(stack)
        && !(GetDistanceToAct(target, out var from) >= 0 && from is not null && FindHits(from, target).Any())
            ? ActionFilterTargetReason.Immunity
            : ActionFilterTargetReason.None;

    private ActionTargetCheckInfo MarkVictim(FieldTile target, bool retaliation)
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

    /// <summary>The breath creeps over the ground.</summary>
    public override bool Spares(CreatureStack stack) => stack.creature.flies;

    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target) =>
        FindBreathTiles(from, target).SelectMany(FindHits);

    /// <summary>The hits on a single tile.</summary>
    private IEnumerable<ActionHit> FindHits(FieldTile tile) => base.FindHits(tile, tile);

    public override void Apply(FieldTile? target)
    {
        foreach (var tile in FindBreathTiles(requiredOwner.tile, target!))
        {
            foreach (var hit in FindHits(tile))
                Hit(hit);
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
