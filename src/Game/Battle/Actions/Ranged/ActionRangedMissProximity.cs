namespace Hexbanner;

/// <summary>Misses far targets with a certain chance.</summary>
public sealed class ActionRangedMissProximity : ActionRangedMiss
{
    public int proximityAccurate = 3;

    public override float GetMissChance(FieldTile? target) => IsFar(target) ? base.GetMissChance(target) : 0;

    // The random roll comes first, so that a near target consumes a random number too.
    protected override bool Misses(FieldTile? target) =>
        StackOn(target) is not null && base.Misses(target) && IsFar(target);

    private bool IsFar(FieldTile? target) => target != null && BattleScene.current.GetDistance(target, requiredOwner.tile) > proximityAccurate;
}
