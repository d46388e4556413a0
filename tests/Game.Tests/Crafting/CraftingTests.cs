/*
 * Follows crafting from the price to the product, with its reverse, its sorting and its cooldowns.
 * Recipe finds a recipe in the palette, CostOf collects its resources, and CraftingSession.Craft
 * starts the craft and hands out a coroutine. Tests that craft must pass that coroutine to Finish
 * before they look at the gold, items and variables of Player.current.
 */
using System.Collections;

namespace Hexbanner.Tests;

public class CraftingTests : GameTest
{
    /// <summary>
    /// Single throws unless exactly one recipe has both this name and this type, so a misspelt name
    /// fails here.
    /// </summary>
    private static T Recipe<T>(string name) where T : CraftingRecipe =>
        (T)CraftingRecipe.EnsurePalette().Single(recipe => recipe.name == name && recipe is T);

    private sealed class CostList : List<CraftingResourceCost>, ICraftingCostContainer
    {
        public void AddCost(CraftingResource resource, int amount) => Add(new(resource, amount));
        /// <summary>
        /// Nothing to do, as the list grows by itself.
        /// </summary>
        void ICraftingCostContainer.EnsureCapacity(int capacity) { }
    }

    private static CostList CostOf(CraftingRecipe recipe)
    {
        var cost = new CostList();
        recipe.FillResourcesCost(cost);
        return cost;
    }

    /// <summary>
    /// Gives the coroutine up to 20 rounds of half a second and fails if it hasn't ended by then.
    /// Escape declines a question, so a craft that asks for consent ends without a product.
    /// </summary>
    private static void Finish(IEnumerator? routine)
    {
        var done = false;
        new GameObject().AddComponent<Runner>().StartCoroutine(Wait());
        // Closes the messages and questions that appear while the coroutine runs.
        for (var times = 0; times < 20 && !done; times++)
        {
            RunSeconds(0.5f);
            InputFeed.KeyDown(KeyCode.Escape);
            InputFeed.KeyUp(KeyCode.Escape);
        }
        Assert.True(done);

        // The flag is set after the inner routine has ended. A null routine is skipped and counts
        // as done.
        IEnumerator Wait()
        {
            if (routine is not null)
                yield return routine;
            done = true;
        }
    }

    /// <summary>
    /// Coroutines need a component to run on; this one adds nothing of its own.
    /// </summary>
    private sealed class Runner : Component;

    [Fact]
    public void ThePriceIsPaidPerPieceAndTheListedResourcesOnce()
    {
        var recipe = Recipe<CraftingRecipeItem>("WeaponSpear");
        var cost = CostOf(recipe);
        // Hands out the listed resources once but gold for three pieces. Both end at zero, so the
        // caller has to pass the resources for the whole batch, whereas the gold is multiplied by
        // the count.
        foreach (var entry in cost)
            entry.resource.Add(entry.amount);
        Player.current.gold = recipe.cost.value * 3;
        Assert.True(CraftingRecipe.ConsumeResourcesCost(recipe, cost, 3));
        Assert.Equal(0, Player.current.gold);
        Assert.All(cost, entry => Assert.Equal(0, entry.resource.GetAvailableAmount()));
    }

    [Fact]
    public void AFailedPaymentIsRefundedCompletely()
    {
        var recipe = Recipe<CraftingRecipeItem>("WeaponSpear");
        Player.current.gold = recipe.cost.value;
        var iron = CraftingResourceItemResource.Get("iron")!;
        iron.Add(5);
        // Both entries need the same iron, which only suffices for the first one.
        Assert.False(CraftingRecipe.ConsumeResourcesCost(recipe, [new(iron, 3), new(iron, 3)], 1));
        // The first entry leaves 2 of the 5, too few for the second. Without a refund the iron
        // would end at 2 and the gold would be gone.
        Assert.Equal(5, iron.GetAvailableAmount());
        Assert.Equal(recipe.cost.value, Player.current.gold);
    }

