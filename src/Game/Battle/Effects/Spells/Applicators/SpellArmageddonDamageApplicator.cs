namespace Hexbanner;

/// <summary>Hits the target as hard as the battle's Armageddon has become.</summary>
public sealed partial class SpellArmageddonDamageApplicator : SpellApplicatorBase
{
    public ArmageddonBattleScript? script;
}
