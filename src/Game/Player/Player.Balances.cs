namespace Hexbanner;

// The Spend methods return false and change nothing if the player can't pay. Balances are limited to the largest integer instead
// of overflowing.
public sealed partial class Player
{
    /// <summary>Larger amounts are left out of the analytics.</summary>
    private const int MaxLoggedDiamonds = 100_000;

    internal static int AddSafely(int balance, int amount) => (int)Math.Clamp((long)balance + amount, int.MinValue, int.MaxValue);

    public void AddGold(int amount)
    {
        if (amount <= 0)
            return;
        gold = AddSafely(gold, amount);
        _allEarnedGold = AddSafely(_allEarnedGold, amount);
        onGoldChanged.Fire(this);
    }

    public bool SpendGold(int amount)
    {
        if (amount < 0 || amount > gold)
            return false;
        gold -= amount;
        _allSpendGold = AddSafely(_allSpendGold, amount);
        onGoldChanged.Fire(this);
        return true;
    }

    /// <summary>The amount may be negative.</summary>
    public void AddDiamonds(int amount, string itemType, string itemId)
    {
        PlatformExtrasManager.LogAddDiamonds(itemType, itemId, amount);
        diamonds = AddSafely(diamonds, amount);
        _allEarnedDiamond = AddSafely(_allEarnedDiamond, amount);
        onDiamondsChanged.Fire(this);
    }

    public bool SpendDiamonds(int amount, string itemType, string itemId)
    {
        if (amount < 0 || amount > diamonds)
            return false;
        if (cache.purchases > 0 && diamonds <= MaxLoggedDiamonds && _allEarnedDiamond >= _allSpendDiamond)
            PlatformExtrasManager.LogSpendDiamonds(itemType, itemId, amount);
        diamonds -= amount;
        _allSpendDiamond = AddSafely(_allSpendDiamond, amount);
        onDiamondsChanged.Fire(this);
        return true;
    }

    public void AddRunes(int amount)
    {
        if (amount <= 0)
            return;
        runes = AddSafely(runes, amount);
        onRunesChanged.Fire(this);
    }

    public bool SpendRunes(int amount)
    {
        if (amount < 0 || amount > runes)
            return false;
        runes -= amount;
        onRunesChanged.Fire(this);
        return true;
    }

    /// <summary>Limits the runes to the maximum of the new hero. With a blessing they are refilled.</summary>
    public void UpdateRunes()
    {
        var most = this.GetMaxRunes();
        runes = blessing.GetBonusAvailable(BlessBonusType.RunesRestore, -1) ? most : Math.Min(runes, most);
    }

    public bool Spend(GameCost cost, string itemType, string itemId) => cost.currency switch
    {
        GameCurrency.Gold => SpendGold(cost.value),
        GameCurrency.Diamonds => SpendDiamonds(cost.value, itemType, itemId),
        _ => SpendItemResource(new(cost.resource, cost.value)),
    };

    public bool Check(GameCost cost) => cost.currency switch
    {
        GameCurrency.Gold => cost.value <= gold,
        GameCurrency.Diamonds => cost.value <= diamonds,
        _ => CheckItemResource(new(cost.resource, cost.value)),
    };

    /// <summary>Refunds a payment, which then counts neither as spent nor as earned.</summary>
    public void ReturnCost(GameCost cost)
    {
        switch (cost.currency)
        {
            case GameCurrency.Gold:
                gold = AddSafely(gold, cost.value);
                _allSpendGold = AddSafely(_allSpendGold, -cost.value);
                onGoldChanged.Fire(this);
                break;
            case GameCurrency.Diamonds:
                diamonds = AddSafely(diamonds, cost.value);
                _allSpendDiamond = AddSafely(_allSpendDiamond, -cost.value);
                onDiamondsChanged.Fire(this);
                break;
            default:
                if (cost.resource is null)
                    break;
                var returned = new ItemResource(cost.resource, cost.value);
                ReturnItemResource(returned);
                // Raised for every refund, even if the amount is too small to change the stock.
                onItemResourcesChanged.Fire(this, returned);
                break;
        }
    }
}
