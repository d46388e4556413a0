namespace Hexbanner;

/// <summary>Hits the neighbours of the target, then the target.</summary>
public sealed partial class SpellSplashDamageApplicator : SpellApplicatorBase
{
    public ActionDamageType damageType;

    /// <summary>The share of the damage that neighbours take.</summary>
    public float percentToNeighbours = 1;

    public AnimationBase? anim;
    public bool friendlyFire;
    public SpellLevelDamageValue[] levels = [];
}
