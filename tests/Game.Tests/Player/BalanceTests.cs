/*
 * Checks that the player's gold, diamonds, runes and materials are paid, returned and reported
 * consistently. Each test sets balances on the shared player, makes a payment or gift, and then
 * compares the balance with the events raised or the spending totals. A refused payment must
 * change no balance and raise no event. The last tests cover the action log, save requests and the
 * refilling of runes.
 */
namespace Hexbanner.Tests;

public class BalanceTests : PlayerTest
{
    /// <summary>
    /// The whole balance may be spent, down to 0. One more than the balance is refused, and so is a
    /// negative amount, which would otherwise add money.
    /// </summary>
    [Theory]
    [InlineData(100, 0, true, 100)]
    [InlineData(100, 100, true, 0)]
    [InlineData(100, 101, false, 100)]
    [InlineData(100, -1, false, 100)]
    public void SpendingIsRefusedOrPaid(int balance, int amount, bool isPaid, int rest)
    {
        player.gold = balance;
        player.diamonds = balance;
        player.runes = balance;
        var changes = new[] { Count(player.onGoldChanged), Count(player.onDiamondsChanged), Count(player.onRunesChanged) };
        Assert.Equal(
            (isPaid, isPaid, isPaid), (player.SpendGold(amount), player.SpendDiamonds(amount, "Test", ""), player.SpendRunes(amount)));
        Assert.Equal((rest, rest, rest), (player.gold, player.diamonds, player.runes));
        Assert.All(changes, change => Assert.Equal(isPaid ? 1 : 0, change()));
        player.TotalGoldSpendings(out var spent, out _);
        Assert.Equal(balance - rest, spent);
    }

    [Fact]
    public void BalancesStopAtTheLargestNumber()
    {
        // Adding 5 to the largest int must leave it there, since wrapping around would make the
        // balance negative.
        player.AddGold(int.MaxValue);
        player.AddGold(5);
        player.AddItemResource("iron", int.MaxValue);
        player.AddItemResource("iron", 5);
        Assert.Equal((int.MaxValue, int.MaxValue), (player.gold, player.GetItemResource("iron")));
    }

    /// <summary>
    /// The second value tells whether a price of 0 in that currency passes the check. Number 99 is
    /// no defined currency and must be refused even when gold and diamonds are there.
    /// </summary>
    [Theory]
    [InlineData(GameCurrency.Gold, true)]
    [InlineData(GameCurrency.Diamonds, true)]
    [InlineData(GameCurrency.Spheres, false)]
    [InlineData(GameCurrency.MageStone, false)]
    [InlineData((GameCurrency)99, false)]
    public void EveryCurrencyIsPaidAndReturned(GameCurrency currency, bool canBeFree)
    {
        Assert.Equal(canBeFree, player.Check(new(currency, 0)));
        var price = new GameCost(currency, 5);
        Assert.False(player.Spend(price, "Test", ""));
        // Only a currency that is paid in a material has a resource id. Gold and diamonds are set
        // directly below, so every defined currency starts at 7.
        if (price.resource is { } id)
            player.AddItemResource(id, 7);
        player.gold = 7;
        player.diamonds = 7;
        if (!Enum.IsDefined(currency))
        {
            Assert.False(player.Check(price) || player.Spend(price, "Test", ""));
            return;
        }
        Assert.True(player.Check(price) && player.Spend(price, "Test", ""));
        // 7 less 5 leaves 2, and the return restores 7. The return must also take the payment out
        // of the spending totals, which is why their sum is 0.
        Assert.Equal(2, price.GetCurrentValue());
        player.ReturnCost(price);
        Assert.Equal(7, price.GetCurrentValue());
        player.TotalGoldSpendings(out var gold, out _);
        player.TotalDiamondsSpendings(out var diamonds, out _);
        player.TotalResourceSpendings(out var resources, out _);
        Assert.Equal(0, gold + diamonds + resources);
    }

    [Fact]
    public void MaterialEventsReportTheDifference()
    {
        var changes = new List<string>();
        player.onItemResourcesChanged.AddListener((_, change) => changes.Add($"{change.id} {change.amount}"));
        // Only real changes are reported: an amount of 0, an unknown material and a refused
        // payment of 4 out of 3 leave no entry. Spending is reported as a negative amount.
        player.AddItemResource("iron", 3);
        player.AddItemResource("iron", 0);
        player.AddItemResource("nonsense", 3);
        Assert.False(player.SpendItemResource("iron", 4));
        Assert.True(player.SpendItemResource("iron", 2));
        Assert.Equal(["iron 3", "iron -2"], changes);
    }

    [Fact]
    public void TheLogNumbersItsLines()
    {
        // Null and empty parameters are treated alike: the key is left out of the line. Numbers
        // begin at 0.
        player.LogAction("one", null);
        player.LogAction("two", []);
        player.LogAction("three", new JObject { ["x"] = 1 });
        var lines = TakeLog();
        Assert.Equal(["#,timestamp,action", "#,timestamp,action", "#,timestamp,action,parameters"],
            lines.Select(line => string.Join(",", line.Keys)));
        Assert.Equal([0, 1, 2], lines.Select(line => line.Int("#")));
    }

    [Fact]
    public void AnImportantSaveIsNotDowngradedByALaterRequest()
    {
        player.Save(true);
        player.Save(false);
        Assert.True(player.shouldSave && player.isImportant);
    }

    [Fact]
    public void ABlessingFillsTheRunes()
    {
        // The limit here is 10. Without the blessing the update only cuts what is above it, so 50
        // becomes 10 and 3 stays 3; with RunesRestore it also fills 3 up to 10.
        player.runes = 50;
        player.UpdateRunes();
        Assert.Equal(10, player.runes);
        player.runes = 3;
        player.UpdateRunes();
        Assert.Equal(3, player.runes);
        Bless((BlessBonusType.RunesRestore, null));
        player.UpdateRunes();
        Assert.Equal(10, player.runes);
    }
}
