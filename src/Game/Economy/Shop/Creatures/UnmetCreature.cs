namespace Hexbanner;

/// <summary>Tells where a creature comes from of which the player has none yet.</summary>
internal static class UnmetCreature
{
    /// <summary>The text on the button that leads to the market.</summary>
    public static string GetSource(CreatureMetadata creature) =>
        IsSpecial(creature) ? Localization.GetMessage("ArmySelectFactionUnit.Extra")
        : IsTooStrong(creature) ? Localization.GetMessageFormat("Hero.LevelRequiredShort", creature.minLevel)
        : Localization.GetMessage("StoreUnitSlot.InChests");

    public static Hint Explain(CreatureMetadata creature) => new(
        creature.title,
        IsSpecial(creature) ? Localization.GetMessage("ArmySelectFactionUnit.ExtraDesc")
        : IsTooStrong(creature) ? Localization.GetMessageFormat("StoreUnitSlot.LaterText", creature.minLevel)
        : Localization.GetMessage("StoreUnitSlot.InChestsText"));

    private static bool IsSpecial(CreatureMetadata creature) => Player.current.SpecialCreature(creature.className);

    /// <summary>Chests only contain creatures up to the player's level.</summary>
    private static bool IsTooStrong(CreatureMetadata creature) => Player.current.level < creature.minLevel;
}
