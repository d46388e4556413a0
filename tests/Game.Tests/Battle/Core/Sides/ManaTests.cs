/*
 * Checks the mana of a hero, which exists twice: as the amount in the battle and as the amount
 * that the player owns. The helper sets both, with a maximum of 10 for the battle. The player and
 * the battle result are shared objects, so each test sets the values it depends on.
 */
namespace Hexbanner.Tests;

public class ManaTests : BattleTest
{
    private BattlePlayer Hero(int mana, int owned)
    {
        Player.current.runes = owned;
        return new GameObject("Hero").AddComponent<BattlePlayer>(made => (made.runes, made.maxRunes) = (mana, 10));
    }

    [Fact]
    public void AHeroStartsWithHisManaLimitedToTheMaximum()
    {
        var hero = Hero(0, 99);
        hero.Configure();
        Assert.Equal((10, 10, 10), (hero.maxRunes, hero.runes, hero.startRunes));
    }

    [Theory]
    [InlineData(3, 1, true, 1)]
    [InlineData(1, 1, false, 0)]
    public void AddedManaIsLimitedToTheMaximum(int amount, int added, bool bought, int purchases)
    {
        // One point is missing from 9 to 10, so of 3 only 1 is added. The owned amount rises by
        // the same 1, from 4 to 5, and only a bought addition counts as a purchase.
        var hero = Hero(9, 4);
        Assert.Equal(added, hero.AddRunes(amount, bought, null));
        Assert.Equal((10, 5, purchases), (hero.runes, Player.current.runes, hero.runesPurchaseCount));
    }

    // The maximum is 10, so the mana stays the same from round 5 on.
    [Theory]
    [InlineData(1, 0)]
    [InlineData(2, 1)]
    [InlineData(4, 1)]
    [InlineData(5, 0)]
    public void ManaRegeneratesOnlyInTheFirstRounds(int round, int gained)
    {
        var hero = Hero(3, 3);
        scene.currentRound = round;
        scene.StartCoroutine(hero.StartNewTurn());
        Assert.Equal(3 + gained, hero.runes);
        Assert.True(hero.isSpecialButtonAvailable);
    }

    [Theory]
    [InlineData(false, false, 3)]
    [InlineData(true, false, 4)]
    [InlineData(false, true, 11)]
    public void ManaReturnsAfterAVictoryOrWithABlessing(bool hasWon, bool isBlessed, int expected)
    {
        var player = Player.current;
        player.level = Player.MinLevelOfSpells;
        player.AddFaction(CreatureFaction.Knights, false);
        player.AddSpellNew("Nature.Slow", 1, SpellSource.Local);
        // This bonus applies only while a blessing runs. The first case has the same settings but
        // no blessing time, and gains nothing.
        player.cache.vars.raw = (JObject)JValue.FromJson("""{"blessBonus": [{"id": 9, "available": true, "activeOnly": true, "level": 0}]}""")!;
        if (isBlessed)
            player.blessing.AddTime(60);
        BattleResult.win = hasWon;
        Hero(3, 3).OnWin(scene, null);
        Assert.Equal(expected, player.runes);
    }

    /// <summary>
    /// Without progression the price stays at its base. With it, a base of 2 gives 2 × 1² at first,
    /// 2 × 2² after one purchase and 2 × 26² after 29.
    /// </summary>
    [Theory]
    [InlineData(0, 3, 0, 3)]
    [InlineData(1, 2, 0, 2)]
    [InlineData(1, 2, 1, 8)]
    [InlineData(1, 2, 29, 1352)]
    public void EachManaPurchaseRaisesThePrice(int progression, int price, int purchases, int expected)
    {
        Player.current.cache.vars.raw = new JObject { ["runeCostBase"] = price, ["runeCostProgression"] = progression };
        var hero = Hero(0, 0);
        hero.runesPurchaseCount = purchases;
        Assert.Equal(expected, hero.GetBuyRuneCost());
        // The settings belong to the shared player, so they are removed again.
        Player.current.cache.vars.raw = null;
    }
}
