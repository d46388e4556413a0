namespace Hexbanner;

/// <summary>Misses far targets with a certain chance.</summary>
public sealed class ActionRangedMissProximity : ActionRangedMiss
{
    public int proximityAccurate = 3;

    // The random roll comes first, so that a near target consumes a random number too.
    protected override bool Misses(FieldTile? target) =>
        StackOn(target) is not null && base.Misses(target)
        && BattleScene.current.GetDistance(target!, requiredOwner.tile) > proximityAccurate;
}
