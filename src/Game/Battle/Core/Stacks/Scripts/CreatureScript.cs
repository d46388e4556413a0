using System.Collections;

namespace Hexbanner;

/// <summary>
/// A rule of one kind of creature; a component of its template. The coroutine that a hook returns starts at once, and the action
/// or death that caused it waits for its end.
/// </summary>
public abstract class CreatureScript : Component
{
    public CreatureStack stack { get; private set; }
    public Creature creature { get; private set; }

    /// <summary>Set by a death hook to prevent all further consequences of this death.</summary>
    public bool preventAfterDeath;

    /// <summary>Called before the creature's actions are bound.</summary>
    public virtual void Configure(CreatureStack stack)
    {
        this.stack = stack;
        creature = stack.creature;
    }

    public virtual void OnInitialize() { }

    /// <summary>Called when the stack's turn begins, unless it has waited.</summary>
    public virtual void OnNewTurn() { }

    /// <summary>Called before the stack loses creatures. The hook may change the damage, or let the stack die.</summary>
    public virtual IEnumerator? OnTakeDamage(
        ActionBase? dealerAction, CreatureStack? dealer, BattlePlayerBase? dealerPlayer, ref int damage,
        ref bool isAlive) => null;

    /// <summary>Called after the death animation.</summary>
    public virtual IEnumerator? OnDeath(CreatureStack? killer, BattlePlayerBase? killerPlayer) => null;

    /// <summary>Called when the turn of any stack begins.</summary>
    public virtual void OnNextCreatureTurn(CreatureStack stack) { }
}
