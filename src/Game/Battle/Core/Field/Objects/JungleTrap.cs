namespace Hexbanner;

/// <summary>A covered pit that may or may not hold a trap.</summary>
public sealed class JungleTrap : Activatable
{
    /// <summary>The chance that there is a trap.</summary>
    public float probability = 0.5f;

    public ActionDamage damage;
    public ActionEffect effect;
    public QvSprite? _coverSprite;
    public QvSprite? _trapSprite;
    public string _trapSpriteClosed = "";
    public ParticleReference? _particleEffect;
    public string _wooshSound = "";
    public string _springSound = "";

    public override bool canBePassedThrough => true;
    public override bool ignoreAbility => false;
    public override bool isPassable => true;
    public override bool markAsTarget => false;
}
