/*
 * Compares the server's catalogue and rules with the game's own tables, so that a field read
 * differently on one side is noticed. Both sides are reduced to the same few values before they
 * are compared.
 */
using Hexbanner.Server;

namespace Hexbanner.Tests;

/// <summary>The server reads a few fields from the same files as the game, in its own way.</summary>
public class CatalogueTests : GameTest
{
    private readonly Catalogue catalogue = new();

    [Fact]
    public void TheServerKnowsTheSameCreaturesAndSpellsAsTheGame()
    {
        // Entries compare by value, so both lists are sorted by ordinal name and coolness is
        // rounded to four decimals to match the server's figures.
        Assert.Equal(
            CreatureMetadata.EnsurePalette().Where(kind => kind.CheckAvailableForPlayer()).Select(kind => new CreatureEntry(
                kind.className, kind.faction, kind.rareness, kind.profession, kind.minLevel, kind.leadership, Math.Round(kind.coolness, 4)))
                .OrderBy(kind => kind.Name, StringComparer.Ordinal),
            catalogue.Creatures.Values.OrderBy(kind => kind.Name, StringComparer.Ordinal));
        foreach (var spell in catalogue.Spells.Values)
            Assert.Equal((spell.Weight, spell.MaxSlices), (Spell.Find(spell.Name)!.weight, Spell.Find(spell.Name)!.levels[^1]));
        // The loop above starts from the server's spells and can't notice one that is missing
        // there, so this one starts from the game's faction trees.
        foreach (var name in Tables.Factions.SelectMany(faction => faction.spellsName ?? []).SelectMany(tree => tree))
            Assert.Contains(name, catalogue.Spells);
        foreach (var item in catalogue.Items.Values)
            Assert.Equal((item.Slot, item.MinLevel), (Item.Find(item.Name)!.slot.ToString(), Item.Find(item.Name)!.minLevel));
    }

    /// <summary>The duels screen shows what the chest of the league holds.</summary>
    [Fact]
    public void ADuelChestHoldsWhatTheLeagueShows() => Assert.Equal(
        Tables.Leagues.Select(league => (league.GoldMin, league.DiamondsMin, league.DiamondsMax)),
        new Rules()["chests"].Array("duelByLeague")!.Select(row =>
            (row.Int("gold"), row.Array("diamonds")![0].Int(), row.Array("diamonds")![1].Int())));
}
