namespace Hexbanner;

/// <summary>
/// What one kind of creature is in battle: its base attributes, actions, scripts and ways of moving. How it
/// looks and plays its animations is in <c>Creature.Visual.cs</c>; the kinds of picture derive from it.
/// </summary>
public abstract partial class Creature : Component
{
    public CreatureAttributes attributes = new();
    public CreatureAction? defaultAction;

    /// <summary>Some places may be empty.</summary>
    public CreatureAction?[]? specialActions;

    public bool isShooter;
    public MoveType moveType;

    /// <summary>Too high above the ground for traps and poison.</summary>
    public bool flies => moveType is MoveType.Fly or MoveType.HalfFly;

    /// <summary>The stack to which the creature belongs.</summary>
    public CreatureStack stack { get; private set; }

    /// <summary>The definition of the creature's class, from the same template.</summary>
    public CreatureMetadata metadata => _metadata ??= GetComponent<CreatureMetadata>()!;

    private CreatureMetadata? _metadata;

    public CreatureAction? GetDefaultAction() => defaultAction;

    /// <summary>Binds scripts and actions to the stack; once.</summary>
    public void Initialize(CreatureStack stack) => throw new NotImplementedException();

    /// <summary>The stack's turn begins.</summary>
    public void InitializeTurn() => throw new NotImplementedException();

    public void RunTakeDamageScripts(
        AnimationSequence? sequence, CreatureStack? dealer, ActionBase? dealerAction, BattlePlayerBase? dealerPlayer,
        ref int damage, ref bool isAlive) => throw new NotImplementedException();

    public void RunDeathScripts(
        AnimationSequence? sequence, CreatureStack? killer, BattlePlayerBase? killerPlayer, out bool prevent) =>
        throw new NotImplementedException();

    public void RunNextCreatureTurnScripts(CreatureStack stack) => throw new NotImplementedException();

    /// <summary>Whether the creature can cross a tile, whether or not it may stop there.</summary>
    public bool CanPassThroughTile(FieldTile tile) => moveType switch
    {
        MoveType.Teleport => true,
        MoveType.Fly => tile.creature == null || tile.creature.isFlyable,
        _ => tile.isPassableThrough2,
    };

    /// <summary>A shooter next to this stack shoots as if nobody were there.</summary>
    public bool CanIgnoreProximity(CreatureStack other) => other.creature.metadata.allowIgnoreProximity;

    /// <summary>The actions that can be used now, the default action first.</summary>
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
