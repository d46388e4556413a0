namespace Hexbanner;

public sealed partial class CreatureStack
{
    private bool isDirty;
    private CreatureAttributes? attributes;

    /// <summary>
    /// The base attributes modified by all effects, recomputed after a change. When the maximum hit points change, the top
    /// creature keeps the damage it has taken.
    /// </summary>
    public CreatureAttributes GetEffectiveAttributes() =>
        attributes is not null && !isDirty ? attributes : RefreshAttributes();

    private CreatureAttributes RefreshAttributes()
    {
        if (attributes is null)
        {
            attributes = new CreatureAttributes();
            ComputeAttributes(attributes);
            return attributes;
        }
        var whole = attributes.maxHitPoints;
        ComputeAttributes(attributes);
        if (hitPoints > 0)
            hitPoints = Math.Max(1, hitPoints - whole + attributes.maxHitPoints);
        return attributes;
    }

    /// <summary>
    /// The attributes as last computed by the rules. Use them for display: recomputing can change sides and hit points, and the
    /// display mustn't influence the battle.
    /// </summary>
    public CreatureAttributes knownAttributes => attributes ?? GetEffectiveAttributes();

    /// <summary>The attributes are recomputed at the next access.</summary>
    public void SetAttributesDirty() => isDirty = true;

    private void ComputeAttributes(CreatureAttributes into)
    {
        // Cleared first: an effect that reads these attributes while modifying them gets the current values.
        isDirty = false;
        into.Assign(creature.attributes);
        ApplyEffectsToAttributes(into, CreatureStackEffectType.All);
        into.maxHitPoints = Math.Max(1, into.maxHitPoints);
        isDirty = false;
    }

    /// <summary>Applies the effects of these types to other attributes, for example for a preview.</summary>
    public void ApplyEffectsToAttributes(CreatureAttributes attributes, CreatureStackEffectType types)
    {
        // Auras may add effects during the loop, which are then applied too.
        for (var i = 0; i < effects.Count; i++)
            if ((effects[i].type & types) != 0)
                effects[i].Affect(attributes);
    }

    /// <summary>The remaining action points in this turn.</summary>
    public int GetActionPoints() =>
        hasFinishedTurn ? 0 : Math.Max(0, GetEffectiveAttributes().effectiveSpeed - actionPointsSpent);
}
