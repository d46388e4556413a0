namespace Hexbanner;

/// <summary>A shot that splashes on the target's friends.</summary>
public sealed class ActionWaveSplashImp : ActionRanged
{
    public ActionDamage splashDamage;
    public int radius = 1;
}
