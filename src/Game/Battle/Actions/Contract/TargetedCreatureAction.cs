/*
 * Forwards questions about targets, reach and touches to the `targeting` component, while charges,
 * cooldown and silence stay with the base class. Initialize hands this action to the component, so
 * `targeting` must be set before it runs. UpdateState then refreshes the component before targets
 * are asked for.
 */
namespace Hexbanner;

/// <summary>An ability whose targets are chosen by a separate component.</summary>
public abstract class TargetedCreatureAction : CreatureAction
{
    public ActionTargetingBase? targeting;

    public virtual ActionTargetingBase? GetTargeting() => targeting;

    public override void Initialize()
    {
        base.Initialize();
        targeting!.Initialize(this);
    }

    public override void UpdateState()
    {
        base.UpdateState();
        targeting!.UpdateState();
    }

    public override ActionTargetType GetTargetType() => targeting!.GetTargetType();

    /// <summary>
    /// The component isn't told about `retaliation`, so it can't judge a strike back differently
    /// from a normal use.
    /// </summary>
    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation) =>
        targeting!.CheckTarget(target);

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from) =>
        targeting!.GetDistanceToAct(tile, out from);

    public override List<ActionTarget> EnumerateCreatureTargets() => targeting!.EnumerateCreatureTargets();

    public override void StartWaitingState(WaitingForPlayerActionState state) => targeting!.StartWaitingState(state);
    public override void FinishWaitingState(WaitingForPlayerActionState state) => targeting!.FinishWaitingState(state);

    /// <summary>
    /// Without a component the accent stays as it was, and the base class's refusals aren't
    /// consulted either way.
    /// </summary>
    public override bool ModifyTileAccent(FieldTile tile, ActionTargetCheckInfo check, ref FieldTileAccent accent) =>
        targeting != null && targeting.ModifyTileAccent(tile, check, ref accent);

    public override bool ProcessTouch(FieldTile tile) => targeting != null && targeting.ProcessTouch(tile);
}
