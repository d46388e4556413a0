/*
 * Runs one configured action when the stack dies, aimed at the stack's own tile or at its
 * killer's. Configure makes the stack the action's owner; OnDeath then checks the action, calls
 * Consume and returns its coroutine for the death to wait on. With removeBody the corpse goes
 * before the action starts or after its coroutine ends, depending on removeWaitForAction.
 */
using System.Collections;

namespace Hexbanner;

public enum ActionOnCreatureDeathTarget { Self, Killer }

/// <summary>An action that the creature uses when it dies.</summary>
public sealed class ActionOnCreatureDeath : CreatureScript
{
    public ActionBase? action;
    public ActionOnCreatureDeathTarget target;
    public bool removeBody;

    /// <summary>The body isn't removed until the action has ended.</summary>
    public bool removeWaitForAction;

    public override void Configure(CreatureStack stack)
    {
        base.Configure(stack);
        if (action != null)
            action.SetOwner(stack);
    }

    public override IEnumerator? OnDeath(CreatureStack? killer, BattlePlayerBase? killerPlayer)
    {
        if (action == null || stack.isPhantom)
            return null;
        action.UpdateState();
        if (!action.IsAvailable() || FindTarget(killer) is not { } tile || !action.CanTarget(tile, false))
            return null;
        // Reached only once the action is known to be usable, so a refused action leaves the body
        // on the field.
        if (removeBody && !removeWaitForAction)
            RemoveCorpse();
        action.Consume();
        return removeBody && removeWaitForAction ? ActAndRemoveCorpse(action, tile) : action.Logic(tile);
    }

    private FieldTile? FindTarget(CreatureStack? killer)
    {
        if (target == ActionOnCreatureDeathTarget.Self)
            return stack.tile;
        // Null for a death without a killer stack, which makes OnDeath stop before anything is
        // consumed or removed.
        return killer != null ? killer.tile : null;
    }

    private IEnumerator ActAndRemoveCorpse(ActionBase last, FieldTile tile)
    {
        yield return last.Logic(tile);
        RemoveCorpse();
    }

    private void RemoveCorpse()
    {
        creature.MakeInvisible(false);
        stack.tile.RemoveDeadCreature(stack);
        creature.SetZ(BattleScene.current.field.GetZForY(stack.transform.position.Y), false);
    }
}
