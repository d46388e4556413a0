using System.Collections;

namespace Hexbanner;

/// <summary>Tracks the one trap that an ability or a spell keeps on the field.</summary>
internal sealed class TrapSite
{
    private Trap? _trap;

    /// <summary>
    /// Places a copy of a trap and removes the previous one. Returns the animation that shows it, or hides it from the enemy's
    /// player. Null when there is no place for it.
    /// </summary>
    public IEnumerator? Lay(Trap? prototype, ActionDamage damage, ActionBase action, FieldTile? tile)
    {
        if (prototype == null)
            return null;
        var trap = EngineObject.Instantiate(prototype);
        trap.player = action.player;
        trap.damage = damage;
        trap.isSecret = !IsSeen(action);
        if (!BattleScene.current.PlaceObject(trap, tile))
        {
            EngineObject.Destroy(trap.gameObject);
            return null;
        }
        if (_trap != null)
        {
            _trap.LeaveField();
            EngineObject.Destroy(_trap.gameObject);
        }
        _trap = trap;
        trap.gameObject.SetActive(true);
        return trap.GetComponent<QvOpacityController>() is { } visual
            ? Summons.FadeIn(visual, trap.isSecret ? 0 : 1)
            : null;
    }

    /// <summary>Traps of the enemy's side are invisible on this device.</summary>
    public static bool IsSeen(ActionBase action) =>
        BattleScene.IsAlly(action.owner, action.player, null, BattleScene.current.userPlayer);
}
