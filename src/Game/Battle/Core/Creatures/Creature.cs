using System.Collections;

namespace Hexbanner;

/// <summary>
/// The battle data of one kind of creature: its base attributes, actions, scripts and movement. Visuals and animations are in
/// <c>Creature.Visual.cs</c>; subclasses exist for each kind of figure.
/// </summary>
public abstract partial class Creature : Component
{
    public CreatureAttributes attributes = new();
    public CreatureAction? defaultAction;

    /// <summary>Entries may be null.</summary>
    public CreatureAction?[]? specialActions;

    public bool isShooter;
    public MoveType moveType;

    /// <summary>Too high above the ground for traps and poison.</summary>
    public bool flies => moveType is MoveType.Fly or MoveType.HalfFly;

    private CreatureMetadata? _metadata;
    private CreatureScript[] scripts = [];
    private bool initialized;

    /// <summary>The stack to which the creature belongs.</summary>
    public CreatureStack stack { get; private set; }

    /// <summary>The definition of the creature's class, from the same template.</summary>
    public CreatureMetadata metadata => _metadata ??= GetComponent<CreatureMetadata>()!;

    public CreatureAction? GetDefaultAction() => defaultAction;

    /// <summary>Binds scripts and actions to the stack. Called once.</summary>
    public void Initialize(CreatureStack stack)
    {
        if (initialized)
            return;
        initialized = true;
        this.stack = stack;
        scripts = [.. GetComponentsInChildren<CreatureScript>()];
        foreach (var script in scripts)
            script.Configure(stack);
        Bind(defaultAction);
        foreach (var action in specialActions ?? [])
            if (action != defaultAction)
                Bind(action);
        foreach (var script in scripts)
            script.OnInitialize();
    }

    private void Bind(CreatureAction? action)
    {
        if (action == null)
            return;
        action.SetOwner(stack);
        action.Initialize();
    }

    /// <summary>Called when the stack's turn begins.</summary>
    public void InitializeTurn()
    {
        if (defaultAction != null)
            defaultAction.NewTurn();
        foreach (var action in specialActions ?? [])
            if (action != null)
                action.NewTurn();
        foreach (var script in scripts)
            script.OnNewTurn();
    }

    public void RunTakeDamageScripts(
        AnimationSequence? sequence, CreatureStack? dealer, ActionBase? dealerAction, BattlePlayerBase? dealerPlayer,
        ref int damage, ref bool isAlive)
    {
        foreach (var script in scripts)
            Run(script.OnTakeDamage(dealerAction, dealer, dealerPlayer, ref damage, ref isAlive), sequence);
    }

    public void RunDeathScripts(
        AnimationSequence? sequence, CreatureStack? killer, BattlePlayerBase? killerPlayer, out bool prevent)
    {
        prevent = false;
        foreach (var script in scripts)
        {
            script.preventAfterDeath = false;
            Run(script.OnDeath(killer, killerPlayer), sequence);
            prevent |= script.preventAfterDeath;
        }
    }

    public void RunNextCreatureTurnScripts(CreatureStack stack)
    {
        foreach (var script in scripts)
            script.OnNextCreatureTurn(stack);
    }

    private void Run(IEnumerator? steps, AnimationSequence? sequence) => EnumeratorAnimation.Run(this, steps, sequence);

    /// <summary>Whether the creature can cross a tile, even if it can't stop there.</summary>
    public bool CanPassThroughTile(FieldTile tile) => tile.LetsThrough(moveType);

    /// <summary>A shooter next to this stack isn't restricted by it.</summary>
    public bool CanIgnoreProximity(CreatureStack other) => other.creature.metadata.allowIgnoreProximity;

    /// <summary>The actions that are available now, starting with the default action.</summary>
    public IEnumerable<CreatureAction> EnumerateAvailableActions()
    {
        if (defaultAction != null && IsAvailableNow(defaultAction))
            yield return defaultAction;
        foreach (var action in specialActions ?? [])
            if (action != null && IsAvailableNow(action))
                yield return action;
    }

    private static bool IsAvailableNow(CreatureAction action)
    {
        action.UpdateState();
        return action.IsAvailable();
    }
}
