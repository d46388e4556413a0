/*
 * Limits targets through BadCondiitons, which the base class asks both when marking tiles and when
 * explaining a refusal. Apply deals the damage and then adds the effects array instead of the base
 * action's own effects.
 */
namespace Hexbanner;

/// <summary>Can only target creatures of one faction and of some levels.</summary>
public sealed class ActionBuffDemon : ActionBuff
{
    public CreatureFaction faction;
    public int minLevel;
    public int maxLevel;
    public ActionEffect[]? effects;

    protected override Refusal? BadCondiitons(CreatureMetadata meta, Creature creature) =>
        meta.faction == faction && meta.level.IsWithin(minLevel, maxLevel) ? null : Refusal.Unmarked;

    public override void Apply(FieldTile? target)
    {
        if (StackOn(target) is not { } stack)
            return;
        Hit(stack, damage, Fix64.One);
        effects.Apply(player, stack, casterCount, animationSequence);
    }
}
