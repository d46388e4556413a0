using System.Collections;

namespace Hexbanner;

/// <summary>The place of the one trap that an ability or a spell keeps on the field.</summary>
internal sealed class TrapSite
{
    private Trap? _trap;

    /// <summary>
    /// Lays a copy of a trap, and takes up the last one. Returns what shows it, or null when there is nothing to see.
    /// </summary>
    public IEnumerator? Lay(Trap? prototype, ActionDamage damage, ActionBase action, FieldTile? tile)
    {
        if (prototype == null)
            return null;
        var trap = EngineObject.Instantiate(prototype);
        (trap.player, trap.damage, trap.isSecret) = (action.player, damage, !IsSeen(action));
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

    /// <summary>The traps of the other camp stay unseen at this device.</summary>
    public static bool IsSeen(ActionBase action) =>
        BattleScene.IsAlly(action.owner, action.player, null, BattleScene.current.userPlayer);
}
