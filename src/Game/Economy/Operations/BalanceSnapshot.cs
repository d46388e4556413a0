/*
 * Collects pairs of running totals, spent and earned, in a JSON object. The public Add methods
 * write into an object that the caller passes, so several kinds can go into one balance, and
 * OfMoney starts a new one. The totals are read from Player.current at the moment of the call, so
 * it matters whether that happens before or after the operation changes them.
 */
namespace Hexbanner;

/// <summary>The player's total expenses and income at the time of an operation. The server compares them with its own.</summary>
internal static class BalanceSnapshot
{
    /// <summary>
    /// Matches the player's total methods, whose out parameters don't fit Func or Action.
    /// </summary>
    private delegate void Totals(out long spent, out long earned);

    /// <summary>Empty for grindstones.</summary>
    public static JObject OfMoney(GameCurrency currency)
    {
        var balance = new JObject();
        AddMoney(balance, currency);
        return balance;
    }

    /// <summary>
    /// Writes nothing for a currency without a case, such as the stones, which go through AddStone.
    /// </summary>
    public static void AddMoney(JObject balance, GameCurrency currency)
    {
        var player = Player.current;
        switch (currency)
        {
            case GameCurrency.Gold: Add(balance, "gold", player.TotalGoldSpendings); break;
            case GameCurrency.Diamonds: Add(balance, "diamonds", player.TotalDiamondsSpendings); break;
            case GameCurrency.Spheres: Add(balance, "spheres", player.TotalSpheresSpendings); break;
        }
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
        balance["totalResourceSpent"] = spent;
        balance["totalResourceEarned"] = earned;
    }

    public static void AddItems(JObject balance)
    {
        Player.current.TotalItemSpendings(out var spent, out var earned);
        balance["totalItemsSpent"] = spent;
        balance["totalItemsEarned"] = earned;
    }

    /// <summary>
    /// Turns one key into two fields: "gold" becomes goldSpent and goldEarned.
    /// </summary>
    private static void Add(JObject balance, string key, Totals read)
    {
        read(out var spent, out var earned);
        balance[key + "Spent"] = spent;
        balance[key + "Earned"] = earned;
    }
}
