/*
 * Tests the rules a player gets from the raw variables of the server and the built-in ones that
 * apply when an entry is missing or unusable. Set replaces all the variables at once, and the rule
 * methods of the player then answer from them. Leagues depend on the cached rating as well, and
 * the difficulty of an island on the cycle of the additional content.
 */
namespace Hexbanner.Tests;

/// <summary>Rules that the server may set.</summary>
public class PlayerRulesTests : GameTest
{
    private readonly Player player = Player.current;

    private void Set(string variables) => player.cache.vars.raw = (JObject?)JValue.FromJson(variables);

    [Fact]
    public void WithoutAServerTheBuiltInRulesHold()
    {
        // Without leagues from the server the index is -1, yet GetLeague still finds Bronze in the
        // built-in table. A caller must not take the index as proof that there is a league.
        player.cache.rating = 750;
        Assert.Equal(
            (30, 1.5f, -1, "Bronze"),
            (player.GetMaxLevel(), player.UnitShopGoldCoefBaseElite(), player.GetLeagueIndex(), player.GetLeague().Id));
        Assert.False(player.ForgeItem("Ring", out var weight));
        Assert.Equal(-1, weight);
        Assert.Equal((12, 8, 9, 11), (
            player.MainStoryLoot("main").Count, player.MainStoryLoot("extraMain").Count,
            player.VolcanoStoryLoot("main").Count, player.SandStoryLoot("extraMain").Count));
        Assert.False(player.SpecialCreature("Bear"));
        Assert.Equal(
            (null, 1f),
            (player.MapDifficulty().startNode, player.IslandDifficulty(AdditionalContentType.Sand1).finishFactor));
    }

    [Theory]
    [InlineData(700, "Stone", 500, 2, "Copper", 1000, true)]
    [InlineData(1200, "Copper", 1000, 0, "Silver", 1200, false)] // nothing above: by the table
    [InlineData(2000, "Gold", 1800, 0, "Gold", 1800, false)] // a league that the table doesn't know
    public void LeaguesOfTheServerOverrideTheTable(
        int rating, string id, int minimum, int type, string nextId, int nextMinimum, bool hasNext)
    {
        // At 700 both Stone and the Copper above it come from the server. At 1200 the server has
        // nothing higher, so Silver comes from the table and hasLeague is false. At 2000 the
        // server's Tin would fit, but the table lacks it, so the table's Gold is used.
        Set($$"""
            {"leagues": [{"Id": "Start"}, {"Id": "Stone", "Type": 2, "RatingMin": 500}, {"Id": "Copper", "RatingMin": 1000}
              {{(rating == 2000 ? """, {"Id": "Tin", "RatingMin": 1900}""" : "")}}]}
            """);
        player.cache.rating = rating;
        var (league, next) = (player.GetLeague(), player.GetNextLeague(out var hasLeague));
        Assert.Equal((id, minimum, type), (league.Id, league.RatingMin, league.Type));
        Assert.Equal((nextId, nextMinimum, hasNext), (next.Id, next.RatingMin, hasLeague));
    }

    [Fact]
    public void RulesOfTheServerReplaceTheBuiltInOnes()
    {
        // A creature is special with true, then of tier 0, or with a list that also holds the
        // tier; the list with true alone is not accepted. The empty extraMain list does not
        // replace the built-in loot, which keeps its 8 entries.
        Set("""
            {
              "specialCreature": {"Bear": [true, 3], "Archer": true, "Peasant": [true]}, "topEquipment": ["Ring"],
              "forgeItems": {"2": {"Ring": 7}}, "mainStoryLoot": {"main": ["Ring"], "extraMain": []},
              "island1": {"4": {"islandDifficultyStart": "1_2", "islandDifficultyBeforeFactor": 2}}
            }
            """);
        Assert.Equal((true, 3), (player.SpecialCreature("Bear"), player.SpecialCreatureTier("Bear")));
        Assert.Equal((true, 0), (player.SpecialCreature("Archer"), player.SpecialCreatureTier("Archer")));
        Assert.False(player.SpecialCreature("Peasant"));
        Assert.True(player.ForgeItem("Ring", out var weight));
        Assert.Equal(7, weight);
        Assert.Equal((true, false), (player.IsTopEquip("Ring"), player.IsTopEquip("ring")));
        Assert.Equal(["Ring"], player.MainStoryLoot("main"));
        Assert.Equal(8, player.MainStoryLoot("extraMain").Count);
        // The cycle selects the entry "4" of island1. Factors that the entry does not name are 1,
        // and a node that it does not name is null.
        player.additionalContentCycle = 4;
        Assert.Equal(new PlayerWorldMapDifficulty(2, "1_2", 1, null, 1), player.IslandDifficulty(AdditionalContentType.Sand1));
    }
}
