namespace Hexbanner;

/// <summary>Sometimes misses targets that aren't near.</summary>
public sealed class ActionRangedMissProximity : ActionRangedMiss
{
    public int proximityAccurate = 3;

    // The chance is drawn first, so that a near target takes its random number too.
    protected override bool Misses(FieldTile? target) =>
        StackOn(target) is not null && base.Misses(target)
        && BattleScene.current.GetDistance(target!, owner!.tile) > proximityAccurate;
}
