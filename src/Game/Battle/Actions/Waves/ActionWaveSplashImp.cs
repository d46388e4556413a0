namespace Hexbanner;

/// <summary>A shot with splash damage to the target's side. The distance doesn't reduce it.</summary>
public sealed class ActionWaveSplashImp : ActionRanged
{
    public ActionDamage splashDamage;
    public int radius = 1;

    protected override Fix64 GetDamageFactor(FieldTile? target) => Fix64.One;

    public override IEnumerable<ActionHit> FindHits(FieldTile from, FieldTile target) =>
        Wave.Splash(target, radius, damage, splashDamage);

    public override void Apply(FieldTile? target) => HitAll();
}
