namespace Hexbanner;

/// <summary>Refuses whom its effect can't reach.</summary>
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

    /// <summary>Nobody asks about stacks that are out of reach.</summary>
    protected override Refusal? FindRefusal(FieldTile tile) =>
        targetRule.Mark(owner, tile, false) == ActionTargetCheckInfo.None ? null : base.FindRefusal(tile);
}
