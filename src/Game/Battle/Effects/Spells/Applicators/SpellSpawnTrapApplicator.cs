/*
 * Lays a trap with the prototype's damage settings but an amount set by the spell's and the
 * player's level. Configure prepares the damage that Apply hands to the site, which is kept from
 * cast to cast.
 */
namespace Hexbanner;

/// <summary>Lays a trap. The next cast replaces it.</summary>
public sealed class SpellSpawnTrapApplicator : SpellSpawnApplicatorBase
{
    public Trap trapPrototype;

    /// <summary>The damage of the trap.</summary>
    public SpellLevelDamageValue[] levels = [];

    private ActionDamage _damage;
    private readonly TrapSite _site = new();

    public override void Configure(int level, BattlePlayerBase player)
    {
        _damage = trapPrototype.damage;
        _damage.minValue = _damage.maxValue = levels.AtLevel(level).At(player.level);
        if (player.side == PlayerSide.Player)
            _damage.flags |= ActionDamageFlags.DamageFromPlayerSpell;
    }

    public override void Apply(FieldTile? tile)
    {
        // Without an appearance to play, the spell has nothing to wait for.
        if (_site.Lay(trapPrototype, _damage, spell, tile) is { } appearance)
            Animate(appearance);
    }
}
