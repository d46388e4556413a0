namespace Hexbanner;

/// <summary>Stacks with special actions up to a creature level.</summary>
public class ActionTargetingBuffLevelConditional : ActionTargetingBuff
{
    public int level;

    /// <summary>The leadership that the owner can control.</summary>
    protected virtual int maxLeadership => int.MaxValue;

    protected override Refusal? BadCondiitons(CreatureMetadata meta, Creature creature) =>
        Refusal.OfStrong(creature.stack, level, maxLeadership)
        ?? (creature.specialActions is { Length: > 0 } ? null : new Refusal("ActionBuff.CantBuff"));

    protected override bool Explains(FieldTile tile) => owner == null || tile != owner.tile;
}
