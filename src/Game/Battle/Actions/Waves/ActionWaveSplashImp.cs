namespace Hexbanner;

/// <summary>A shot with splash damage to the target's side. The distance doesn't reduce it.</summary>
public sealed class ActionWaveSplashImp : ActionRanged
{
    public ActionDamage splashDamage;
    public int radius = 1;

    public override IEnumerable<CreatureStack> FindVictims(FieldTile from, FieldTile target) => Wave.FindSplashed(target, radius);

    public override void Apply(FieldTile? target) => Wave.Splash(this, radius, damage, splashDamage);
}
