namespace Hexbanner;

public sealed partial class CreatureStack
{
    private bool isDirty;
    private CreatureAttributes? attributes;

    /// <summary>
    /// The base attributes with the work of all effects, computed when something has changed. The top
    /// creature keeps the damage it has taken when the maximum of hit points changes.
    /// </summary>
    public CreatureAttributes GetEffectiveAttributes()
    {
        if (attributes is null)
        {
            attributes = new CreatureAttributes();
            ComputeAttributes(attributes);
        }
        else if (isDirty)
        {
            var whole = attributes.maxHitPoints;
            ComputeAttributes(attributes);
            if (hitPoints > 0)
                hitPoints = Math.Max(1, hitPoints - whole + attributes.maxHitPoints);
        }
        return attributes;
    }

    /// <summary>
    /// The attributes as the rules have seen them last. Whoever only shows something asks for these: computing them
    /// can change sides and hit points, and no battle may depend on who looks on.
    /// </summary>
    public CreatureAttributes knownAttributes => attributes ?? GetEffectiveAttributes();

    /// <summary>The attributes are computed anew at the next read.</summary>
    public void SetAttributesDirty() => isDirty = true;

    private void ComputeAttributes(CreatureAttributes into)
    {
        // An effect that asks for these attributes while it changes them gets them as they are by then.
        isDirty = false;
        into.Assign(creature.attributes);
        ApplyEffectsToAttributes(into, CreatureStackEffectType.All);
        into.maxHitPoints = Math.Max(1, into.maxHitPoints);
        isDirty = false;
    }

    /// <summary>Lets the effects of these kinds work on other attributes, as for a preview.</summary>
    public void ApplyEffectsToAttributes(CreatureAttributes attributes, CreatureStackEffectType types)
    {
        // Auras may add effects meanwhile, which then count at once.
        for (var i = 0; i < effects.Count; i++)
            if ((effects[i].type & types) != 0)
                effects[i].Affect(attributes);
    }

    /// <summary>Movement points left in this turn.</summary>
    public int GetActionPoints() =>
        hasFinishedTurn ? 0 : Math.Max(0, GetEffectiveAttributes().effectiveSpeed - actionPointsSpent);

    /// <summary>The average damage of the default action, against nobody in particular.</summary>
    public Fix64 CalculateThreat()
    {
        var action = creature.GetDefaultAction();
        if (action == null)
            return Fix64.Zero;
        action.UpdateState();
        return action.GetAverageDamage(null!);
    }
}
