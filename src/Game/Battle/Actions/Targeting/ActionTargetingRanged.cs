/*
 * Hands its settings to a ShotRule that is built anew at each use, so a changed field counts at
 * once. UpdateState notes whether a stack of another side is adjacent; the proximity setting then
 * decides whether that forbids the action or turns it into a strike. The note is stored, so
 * UpdateState has to run after stacks move and before targets are checked or listed.
 */
namespace Hexbanner;

/// <summary>The targeting rules of <see cref="ActionRanged"/> for other kinds of abilities and spells.</summary>
public sealed class ActionTargetingRanged : ActionTargetingBase
{
    public ActionTargetType targetType;
    public int range = -1;
    public int rangeMin;
    public int rangeAccurate;
    public ActionRangedProximity proximity;
    public bool reduceMeleeDamage = true;

    /// <summary>A stack of another side stood next to the owner at the last <see cref="UpdateState"/>.</summary>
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
        // Cleared first, because the loop only ever sets it; without an owner it stays false.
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

    public override List<ActionTarget> EnumerateCreatureTargets()
    {
        // Repeats the test of CheckTarget, so that the list and the single check agree when an
        // adjacent stack forbids the shot.
        if (isHindered)
            return [];
        return mustStrike ? shotRule.EnumerateProximityCreatureTargets() : base.EnumerateCreatureTargets();
    }
}