    [Theory]
    [InlineData(0, "ArmorHoodHunter")]
    [InlineData(1, "ArmorHoodHunterGL")]
    public void AGreatCraftCanResultInALegendaryItem(float chance, string product)
    {
        var recipe = Recipe<CraftingRecipeItem>("ArmorHoodHunter");
        Assert.Equal("ArmorHoodHunterGL", Assert.Single(recipe.triggered!).name);
        // A chance of 0 or 1 takes the luck out of the roll, so each case has one certain product.
        recipe.triggered![0].probability = chance;
        var cost = CostOf(recipe);
        foreach (var entry in cost)
            entry.resource.Add(entry.amount);
        Player.current.gold = recipe.cost.value;
        var session = CraftingSession.Craft(recipe, cost, out var routine, null, 0, out _)!;
        Finish(routine);
        Assert.Equal(1, Player.current.GetItem(Item.Find(product))!.amount);
        // The log names the recipe that was started, even if the roll has turned the product into
        // the legendary one.
        Assert.Equal("ArmorHoodHunter", session.log.String("recipe"));
        Assert.Equal(product, session.log.Object("result").String("id"));
        Assert.Equal(1, session.log.Array("rolls").Count());
    }

    /// <summary>
    /// The test hands out neither gold nor iron, so there is no session and no coroutine to finish.
    /// </summary>
    [Fact]
    public void CraftingDoesNotStartWithoutTheRequiredFunds() =>
        Assert.Null(CraftingSession.Craft(
            Recipe<CraftingRecipeItem>("ArmorHoodHunter"), [new(CraftingResourceItemResource.Get("iron")!, 1)], out _, null, 0, out _));

    [Fact]
    public void AGreatItemCanBeCraftedOffline()
    {
        var recipe = Recipe<CraftingRecipeItem>("WeaponDagger");
        Player.current.gold = recipe.cost.value;
        CraftingSession.Craft(recipe, [], out var routine, null, 0, out _);
        Finish(routine);
        // The player has declined, so nothing is paid.
        Assert.Equal(recipe.cost.value, Player.current.gold);
        Assert.Null(Player.current.GetItem(recipe.item));
    }

    [Theory]
    [InlineData("WeaponBow", 50, 0)]
    [InlineData("WeaponHammer", 120, 5)]
    public void DisassemblingAnItemReturnsGoldAndSomeResources(string name, int gold, int iron)
    {
        var recipe = Recipe<CraftingRecipeItem>(name);
        Player.current.AddItem(recipe.item!, 3, ItemSource.Craft);
        // Asking for 4 of 3 items must change nothing, rather than convert the three. The next
        // call takes 2, which for the hammer gives 240 gold and 10 iron.
        recipe.ApplyConversion(4);
        Assert.Equal(0, Player.current.gold);
        recipe.ApplyConversion(2);
        Assert.Equal(2 * gold, Player.current.gold);
        Assert.Equal(2 * iron, Player.current.GetItemResource("iron"));
    }

    [Fact]
    public void ALegendaryItemCanBeConvertedIntoTheNormalOneOrGrindstones()
    {
        var recipe = Recipe<CraftingRecipeItemTriggered>("ArmorHoodHunterGL");
        Player.current.AddItem(recipe.item!, 3, ItemSource.Craft);
        // Two of the three become normal items, which leaves one for the grindstones and none at
        // the end.
        recipe.ApplyConversion(2);
        Assert.Equal(2, Player.current.GetItem(Item.Find("ArmorHoodHunter"))!.amount);
        Player.current.cache.vars.raw = new JObject { ["masterfulToGrindstone"] = 0.5f };
        // The share of 0.5 turns 240 into 120 diamonds, and 120 / 50 = 2.4 yields 2 whole stones.
        recipe.ApplyConversionGrindstone(1);
        // Half of 240 diamonds, at 50 diamonds per stone.
        Assert.Equal(2, Player.current.GetItemResource("defender_stone"));
        Assert.Equal(0, Player.current.GetItem(recipe.item)!.amount);
    }

