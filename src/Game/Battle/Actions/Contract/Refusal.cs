namespace Hexbanner;

/// <summary>
/// What speaks against a stack that a person may take for a target: how its tile is marked, and what is said when
/// it is touched.
/// </summary>
public readonly struct Refusal(string? key, params object?[] arguments)
{
    /// <summary>The tile is marked, but there is nothing to say.</summary>
    public static readonly Refusal Silent = new(null);

    /// <summary>The tile looks as if the ability didn't exist.</summary>
    public static readonly Refusal Unmarked = new(null) { accent = FieldTileAccent.None };

    public static readonly Refusal Resistance = new("ActionTargetingBuff.SpellResistance");

    /// <summary>The spells that help against a control are named.</summary>
    public static Refusal Controlled => new(
        "ActionTargetingBuff.BadControl",
        Localization.GetMessage("Spells.Courage.Brew.Title"),
        Localization.GetMessage("Spells.Courage.Supply.Title"),
        Localization.GetMessage("Spells.Nature.Resurrect.Title"),
        Localization.GetMessage("Spells.Nature.ResurrectMass.Title"));

    private FieldTileAccent accent { get; init; } = FieldTileAccent.CantTarget;

    /// <summary>What speaks against a stack of too high a level, or of more leadership than an ability can master.</summary>
    public static Refusal? OfStrong(CreatureStack stack, int maxLevel, int maxLeadership)
    {
        var kind = stack.creature.metadata;
        if (kind.level > maxLevel)
            return new("ActionTargetingBuffPossesedControl.ActionOnlyFor", maxLevel);
        return stack.power > maxLeadership
            ? new("ActionTargetingBuffPossesedControl.TooMuchFor", maxLeadership / kind.leadership)
            : null;
    }

    /// <summary>Marks the tile; false when there is no refusal.</summary>
    public static bool Mark(Refusal? refusal, ref FieldTileAccent accent)
    {
        if (refusal is { } found)
            accent = found.accent;
        return refusal is not null;
    }

    /// <summary>Tells the person; false when there is nothing to tell.</summary>
    public static bool Explain(Refusal? refusal) => refusal?.Explain() == true;

    private bool Explain()
    {
        if (key is null)
            return false;
        AlertPopup.Create(Localization.GetMessageFormat(key, arguments));
        return true;
    }
}
