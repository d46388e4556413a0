namespace Hexbanner;

// Serializes the player's own army for the server and for other devices.
public sealed partial class DuelsConfiguration
{
    private const int CurrentPreset = -1;

    public static bool IsEmptyPreset(int preset) => !Enumerable.Range(0, Player.SquadSize).Any(
        slot => BattleConfiguration.GetCurrentPlayerSlot(slot, out var unit, preset, -1) && unit.creature != null);

    /// <summary>
    /// Serializes the hero and a squad for <see cref="DuelsEnemy.Read"/>. An empty squad is replaced by the first one that isn't.
    /// </summary>
    /// <param name="preset">-1 for the current squad.</param>
    /// <param name="forPvp">Adds the hero's mana.</param>
    /// <param name="friendlyPvp">A battle among clan members, which begins with full mana.</param>
    public static JValue? MakePlayerArmyJson(int equipPreset, int preset, bool forPvp, bool friendlyPvp)
    {
        var player = Player.current;
        if (preset != player.currentPreset && IsEmptyPreset(preset))
            preset = CurrentPreset;
        if (IsEmptyPreset(preset) && FindSquad() is { } other)
            (preset, equipPreset) = (other, player.GetPresetEquip(other));
        var army = new JObject { ["version"] = Player.CompatibilityVersion };
        if (forPvp)
            army["mana"] = friendlyPvp ? player.GetMaxRunes() : Math.Min(player.runes, player.GetMaxRunes());
        army["army"] = Enumerable.Range(0, Player.SquadSize).Select(slot => DescribeSlot(slot, preset, equipPreset)).ToJArray();
        AddHero(army, player);
        army["equippedItems"] = Tables.ItemSlots.Select(slot => player.GetEquippedItem(slot, equipPreset)).OfType<PlayerItemData>()
            .Where(worn => worn.item != null)
            .Select(worn => (JValue?)new JObject { ["name"] = worn.name, ["level"] = worn.level, ["amount"] = worn.amount }).ToJArray();
        return army;
    }

    private static int? FindSquad()
    {
        for (var preset = 0; preset < Player.PresetCount; preset++)
            if (!IsEmptyPreset(preset))
                return preset;
        return null;
    }

    private static JValue? DescribeSlot(int slot, int preset, int equipPreset) =>
        BattleConfiguration.GetCurrentPlayerSlot(slot, out var unit, preset, equipPreset) && unit.creature is { } creature
            ? new JObject { ["id"] = creature.className, ["count"] = unit.count }
            : null;

    private static void AddHero(JObject army, Player player)
    {
        if (player.currentFaction is not { } hero)
            return;
        var spells = new JObject();
        foreach (var spell in player.spells)
            if (Tables.GetFaction(hero.faction).HasSpells(spell.name))
                spells[spell.name] = spell.level;
        (army["faction"], army["currentSkin"], army["spells"]) = (hero.faction.ToString(), hero.currentSkinId, spells);
    }
}
