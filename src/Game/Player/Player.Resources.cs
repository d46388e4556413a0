/*
 * Reads and changes the player's stocks of crafting materials, kept in _itemResources at the index
 * that Tables.FindItemResourceIndex gives for an id. Adding, spending and returning first check
 * the change, then update the stock, and fire onItemResourcesChanged last, so that listeners find
 * the new amount. A spend is reported with a negative amount.
 */
namespace Hexbanner;

// Crafting materials.
public sealed partial class Player
{
    public int GetItemResource(string? id) => GetItemResource(Tables.FindItemResourceIndex(id));

    /// <summary>
    /// The cast turns a negative index into a huge one, so an unknown id counts as 0.
    /// </summary>
    public int GetItemResource(int index) => (uint)index < (uint)_itemResources.Length ? _itemResources[index] : 0;

    public bool CheckItemResource(ItemResource cost) => cost.amount >= 1 && GetItemResource(cost.id) >= cost.amount;

    public void AddItemResource(string? id, int amount) => AddItemResource(new(id, amount));

    public void AddItemResource(ItemResource added)
    {
        if (!FindStock(added, out var index))
            return;
        // Stops at int.MaxValue instead of overflowing: with 2147483640 in stock, adding 10 adds
        // 7.
        _itemResources[index].Add(Math.Min(added.amount, int.MaxValue - _itemResources[index]));
        onItemResourcesChanged.Fire(this, added);
    }

    public bool SpendItemResource(string? id, int amount) => SpendItemResource(new(id, amount));

    public bool SpendItemResource(ItemResource cost)
    {
        // This also rejects unknown ids, so the index below is valid.
        if (!CheckItemResource(cost))
            return false;
        _itemResources[Tables.FindItemResourceIndex(cost.id)].Spend(cost.amount);
        onItemResourcesChanged.Fire(this, cost with { amount = -cost.amount });
        return true;
    }

    public void ReturnItemResource(ItemResource returned)
    {
        if (!FindStock(returned, out var index))
            return;
        _itemResources[index].Return(Math.Min(returned.amount, int.MaxValue - _itemResources[index]));
        onItemResourcesChanged.Fire(this, returned);
    }

    private static bool FindStock(ItemResource change, out int index)
    {
        index = Tables.FindItemResourceIndex(change.id);
        return index >= 0 && change.amount > 0;
    }
}
