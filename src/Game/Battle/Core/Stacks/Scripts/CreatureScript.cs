using System.Collections;

namespace Hexbanner;

/// <summary>
/// A rule that belongs to one kind of creature, on its template. A routine that a hook returns starts at
/// once, and the action or death that caused it waits for it.
/// </summary>
public abstract class CreatureScript : Component
{
    public CreatureStack stack { get; private set; }
    public Creature creature { get; private set; }

    /// <summary>Set by a death hook: nothing more follows from this death.</summary>
    public bool preventAfterDeath;

    /// <summary>Before the creature's actions are bound.</summary>
    public virtual void Configure(CreatureStack stack)
    {
        this.stack = stack;
        creature = stack.creature;
    }

    public virtual void OnInitialize() { }

    /// <summary>The stack's turn begins, unless it waited.</summary>
    public virtual void OnNewTurn() { }

    /// <summary>Before the stack loses creatures. The hook may change the damage, or let the stack die.</summary>
    public virtual IEnumerator? OnTakeDamage(
        ActionBase? dealerAction, CreatureStack? dealer, BattlePlayerBase? dealerPlayer, ref int damage,
        ref bool isAlive) => null;

    /// <summary>After the death animation.</summary>
    public virtual IEnumerator? OnDeath(CreatureStack? killer, BattlePlayerBase? killerPlayer) => null;

    /// <summary>The turn of any stack begins.</summary>
    public virtual void OnNextCreatureTurn(CreatureStack stack) { }
}
