namespace Hexbanner;

/// <summary>The rules of a shot, as for <see cref="ActionRanged"/>, for abilities and spells of other kinds.</summary>
public sealed class ActionTargetingRanged : ActionTargetingBase
{
    public ActionTargetType targetType;
    public int range = -1;
    public int rangeMin;
    public int rangeAccurate;
    public ActionRangedProximity proximity;
    public bool reduceMeleeDamage = true;

    /// <summary>The owner stands next to a stack of another side, as of the last <see cref="UpdateState"/>.</summary>
    public bool inProximity { get; private set; }

    private bool mustStrike => inProximity && proximity == ActionRangedProximity.Melee;
    private bool isHindered => inProximity && proximity == ActionRangedProximity.Disallowed;

    private TargetRule targetRule => new(targetType, range, rangeMin);

    private ShotRule shotRule => new(owner, player, targetRule)
    {
        rangeAccurate = rangeAccurate,
        proximity = proximity,
        friendsHinder = true,
    };

    public override void UpdateState()
    {
        inProximity = false;
        if (owner != null)
            foreach (var tile in owner.tile)
                inProximity |= tile.creature != null && tile.creature.player != owner.player;
    }

    public override ActionTargetType GetTargetType() => targetType;

    public override ActionTargetCheckInfo CheckTarget(FieldTile target) =>
        isHindered ? ActionTargetCheckInfo.None : shotRule.Mark(target, mustStrike, reduceMeleeDamage);

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) =>
        shotRule.GetDistanceToAct(tile, out from);

    public override void StartWaitingState(WaitingForPlayerActionState state) => targetRule.ShowRange(owner, state);

    public override IEnumerable<ActionTarget> EnumerateCreatureTargets()
    {
        if (isHindered)
            return [];
        return mustStrike ? shotRule.EnumerateProximityCreatureTargets() : base.EnumerateCreatureTargets();
    }
}
