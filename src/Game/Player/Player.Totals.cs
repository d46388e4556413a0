/*
 * Reports lifetime totals from counters that are stored with the balances, and changes nothing
 * itself. Gold and diamonds have counters of their own; materials are read from the spent and
 * earned counts of each stock in _itemResources, and items from the counts of each ItemData. The
 * methods for a single material differ in the id that they pass to Total.
 */
namespace Hexbanner;

// The totals that the player has spent and earned since the start of his game, for operations that the server checks.
public sealed partial class Player
{
    public void TotalGoldSpendings(out long spent, out long earned) => (spent, earned) = (_allSpendGold, _allEarnedGold);

    public void TotalDiamondsSpendings(out long spent, out long earned) =>
        (spent, earned) = (_allSpendDiamond, _allEarnedDiamond);

    public void TotalResourceSpendings(out int spent, out int earned)
    {
        spent = 0;
        earned = 0;
        foreach (var stock in _itemResources)
            (spent, earned) = (AddSafely(spent, stock.spent), AddSafely(earned, stock.earned));
    }

    public void TotalSpheresSpendings(out long spent, out long earned) => Total("arena_sphere", out spent, out earned);
    public void TotalWarriorStoneSpendings(out long spent, out long earned) => Total("warrior_stone", out spent, out earned);
    public void TotalDefenderStoneSpendings(out long spent, out long earned) => Total("defender_stone", out spent, out earned);
    public void TotalMageStoneSpendings(out long spent, out long earned) => Total("mage_stone", out spent, out earned);
    public void TotalArcherStoneSpendings(out long spent, out long earned) => Total("archer_stone", out spent, out earned);

    /// <summary>
    /// An id that the table doesn't have gives 0 for both, so a negative index never reaches the
    /// array.
    /// </summary>
    private void Total(string id, out long spent, out long earned)
    {
        var index = Tables.FindItemResourceIndex(id);
        (spent, earned) = index < 0 ? (0, 0) : (_itemResources[index].spent, _itemResources[index].earned);
    }

    public void TotalItemSpendings(out int spent, out int earned)
    {
        spent = 0;
        earned = 0;
        // Entries that aren't ItemData are skipped. An item with 2 crafted and 3 from chests adds
        // 5 to earned.
        foreach (var entry in _items)
            if (entry is ItemData item)
            {
                spent += item.amountSpent;
                earned += item.amountEarnedCraft + item.amountEarnedBuyLocal + item.amountEarnedBuyParcel + item.amountEarnedChest;
            }
    }
}
