namespace Hexbanner;

public sealed partial class CreatureStack
{
    private CreatureAttributes? attributes;
    private bool isDirty;
    private bool isComputing;

    private Dictionary<string, object?>? _scriptData;
    private Dictionary<string, object?>? _perActionData;
    private int perActionDataNumber;

    /// <summary>
    /// The base attributes with the work of all effects, computed when something has changed. The top
    /// creature keeps the damage it has taken when the maximum of hit points changes.
    /// </summary>
    public CreatureAttributes GetEffectiveAttributes()
    {
        if (attributes is null)
            Compute(attributes = new());
        // An effect that asks while it is being applied gets what the effects before it have made.
        else if (isDirty && !isComputing)
        {
            var wound = hitPoints - attributes.maxHitPoints;
            Compute(attributes);
            if (hitPoints > 0)
                hitPoints = Math.Max(1, wound + attributes.maxHitPoints);
        }
        return attributes;
    }

    private void Compute(CreatureAttributes computed)
    {
        // Cleared first: an effect that changes the stack meanwhile has it computed once more.
        isDirty = false;
        isComputing = true;
        try
        {
            computed.Assign(creature.attributes);
            ApplyEffectsToAttributes(computed, CreatureStackEffectType.All);
        }
        finally
        {
            isComputing = false;
        }
    }

    /// <summary>The attributes are computed anew at the next read.</summary>
    public void SetAttributesDirty() => isDirty = true;

    /// <summary>Lets the effects of these kinds work on other attributes, as for a preview.</summary>
    public void ApplyEffectsToAttributes(CreatureAttributes attributes, CreatureStackEffectType types)
    {
        // By index: some effects give the stack further ones, which then count at once.
        for (var i = 0; i < effects.Count; i++)
            if ((effects[i].type & types) != 0)
                effects[i].Affect(attributes);
    }

    /// <summary>Movement points left in this turn.</summary>
    public int GetActionPoints() =>
        hasFinishedTurn ? 0 : Math.Max(0, GetEffectiveAttributes().effectiveSpeed - actionPointsSpent);

    /// <summary>The average damage of the default action.</summary>
    public Fix64 CalculateThreat() => throw new NotImplementedException();

    /// <summary>Data that lasts for one decision and all that follows from it.</summary>
    public Dictionary<string, object?> perActionData
    {
        get
        {
            _perActionData ??= [];
            if (perActionDataNumber != BattleScene.current.actionNumber)
            {
                _perActionData.Clear();
                perActionDataNumber = BattleScene.current.actionNumber;
            }
            return _perActionData;
        }
    }

    /// <summary>Whether the key is there; makes no data for a stack that never had any.</summary>
    public bool HasPerActionData(string key) => _perActionData is not null && perActionData.ContainsKey(key);

    /// <summary>Data of scripts and of the computer that lasts for the battle.</summary>
    public Dictionary<string, object?> scriptData => _scriptData ??= [];
}
