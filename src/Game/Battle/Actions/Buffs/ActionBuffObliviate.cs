namespace Hexbanner;

/// <summary>Works only on stacks that are weak enough.</summary>
public sealed class ActionBuffObliviate : ActionBuff
{
    public int maxLevel;

    /// <summary>What one creature of the owner can master.</summary>
    public int maxLeadership;

    protected override Refusal? BadCondiitons(CreatureMetadata meta, Creature creature) =>
        Refusal.OfStrong(creature.stack, maxLevel, maxLeadership * casterCount);

    protected override Refusal? FindRefusal(FieldTile tile) =>
        owner != null && tile == owner.tile ? null : base.FindRefusal(tile);

    public override void Apply(FieldTile? target)
    {
        if (StackOn(targetTile) is not { } stack)
            return;
        Hit(stack, damage, Fix64.One);
        AddMainEffect(stack);
    }
}
