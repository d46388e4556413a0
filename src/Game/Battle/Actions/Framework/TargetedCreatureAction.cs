/*
 * Leaves the choice of targets to an ActionTargetingBase component, so that a subclass such as
 * ActionTargetedHeal only has to supply the effect. Initialize passes this action to the component
 * after the base class has been set up, and UpdateState keeps the same order. Target queries and
 * the waiting state throw when the component is missing, while the highlight and touch hooks just
 * return false.
 */
namespace Hexbanner;

/// <summary>An ability whose targets are chosen by a separate component.</summary>
public abstract class TargetedCreatureAction : CreatureAction
{
    public ActionTargetingBase? targeting;

    private ActionTargetingBase requiredTargeting =>
        targeting ?? throw new InvalidOperationException($"{GetType().Name} has no component that chooses its targets.");

    public virtual ActionTargetingBase? GetTargeting() => targeting;

    public override void Initialize()
    {
        base.Initialize();
        requiredTargeting.Initialize(this);
    }

    public override void UpdateState()
    {
        base.UpdateState();
        requiredTargeting.UpdateState();
    }

    public override ActionTargetType GetTargetType() => requiredTargeting.GetTargetType();

    /// <summary>
    /// The retaliation flag isn't passed on, so the component judges a tile the same way in both
    /// cases.
    /// </summary>
    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation) =>
        requiredTargeting.CheckTarget(target);

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) =>
        requiredTargeting.GetDistanceToAct(tile, out from);

    public override List<ActionTarget> EnumerateCreatureTargets() => requiredTargeting.EnumerateCreatureTargets();

    public override void StartWaitingState(WaitingForPlayerActionState state) => requiredTargeting.StartWaitingState(state);
    public override void FinishWaitingState(WaitingForPlayerActionState state) => requiredTargeting.FinishWaitingState(state);

    public override bool ModifyTileAccent(FieldTile tile, ActionTargetCheckInfo check, ref FieldTileAccent accent) =>
        targeting != null && targeting.ModifyTileAccent(tile, check, ref accent);

    public override bool ProcessTouch(FieldTile tile) => targeting != null && targeting.ProcessTouch(tile);
}
