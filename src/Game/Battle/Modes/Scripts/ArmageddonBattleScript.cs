namespace Hexbanner;

/// <summary>Ends battles that go on too long, by strikes that grow harder.</summary>
public partial class ArmageddonBattleScript : BattleSceneScript
{
    public ActionDamageType _damageType;
    public int _damageBaseValue;
    public int _damagePerLevelValue;
    public ActionDamageFlags _damageFlags;

    public int level { get; set; }

    /// <summary>What a strike does now.</summary>
    public ActionDamage GetDamage()
    {
        var value = _damageBaseValue + _damagePerLevelValue * level;
        return new() { type = _damageType, minValue = value, maxValue = value, flags = _damageFlags };
    }
}
