/*
 * Checks the rules computed for creatures: morale, losses through low morale, prices, unlocking
 * and the choice of a creature for a bundle. Some tests pass everything as arguments, while others
 * first prepare Player.current by adding owned units or server variables, which the tested methods
 * then read. The expected numbers rest on the values in the game's tables, such as the Footman's
 * leadership, and change with them.
 */
namespace Hexbanner.Tests;

public class CreatureMetadataTests : GameTest
{
    private static CreatureMetadata Creature(string name) => CreatureMetadata.Find(name)!;

    [Theory]
    // Nobody minds; the hero does; the hero and two comrades; a comrade half; friends add nothing.
    [InlineData(CreatureFaction.Undead, "Peasant Archer", "0 0")]
    [InlineData(CreatureFaction.Knights, "Peasant Bandit", "0 -1")]
    [InlineData(CreatureFaction.Rogues, "Peasant Bandit - Peon Skeleton", "-3 0 0 0 0")]
    [InlineData(CreatureFaction.Knights, "Peasant Footman", "1 1")]
    public void MoraleDependsOnHeroAndOtherCreatures(CreatureFaction hero, string army, string morale)
    {
        // Each word takes one slot, the "-" included, so five words give five numbers in the
        // result.
        var creatures = army.Split(' ').Select(CreatureMetadata.Find).ToArray();
        var target = new int[creatures.Length];
        // The callback tells the method how to read a slot from the given collection; the results
        // are written into target.
        CreatureMetadata.CalculateMorale(hero, creatures, (slot, set) => set[slot], target);
        Assert.Equal(morale, string.Join(' ', target));
    }

    /// <summary>
    /// Good morale adds nobody, a single creature still comes at the worst morale tested, and none
    /// stay none.
    /// </summary>
    [Theory]
    [InlineData(100, -4, 65)]
    [InlineData(100, -1, 93)]
    [InlineData(100, 4, 100)]
    [InlineData(1, -4, 1)]
    [InlineData(0, -4, 0)]
    public void LowMoraleReducesTheCreaturesInBattle(int amount, int morale, int come) =>
        Assert.Equal(come, CreatureMetadata.ApplyMoralePenalty(amount, morale));

    /// <summary>
    /// Here n is the owned amount plus one, and rounding goes down. For 99 owned, n is 100: 1.6 x
    /// 0.4 x 16 x 100 = 1024, raised by 0.16 to 1187.84, gives 1185.
    /// </summary>
    [Theory]
    // Leadership 16, coolness 1: 1.6 x (0.4 x 16 x n), increased by 0.1 x n x 16 / 1000 and rounded to steps of 5.
    [InlineData("Footman", 0, 10)]
    [InlineData("Footman", 9, 100)]
    [InlineData("Footman", 99, 1185)]
    public void ThePriceRisesWithEachOwnedCreature(string name, int owned, int gold) =>
        Assert.Equal(gold, Creature(name).GetCostPerOne(owned));

    [Fact]
    public void ATotalPriceStartsWithTheFirstCreature()
    {
        var creature = Creature("Footman");
        // A negative owned amount counts as 0, so two creatures cost the prices at 0 and 1 owned.
        Assert.Equal(creature.GetCostPerOne(0) + creature.GetCostPerOne(1), creature.GetCost(-3, 2));
        Assert.Equal(0, creature.GetCost(5, 0));
    }

    [Theory]
    // Without a record, with a record below the limit, and just short of and far above what the hero can lead.
    [InlineData(-1)]
    [InlineData(1)]
    [InlineData(190)]
    [InlineData(2000)]
    public void TheShopPriceIsAtLeastOneHundred(int owned)
    {
        var player = Player.current;
        player.level = 60;
        // -1 stands for no record at all, which differs from a record with few creatures.
        if (owned >= 0)
            player._unitsAvailable.Add(new PlayerUnitData("Footman", owned));
        var price = Creature("Footman").GetCurrentCost(1, 1);
        Assert.True(price >= 100 && price % 100 == 0, $"{price}");
    }

    [Fact]
    public void ServerFactorsChangePricesAndRandomWeights()
    {
        var creature = Creature("Footman");
        var usual = creature.GetCostDiamond(0);
        // The malformed rows are passed over, and of the Footman's valid ones the last decides:
        // the price doubles, where multiplying 0.5 by 2 would leave it unchanged.
        Player.current.cache.vars.raw = (JObject?)JValue.FromJson(
            """{"unitCostFactor": [["Footman","nonsense",0],["Footman","0.5",0],["Footman","2",0],["Archer","1",0],["Footman"]]}""");
        Assert.Equal(2 * usual, creature.GetCostDiamond(0));
        // Footman and Archer have 0 in the third place of their rows, so Peasant, which has no
        // row, is the one left to choose.
        Assert.Same(
            Creature("Peasant"),
            CreatureMetadata.GetCreatureByWeight([creature, Creature("Archer"), Creature("Peasant")], 0, 3));
    }

    [Fact]
    public void OwnedCreaturesStayUnlocked()
    {
        // Its faction is locked too.
        var creature = Creature("Fairy");
        creature.unlockKey = "locked";
        Assert.False(creature.CheckUnlockedForPlayer());
        // One owned Fairy is enough to outweigh the key.
        Player.current._unitsAvailable.Add(new PlayerUnitData("Fairy", 1));
        Assert.True(creature.CheckUnlockedForPlayer());
    }

    [Fact]
    public void WithoutOwnedCreaturesABundleContainsPeasants()
    {
        Assert.Same(Creature("Peasant"), Tables.GetPlayerCreatureBundleSlot(out var amount, null));
        Assert.Equal(1, amount);
    }

    [Fact]
    public void TheSameSeedSelectsTheSameBundleCreature()
    {
        foreach (var name in new[] { "Peasant", "Archer", "Footman", "Healer", "Monk" })
            Player.current._unitsAvailable.Add(new PlayerUnitData(name, 5));
        // The weights leave only the first rareness, Common, to choose from.
        var slot = (JObject)JValue.FromJson("""{"seed":7,"amountMin":3,"amountMax":9,"weights":[1,0,0,0]}""")!;
        var first = Tables.GetPlayerCreatureBundleSlot(out var amount, slot);
        Assert.Equal(CreatureRareness.Common, first!.rareness);
        Assert.InRange(amount, 3, 9);
        // The seed comes from the slot, so a second call repeats both the creature and the amount
        // instead of continuing a random sequence.
        Assert.Same(first, Tables.GetPlayerCreatureBundleSlot(out var again, slot));
        Assert.Equal(amount, again);
    }
}
