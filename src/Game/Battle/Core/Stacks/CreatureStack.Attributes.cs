namespace Hexbanner;

public sealed partial class CreatureStack
{
    /// <summary>
    /// The base attributes with the work of all effects, computed when something has changed. The top
    /// creature keeps the damage it has taken when the maximum of hit points changes.
    /// </summary>
    public CreatureAttributes GetEffectiveAttributes() => throw new NotImplementedException();

    /// <summary>The attributes are computed anew at the next read.</summary>
    public void SetAttributesDirty() => throw new NotImplementedException();

    /// <summary>Lets the effects of these kinds work on other attributes, as for a preview.</summary>
    public void ApplyEffectsToAttributes(CreatureAttributes attributes, CreatureStackEffectType types) =>
        throw new NotImplementedException();

    /// <summary>Movement points left in this turn.</summary>
    public int GetActionPoints() =>
        hasFinishedTurn ? 0 : Math.Max(0, GetEffectiveAttributes().effectiveSpeed - actionPointsSpent);

    /// <summary>The average damage of the default action.</summary>
    public Fix64 CalculateThreat() => throw new NotImplementedException();

    /// <summary>Data that lasts for one decision and all that follows from it.</summary>
    public Dictionary<string, object?> perActionData => throw new NotImplementedException();

    /// <summary>Whether the key is there; makes no data for a stack that never had any.</summary>
    public bool HasPerActionData(string key) => throw new NotImplementedException();

    /// <summary>Data of scripts and of the computer that lasts for the battle.</summary>
    public Dictionary<string, object?> scriptData => throw new NotImplementedException();
}
