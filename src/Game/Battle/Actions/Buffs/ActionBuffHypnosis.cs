namespace Hexbanner;

/// <summary>Pulls its target towards the owner and strikes it on arrival.</summary>
public sealed partial class ActionBuffHypnosis : ActionBuff
{
    public ActionMelee? extraAction;
    public ActionDamage extraActionDamage;

    /// <summary>The maximum number of tiles that the target is pulled.</summary>
    public int steps;

    public int minLevel;
    public int maxLevel;

    /// <summary>The leadership that one creature of the owner can pull.</summary>
    public int leadership;

    protected override Refusal? BadCondiitons(CreatureMetadata meta, Creature creature)
    {
        if (Refusal.OfStrong(creature.stack, maxLevel, leadership * casterCount) is { } tooStrong)
            return tooStrong;
        var isHeld = creature.stack.effects.Exists(
            static effect => effect.flags.HasFlag(CreatureStackEffectFlags.CantMove));
        return isHeld || meta.level < minLevel ? new Refusal("Effects.Freeze.Description") : null;
    }

    /// <summary>Stacks out of reach need no explanation.</summary>
    protected override Refusal? FindRefusal(FieldTile tile) =>
        (owner != null && tile == owner.tile) || GetDistanceToAct(tile, out _) > 0 ? null : base.FindRefusal(tile);
}