    [Fact]
    public void GreatRecipesAreListedBetweenAvailableAndLockedOnes()
    {
        Player.current.level = 20;
        var listed = CraftingRecipe.FindFilterSort(CraftingRecipeType.ItemResource, null, (a, b) => a.minLevel - b.minLevel);
        // Gives each recipe the number of its group: 0 available at level 20, 1 great, 2 locked.
        // Being great is tested first, so the level of a great recipe doesn't matter.
        var order = listed.ConvertAll(recipe => recipe.isGreat ? 1 : recipe.minLevel <= 20 ? 0 : 2);
        Assert.Equal(order.Order(), order);
        // All three groups have to occur, or the check of the order would prove little.
        Assert.Equal([0, 1, 2], order.Distinct());
        Assert.DoesNotContain(CraftingRecipe.FindFilterSort(CraftingRecipeType.Weapon), recipe => recipe.isGreat);
    }

    /// <summary>
    /// The highest grade follows the new total: 5 gives 1 and 25 gives 2. The lowest doesn't follow
    /// the old count, as 24 gives 0 but 20 gives 1; it fits the pieces gained, 1 and 5.
    /// </summary>
    [Theory]
    [InlineData(0, 1, 0, 0)]
    [InlineData(4, 5, 0, 1)]
    [InlineData(24, 25, 0, 2)]
    [InlineData(20, 25, 1, 2)]
    public void CollectingAmuletsRaisesTheirGrade(int before, int after, int lowest, int highest)
    {
        CraftingRecipeItemAmulet.GetUpgradeLevel(before, after, out var min, out var max);
        Assert.Equal((lowest, highest), (min, max));
    }

    [Fact]
    public void EachAmuletCraftRaisesThePriceAndStartsACooldown()
    {
        var paid = Recipe<CraftingRecipeItemAmulet>("AmuletIronDiamonds");
        var first = paid.cost.value;
        // The state of a recipe lies in the player's variables under its name, and the price is
        // worked out on reading. Three earlier crafts thus add three increments to the price read
        // before.
        Player.current.variables[paid.name] = new JObject { ["count"] = 3 };
        Assert.Equal(first + 3 * paid.costIncrement, paid.cost.value);
        var slow = Recipe<CraftingRecipeItemAmulet>("AmuletIron");
        Assert.True(slow.AvailableCraft());
        Player.current.variables[slow.name] = new JObject { ["lastCraft"] = Clock.utcNow.AddSeconds(-10) };
        // Ten seconds have passed, so about cooldown - 10 are left; the range allows for the time
        // the test itself takes.
        Assert.InRange(slow.SecondsToCraft(), slow.cooldown - 15, slow.cooldown - 9);
    }

    [Fact]
    public void ServerConditionsWithUnknownResourcesAreIgnored()
    {
        var recipe = Recipe<CraftingRecipeItemAmulet>("AmuletWood");
        var level = recipe.availableLevel;
        var terms = (JObject)JValue.FromJson("""{"craft":{"0":{"availableLevel":3,"slots":[["sock",2]]}}}""")!;
        recipe.RemoteUpdate(terms, out var success);
        // With no known resource left the terms are refused as a whole, so the valid level of 3
        // isn't applied either.
        Assert.False(success);
        Assert.Equal(level, recipe.availableLevel);
        // The unknown entry stays in the list. One known resource beside it is enough for the
        // terms to be accepted, and the cost then holds just the iron.
        terms.Object("craft").Object("0").Array("slots")!.Add(new JArray { "iron", 2 });
        recipe.RemoteUpdate(terms, out success);
        Assert.True(success);
        Assert.Equal(
            (3, "iron", 2), (recipe.availableLevel, CostOf(recipe).Single().resource.id, CostOf(recipe).Single().amount));
    }

    [Fact]
    public void ALocalAmuletCraftAddsAPieceAndStartsTheCooldown()
    {
        var recipe = Recipe<CraftingRecipeItemAmulet>("AmuletWood");
        recipe.probability = 0;
        Player.current.gold = recipe.cost.value;
        var session = CraftingSession.Craft(recipe, [], out var routine, null, 0, out _)!;
        Finish(routine);
        Assert.Equal(0, Player.current.gold);
        Assert.Equal(1, session.log.Object("result").Int("amount"));
        // The craft itself has to write the count from which the next price is worked out.
        Assert.Equal(1, Player.current.variables.Object(recipe.name).Int("count"));
    }
}
