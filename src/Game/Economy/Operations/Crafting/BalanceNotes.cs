/*
 * Copies running totals from the current player into a JSON object that the caller passes in, as
 * pairs of entries ending in Spent and Earned. A currency is mapped to a key and to one of the
 * player's total methods, which Add calls through a delegate; materials and items have fixed keys.
 * Nothing is returned, and an entry that exists already is replaced.
 */
namespace Hexbanner;

/// <summary>Records the player's total expenses and income, which the server compares with its own.</summary>
internal static class BalanceNotes
{
    private delegate void Totals(out long spent, out long earned);

    /// <summary>
    /// A currency other than these two adds nothing, so callers need no check of their own.
    /// </summary>
    public static void AddMoney(JObject balance, GameCurrency currency)
    {
        if (currency == GameCurrency.Gold)
            Add(balance, "gold", Player.current.TotalGoldSpendings);
        else if (currency == GameCurrency.Diamonds)
            Add(balance, "diamonds", Player.current.TotalDiamondsSpendings);
    }

    /// <param name="warriorKey">The key for warrior stones, whose case differs between operations.</param>
    public static void AddStone(JObject balance, GameCurrency currency, string warriorKey)
    {
        var player = Player.current;
        switch (currency)
        {
            case GameCurrency.WarriorStone: Add(balance, warriorKey, player.TotalWarriorStoneSpendings); break;
            case GameCurrency.DefenderStone: Add(balance, "DefenderStone", player.TotalDefenderStoneSpendings); break;
            case GameCurrency.MageStone: Add(balance, "MageStone", player.TotalMageStoneSpendings); break;
            case GameCurrency.ArcherStone: Add(balance, "ArcherStone", player.TotalArcherStoneSpendings); break;
        }
    }

    /// <summary>The totals over all materials.</summary>
    public static void AddMaterials(JObject balance)
    {
        Player.current.TotalResourceSpendings(out var spent, out var earned);
        (balance["totalResourceSpent"], balance["totalResourceEarned"]) = (spent, earned);
    }

    public static void AddItems(JObject balance)
    {
        Player.current.TotalItemSpendings(out var spent, out var earned);
        (balance["totalItemsSpent"], balance["totalItemsEarned"]) = (spent, earned);
    }

    /// <summary>
    /// The key is a prefix: "gold" with totals of 700 and 900 gives goldSpent = 700 and goldEarned
    /// = 900.
    /// </summary>
    private static void Add(JObject balance, string key, Totals read)
    {
        read(out var spent, out var earned);
        (balance[key + "Spent"], balance[key + "Earned"]) = (spent, earned);
    }
}
