using System.Collections;

namespace Hexbanner;

/// <summary>Lays a trap. The next cast takes it up again.</summary>
public sealed class SpellSpawnTrapApplicator : SpellSpawnApplicatorBase
{
    public Trap trapPrototype;

    /// <summary>The damage of the trap.</summary>
    public SpellLevelDamageValue[] levels = [];

    private ActionDamage _damage;
    private Trap? _oldTrap;

    public override void Configure(int level, BattlePlayerBase player)
    {
        _damage = trapPrototype.damage;
        _damage.minValue = _damage.maxValue = levels.AtLevel(level).At(player.level);
        if (player.side == PlayerSide.Player)
            _damage.flags |= ActionDamageFlags.DamageFromPlayerSpell;
    }

    public override void Apply(FieldTile? tile)
    {
        var trap = Instantiate(trapPrototype);
        trap.player = spell.player;
        trap.damage = _damage;
        if (!BattleScene.current.PlaceObject(trap, tile))
        {
            Destroy(trap.gameObject);
            return;
        }
        if (_oldTrap != null)
        {
            _oldTrap.tile.DetachPlaceable(_oldTrap);
            Destroy(_oldTrap.gameObject);
        }
        _oldTrap = trap;
        trap.gameObject.SetActive(true);
        if (trap.GetComponent<QvOpacityController>() is { } node)
            Animate(Appear(node));
    }

    /// <summary>The enemy's traps stay unseen at this device.</summary>
    private IEnumerator Appear(QvOpacityController node)
    {
        var isSeen = BattleScene.IsAlly(spell.owner, spell.player, null, BattleScene.current.userPlayer);
        return FadeIn(node, isSeen ? 1 : 0);
    }
}
