namespace Hexbanner;

/// <summary>A shot that splashes on the target's friends. Distance takes nothing off it.</summary>
public sealed class ActionWaveSplashImp : ActionRanged
{
    public ActionDamage splashDamage;
    public int radius = 1;

    public override IEnumerable<CreatureStack> FindVictims(FieldTile from, FieldTile target) => Wave.FindSplashed(target, radius);

    public override void Apply(FieldTile? target) => Wave.Splash(this, radius, damage, splashDamage);
}
