/*
 * Deals damage to the living stack on the target tile. Configure builds the damage from the
 * spell's and the player's level; Apply, FindHits and SetDamageInput share it, so it must run
 * before them.
 */
namespace Hexbanner;

/// <summary>Damages the target.</summary>
public sealed class SpellDamageApplicator : SpellApplicatorBase
{
    public ActionDamageType damageType;
    public SpellLevelDamageValue[] levels = [];
    public ActionDamageFlags flag;

    private ActionDamage _damage;

    public override void Configure(int level, BattlePlayerBase player)
    {
        var value = levels.AtLevel(level).At(player.level);
        // Equal bounds leave no spread: a value of 40 gives 40 to 40.
        _damage = new() { type = damageType, minValue = value, maxValue = value, flags = flag };
    }

    public override IEnumerable<ActionHit> FindHits(FieldTile tile) =>
        FindLiving(tile) is { } stack ? [new(stack, _damage.CreateDamageInput(Fix64.One))] : [];

    public override void Apply(FieldTile? tile) =>
        FindLiving(tile)?.TakeActionDamage(null, spell, _damage, Fix64.One, spell.animationSequence);

    public override void SetDamageInput(ref DamageInput input) => input = _damage.CreateDamageInput(Fix64.One);
}
