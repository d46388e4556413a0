namespace Hexbanner;

/// <summary>Hits the target.</summary>
public sealed partial class SpellDamageApplicator : SpellApplicatorBase
{
    public ActionDamageType damageType;
    public SpellLevelDamageValue[] levels = [];
    public ActionDamageFlags flag;
}
