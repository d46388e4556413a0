/*
 * Hands the targeting questions and events of a spell to a separate component, so that one spell
 * class can work with different target rules. Initialize binds the component to this spell; the
 * later calls then go to it. Without a component, each member falls back to an answer that means
 * no target.
 */
namespace Hexbanner;

/// <summary>A spell whose targets are chosen by a separate component. Without one it needs no target.</summary>
public abstract class TargetedSpell : Spell
{
    public ActionTargetingBase? targeting;

    /// <summary>
    /// The other members read the field directly, so an override changes only what callers of this
    /// method get.
    /// </summary>
    public virtual ActionTargetingBase? GetTargeting() => targeting;

    public override bool RequiresTargeting() => targeting != null;

    /// <summary>
    /// The base is set up first, so the component receives a spell whose base is already
    /// initialized.
    /// </summary>
    public override void Initialize()
    {
        base.Initialize();
        if (targeting != null)
            targeting.Initialize(this);
    }

    public override void UpdateState()
    {
        base.UpdateState();
        if (targeting != null)
            targeting.UpdateState();
    }

    public override ActionTargetType GetTargetType() =>
        targeting != null ? targeting.GetTargetType() : ActionTargetType.None;

    /// <summary>
    /// The component isn't told about retaliation, so its answer can't depend on it.
    /// </summary>
    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation) =>
        targeting != null ? targeting.CheckTarget(target) : ActionTargetCheckInfo.None;

    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        if (targeting != null)
            return targeting.GetDistanceToAct(tile, out from);
        from = null;
        return 0;
    }

    public override List<ActionTarget> EnumerateCreatureTargets() =>
        targeting != null ? targeting.EnumerateCreatureTargets() : [];

    public override void StartWaitingState(WaitingForPlayerActionState state)
    {
        if (targeting != null)
            targeting.StartWaitingState(state);
    }

    public override void FinishWaitingState(WaitingForPlayerActionState state)
    {
        if (targeting != null)
            targeting.FinishWaitingState(state);
    }

    /// <summary>
    /// Without a component the accent is left as the caller passed it.
    /// </summary>
    public override bool ModifyTileAccent(FieldTile tile, ActionTargetCheckInfo check, ref FieldTileAccent accent) =>
        targeting != null && targeting.ModifyTileAccent(tile, check, ref accent);

    public override bool ProcessTouch(FieldTile tile) => targeting != null && targeting.ProcessTouch(tile);
}
