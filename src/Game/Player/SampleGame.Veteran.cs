/*
 * Builds the veteran of the sample game and makes names long around him, to show screens with full
 * balances and wide texts. Open calls GiveEverything once for a new game, after the tutorials are
 * marked as done. LengthenNames then rewrites server replies in place, and does nothing unless
 * isVeteran is set.
 */
namespace Hexbanner;

public static partial class SampleGame
{
    private const int VeteranGold = 8_888_450, VeteranDiamonds = 1_284_500, VeteranMaterials = 12_450, Pieces = 1_000, ClanRating = 4_860;

    /// <summary>As long as the server allows, in wide letters.</summary>
    private static readonly string[] longNames = ["Maximilian Wammerton", "Wilhelmina Hammwoodd", "Всеволод Громышкинов", "Gwendolyn MacMommsen"];

    private static readonly string[] keysOfNames = ["name", "author", "clanName"];

    private static void GiveEverything(Player player)
    {
        // The level comes first, because the experience in the next step is looked up by it.
        player.level = player.reachedMaxLevel = player.GetMaxLevel();
        player.AddXP(Tables.Levels[player.level].XP);
        (player.gold, player.diamonds) = (VeteranGold, VeteranDiamonds);
        (player.cache.name, player.cache.registerType, player.cache.rating) = (longNames[0], 1, ClanRating);
        player.variables[ArmySelectPopup.DefenseAnnounced] = true;
        player.cache.blessPoints = VeteranGold;
        // Skips the first row of the table.
        foreach (var faction in Tables.Factions.AsSpan(1))
            player.AddFaction(faction.Id, forceAvailable: true);
        // His hero takes more room than the others.
        player.ChangeFaction(CreatureFaction.Pirates);
        foreach (var skin in SkinMetadata.EnsurePalette())
            player.AddSkin(skin);
        foreach (var creature in CreatureMetadata.FindFilterSortAvailable())
            player.AddUnits(creature, creature.GetMaxCreatures(0));
        foreach (var spell in Spell.EnsurePalette())
        {
            player.AddSpellNew(spell.className, 1, SpellSource.Local);
            // The spell must have been added with one slice before it can be found here. The
            // difference fills it up to the last level: if that needs 50 slices and he owns 1, he
            // gets 49.
            if (player.GetAvailableSpellNew(spell.className) is { } owned)
                owned.UpdateSlice(spell.levels[^1] - owned.sliceCount, SpellSource.Local);
        }
        foreach (var resource in Tables.ItemResources)
            player.AddItemResource(resource.Id, VeteranMaterials);
        // Amulets and rings come in stacks of 1,000, other items once.
        foreach (var item in Item.EnsurePalette())
            player.AddItem(item, item is ItemAmulet or ItemRing ? Pieces : 1, ItemSource.Craft);
        foreach (var slot in Tables.ItemSlots)
        {
            // Needs the items from the loop above. MaxBy gives null for a slot without items, so
            // the item palette must have at least one for each slot.
            var best = player.items.Where(owned => owned.item.slot == slot).MaxBy(owned => owned.item.GetValueAttributes(0, owned, -1))!;
            best._level = best.item.upgradeLevels;
            player.SetEquippedItem(slot, best, player.mainEquipPreset);
        }
    }

    /// <summary>Around the veteran, all people and clans in the replies of the server have the longest names.</summary>
    internal static void LengthenNames(JValue? reply, int next = 0)
    {
        if (!isVeteran)
            return;
        // Each entry starts one name further, so that neighbours in a list differ. The fifth entry
        // starts with the first name again, since 4 % 4 is 0.
        if (reply is JArray list)
            foreach (var entry in list)
                LengthenNames(entry, next++);
        if (reply is not JObject record)
            return;
        // Goes over a copy, because the record is changed inside the loop. The same keys can hold
        // the id of an item or creature, which must survive for later lookups; such values and
        // texts of up to two letters are left alone.
        foreach (var (key, value) in record.ToArray())
            if (keysOfNames.Contains(key) && value.String() is { Length: > 2 } name
                && Item.Find(name) == null && CreatureMetadata.Find(name) == null)
                record[key] = longNames[next++ % longNames.Length];
            else
                LengthenNames(value, next);
    }
}
