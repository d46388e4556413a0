namespace Hexbanner;

/// <summary>Explains the numbers "owned/maximum" of a creature in a shop.</summary>
internal static class StackRoom
{
    private const float Width = 140, Height = 34;

    /// <summary>Adds a tooltip to the label with the numbers.</summary>
    public static void Explain(QvTextMesh label, Func<CreatureMetadata?> creature) =>
        Kit.HintArea(label.transform, 0, -6, Width, Height).Explain(() => creature() is { } shown ? Describe(shown) : null);

    /// <summary>"owned/maximum".</summary>
    public static string Count(CreatureMetadata creature)
    {
        var (owned, most) = Find(creature);
        return $"{Tables.FormatAmount(owned)}/{Tables.FormatAmount(most)}";
    }

    private static (int Owned, int Most) Find(CreatureMetadata creature) => (
        Player.current.GetAvaliableUnit(creature.className)?.amount ?? 0, creature.GetMaxCreatures(Player.current.mainEquipPreset));

    private static Hint Describe(CreatureMetadata creature)
    {
        var (owned, most) = Find(creature);
        // The room depends on the equipment.
        return new Hint(creature.title, SwapEquipPopup.isAllowed
            ? Localization.GetMessageFormat("StoreUnitSlot.RoomInOutfit", owned, most, Player.current.mainEquipPreset + 1)
            : Localization.GetMessageFormat("StoreUnitSlot.Room", owned, most));
    }
}
