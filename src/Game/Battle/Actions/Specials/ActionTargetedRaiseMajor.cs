/*
 * Sets up a summons with two leadership amounts, 70 and 140 unless configured otherwise, and
 * builds on the summoning base directly, without the fixed creature of ActionTargetedSpawn.
 */
namespace Hexbanner;

/// <summary>Raises a body as what it was.</summary>
public sealed class ActionTargetedRaiseMajor : ActionTargetedSpawnBase
{
    public int defaultSpawnLeadership = 70;

    /// <summary>For wolves.</summary>
    public int specialSpawnLeadership = 140;

    public override void OnSuccess(FieldTile target) => throw new NotImplementedException();
    public override int GetCount(FieldTile? target) => throw new NotImplementedException();
    public override Creature? GetCreature(FieldTile? target) => throw new NotImplementedException();
}
