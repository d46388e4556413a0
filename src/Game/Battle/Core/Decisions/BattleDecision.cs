namespace Hexbanner;

/// <summary>The kinds of decisions. The numbers are part of the network protocol.</summary>
public enum BattleDecisionType
{
    None = 0,

    /// <summary>The side surrenders.</summary>
    Exit = 1,

    Move = 2,
    Wait = 3,
    Defend = 4,
    DefaultAction = 5,
    SpecialAction = 6,
    SpellAction = 7,
    Activate = 8,
    EndBattle = 9,
    Skip = 10,
    Kill = 11,
    Nop = 12,
    CancelBattle = 13,
}

/// <summary>One decision of a side for the acting stack.</summary>
public partial struct BattleDecision : IEquatable<BattleDecision>
{
    public static readonly BattleDecision None = new() { type = BattleDecisionType.None };
    public static readonly BattleDecision Nop = new() { type = BattleDecisionType.Nop };
    public static readonly BattleDecision Wait = new() { type = BattleDecisionType.Wait };
    public static readonly BattleDecision Defend = new() { type = BattleDecisionType.Defend };
    public static readonly BattleDecision Exit = new() { type = BattleDecisionType.Exit };
    public static readonly BattleDecision Lose = new() { type = BattleDecisionType.CancelBattle };
    public static readonly BattleDecision EndTurn = new() { type = BattleDecisionType.Skip };
    public static readonly BattleDecision EndBattle = new() { type = BattleDecisionType.EndBattle };

    public BattleDecisionType type;

    /// <summary>The class name of the spell, for spell decisions.</summary>
    public string? name;

    /// <summary>The index among the creature's special actions, for decisions of that type.</summary>
    public int index;

    public IntVector2? target;

    public static BattleDecision Move(IntVector2 target) =>
        new() { type = BattleDecisionType.Move, target = target };

    public static BattleDecision DefaultAction(IntVector2 target) =>
        new() { type = BattleDecisionType.DefaultAction, target = target };

    public static BattleDecision SpecialAction(int index, IntVector2 target) =>
        new() { type = BattleDecisionType.SpecialAction, index = index, target = target };

    public static BattleDecision SpellAction(string name, IntVector2? target) =>
        new() { type = BattleDecisionType.SpellAction, name = name, target = target };

    public static BattleDecision Activate(IntVector2 target) =>
        new() { type = BattleDecisionType.Activate, target = target };

    /// <summary>The action that the decision uses, or null.</summary>
    public readonly ActionBase? GetAction(BattleScene scene) => type switch
    {
        BattleDecisionType.Defend => scene.defenseSpell,
        BattleDecisionType.DefaultAction => scene.actingStack.creature.defaultAction,
        BattleDecisionType.SpecialAction => scene.actingStack.creature.specialActions is { } actions
            && (uint)index < (uint)actions.Length ? actions[index] : null,
        BattleDecisionType.SpellAction => scene.actingSide.FindSpell(name),
        _ => null,
    };

    public readonly FieldTile? GetTarget(BattleScene scene) =>
        target is { } place ? scene.field.GetTileAtIndex(place) : null;

    /// <summary>Whether the decision's action, if it has one, is available and can hit its target.</summary>
    public readonly bool Verify(BattleScene scene)
    {
        var action = GetAction(scene);
        return action == null || (action.IsAvailable() && CanHit(action, GetTarget(scene)));
    }

    /// <summary>Spells that affect whole sides need no target.</summary>
    private static bool CanHit(ActionBase action, FieldTile? tile) =>
        tile is null ? action is Spell spell && !spell.RequiresTargeting() : action.CanTarget(tile, false);

    /// <summary>For logs and the debugger: "SpecialAction 0 on (2, 3)".</summary>
    public override readonly string ToString()
    {
        var detail = type == BattleDecisionType.SpecialAction ? $" {index}" : name is null ? "" : $" {name}";
        return $"{type}{detail}{(target is { } tile ? $" on {tile}" : "")}";
    }

    public readonly bool Equals(BattleDecision other) =>
        type == other.type && index == other.index && name == other.name && target == other.target;

    public override readonly bool Equals(object? other) => other is BattleDecision decision && Equals(decision);

    public override readonly int GetHashCode() => HashCode.Combine(type, index, name, target);

    public static bool operator ==(BattleDecision a, BattleDecision b) => a.Equals(b);
    public static bool operator !=(BattleDecision a, BattleDecision b) => !a.Equals(b);
}
