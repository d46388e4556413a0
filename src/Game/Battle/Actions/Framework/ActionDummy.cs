/*
 * Refuses every use by reporting no target type, no availability and no mark, and does nothing
 * when applied.
 */
namespace Hexbanner;

/// <summary>A placeholder among the special actions that can't be used.</summary>
public sealed class ActionDummy : CreatureAction
{
    public override ActionTargetType GetTargetType() => ActionTargetType.None;
    public override bool IsAvailable() => false;

    public override ActionTargetCheckInfo MarkTarget(FieldTile target, bool retaliation) => ActionTargetCheckInfo.None;

    /// <summary>
    /// The inherited answer 0 would mean usable without walking; -1 counts as out of reach.
    /// </summary>
    public override int GetDistanceToAct(FieldTile tile, out FieldTile? from)
    {
        from = null;
        return -1;
    }

    public override void Apply(FieldTile? target) { }
}
