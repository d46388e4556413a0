namespace Hexbanner;

/// <summary>Why a player can't target a stack: the tile's highlight, and the message shown when it is touched.</summary>
public readonly struct Refusal(string? key, params object?[] arguments)
{
    /// <summary>The tile is highlighted as refused, but there is no message.</summary>
    public static readonly Refusal Silent = new(null);

    /// <summary>The tile isn't highlighted at all.</summary>
    public static readonly Refusal Unmarked = new(null) { accent = FieldTileAccent.None };

    public static readonly Refusal Resistance = new("ActionTargetingBuff.SpellResistance");

    /// <summary>The message names the spells that remove the control effect.</summary>
    public static Refusal Controlled => new(
        "ActionTargetingBuff.BadControl",
        Localization.GetMessage("Spells.Courage.Brew.Title"),
        Localization.GetMessage("Spells.Courage.Supply.Title"),
        Localization.GetMessage("Spells.Nature.Resurrect.Title"),
        Localization.GetMessage("Spells.Nature.ResurrectMass.Title"));

    private FieldTileAccent accent { get; init; } = FieldTileAccent.CantTarget;

    /// <summary>Refuses a stack of too high a level, or with more leadership than the ability can control.</summary>
    public static Refusal? OfStrong(CreatureStack stack, int maxLevel, int maxLeadership)
    {
        var kind = stack.creature.metadata;
        if (kind.level > maxLevel)
            return new("ActionTargetingBuffPossesedControl.ActionOnlyFor", maxLevel);
        return stack.power > maxLeadership
            ? new("ActionTargetingBuffPossesedControl.TooMuchFor", maxLeadership / kind.leadership)
            : null;
    }

    /// <summary>Sets the highlight of the tile; false when there is no refusal.</summary>
    public static bool Mark(Refusal? refusal, ref FieldTileAccent accent)
    {
        if (refusal is { } found)
            accent = found.accent;
        return refusal is not null;
    }

    /// <summary>Shows the message; false when there is none.</summary>
    public static bool Explain(Refusal? refusal) => refusal?.Explain() == true;

    private bool Explain()
    {
        if (key is null)
            return false;
        AlertPopup.Create(Localization.GetMessageFormat(key, arguments));
        return true;
    }
}
