namespace Hexbanner;

// Spending tells whether it was possible; a refusal changes nothing. Balances stop at the largest number
// instead of starting again from below.
public sealed partial class Player
{
    /// <summary>Beyond this the spending tells nothing about how people play.</summary>
    private const int MostLoggedDiamonds = 100_000;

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

    /// <summary>Also takes an amount below 0.</summary>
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
        if (cache.purchases > 0 && diamonds <= MostLoggedDiamonds && _allEarnedDiamond >= _allSpendDiamond)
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

    /// <summary>Brings the runes into the limits of another hero; a blessing fills them.</summary>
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

    /// <summary>Takes a payment back: it was neither spent nor earned.</summary>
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
                // Listeners hear of every return, also of one that was too small to change the stock.
                onItemResourcesChanged.Fire(this, returned);
                break;
        }
    }
}
