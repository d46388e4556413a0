namespace Hexbanner;

/// <summary>Can only target stacks whose leadership is low enough.</summary>
public sealed class ActionBuffObliviate : ActionBuff
{
    public int maxLevel;

    /// <summary>The leadership that one creature of the owner can control.</summary>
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
