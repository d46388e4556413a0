namespace Hexbanner;

/// <summary>Refuses stacks that are immune to its effect.</summary>
public sealed class ActionBuffDriadSleep : ActionBuff
{
    protected override Refusal? BadCondiitons(CreatureMetadata meta, Creature creature)
    {
        if (effect == null)
            return null;
        if (creature.stack.Refuses(effect))
            return Refusal.Resistance;
        return effect.CanAffect(creature.stack) ? null : Refusal.Silent;
    }

    /// <summary>Stacks out of reach need no explanation.</summary>
    protected override Refusal? FindRefusal(FieldTile tile) =>
        targetRule.Mark(owner, tile, false) == ActionTargetCheckInfo.None ? null : base.FindRefusal(tile);
}
