/*
 * Hides the creature and takes the stack from its tile's dead at once, leaving no coroutine to
 * wait for.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The creature leaves no body.</summary>
public sealed class RemoveBodyOnCreatureDeath : CreatureScript
{
    public bool animate;

    public override IEnumerator? OnDeath(CreatureStack? killer, BattlePlayerBase? killerPlayer)
    {
        creature.MakeInvisible(animate);
        stack.tile.RemoveDeadCreature(stack);
        return null;
    }
}
