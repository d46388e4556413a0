namespace Hexbanner;

/// <summary>
/// The rules for the range of a shot. The shooter must be within the minimum and maximum distance of its target and mustn't stand
/// next to an enemy, unless it can also shoot in melee.
/// </summary>
public readonly struct ShotRule(CreatureStack? owner, BattlePlayerBase? player, TargetRule rule)
{
    private CreatureStack shooter => owner ?? throw new InvalidOperationException("The shot has no shooter.");

    public int rangeAccurate { get; init; }
    public ActionRangedProximity proximity { get; init; }

    /// <summary>Stacks of other sides restrict the shooter even when they are allies.</summary>
    public bool friendsHinder { get; init; }

    /// <summary>Whether the target is so far away that the shot deals half the damage.</summary>
    public bool IsFar(FieldTile? target) =>
        rangeAccurate > 0 && owner != null && target != null
        && BattleScene.current.GetDistance(target, owner.tile) > rangeAccurate;

    /// <summary>Whether the tile can be targeted. A shooter that is forced into melee can only reach its neighbours.</summary>
    public ActionTargetCheckInfo Mark(FieldTile target, bool mustStrike, bool isWeakStrike)
    {
        if (mustStrike && !target.IsNextTo(shooter.tile))
            return ActionTargetCheckInfo.None;
        var mark = rule.Mark(owner, target, false);
        return mark == ActionTargetCheckInfo.Action && ((mustStrike && isWeakStrike) || IsFar(target))
            ? ActionTargetCheckInfo.ActionHalf
            : mark;
    }

    /// <summary>
    /// As <see cref="ActionBase.GetDistanceToAct"/>. Without a place to shoot from, the shooter may walk up and attack in melee.
    /// </summary>
    public int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        from = null;
        if (owner == null)
            return -1;
        if (!rule.hasLimits && proximity == ActionRangedProximity.Allowed)
        {
            from = owner.tile;
            return 0;
        }
        var steps = GetRangedDistance(tile, rule.hasLimits, out from);
        if (steps == 0 || (steps > 0 && owner.GetEffectiveAttributes().effectiveSpeed != 0))
            return steps;
        from = null;
        return proximity == ActionRangedProximity.Melee ? GetMeleeDistance(tile, out from) : -1;
    }

    /// <summary>The number of steps to the nearest place from which the owner can shoot at the tile, or -1.</summary>
    public int GetRangedDistance(FieldTile tile, bool checkRange, out FieldTile? from)
    {
        var scene = BattleScene.current;
        var around = checkRange ? scene.GetDistances(tile) : null;
        // Most shooters needn't walk, which saves the path search.
        if (CanShootFrom(shooter.tile, around))
        {
            from = shooter.tile;
            return 0;
        }
        var distances = scene.GetDistances(shooter.tile, shooter);
        foreach (var place in distances)
            if (CanShootFrom(place, around))
                return distances.GetSteps(from = place);
        from = null;
        return -1;
    }

    /// <param name="around">The distances from the target; null when the range doesn't matter.</param>
    private bool CanShootFrom(FieldTile place, DistanceMap? around) =>
        (around is null || rule.IsInRange(around.GetSteps(place))) && place.IsFreeFor(owner) && !IsHindered(place);

    private bool IsHindered(FieldTile place)
    {
        if (proximity == ActionRangedProximity.Allowed)
            return false;
        foreach (var tile in place)
            if (tile.creature != null && IsHindering(tile.creature))
                return true;
        return false;
    }

    private bool IsHindering(CreatureStack stack) =>
        !stack.isDead && stack.player != shooter.player
        && (friendsHinder || !BattleScene.IsAlly(owner, player, stack, null));

    /// <summary>The number of steps to the nearest place from which the owner can attack the tile in melee, or -1.</summary>
    public int GetMeleeDistance(FieldTile tile, out FieldTile? from) =>
        Approach.FindPlaceToStrike(shooter, tile, mayCrossTarget: true, out from);

    /// <summary>The stacks that the owner can attack in melee without walking.</summary>
    public List<ActionTarget> EnumerateProximityCreatureTargets()
    {
        var found = new List<ActionTarget>();
        foreach (var tile in shooter.tile)
            if (tile.creature != null && ActionTarget.IsOfType(rule.type, owner, player, tile.creature))
                found.Add(new ActionTarget(tile.creature, 0, shooter.tile));
        return found;
    }
}
