using System.Collections;

namespace Hexbanner;

public sealed partial class UnitRefill
{
    public void FreeRefresh()
    {
        if (_freeAttempts > 0)
            StartRefresh(true, 0);
    }

    /// <summary>
    /// Called after <see cref="costForUpdate"/> diamonds were spent. They are returned, because the order takes them together with
    /// its other changes.
    /// </summary>
    public void PaidRefresh()
    {
        Player.current.ReturnCost(new(GameCurrency.Diamonds, costForUpdate));
        StartRefresh(true, costForUpdate);
    }

    /// <summary>Waits for a refresh that was paid already; false if there is none.</summary>
    public bool ContinueRefresh()
    {
        var isUnderWay = ExchangeOrder.IsUnderWay(MakeOperation(true, costForUpdate));
        if (isUnderWay)
            StartRefresh(true, costForUpdate);
        return isUnderWay;
    }

    /// <summary>Counts a refresh that the player has paid or had for free. The next one costs more.</summary>
    public void CountRefresh(int price)
    {
        if (price == 0)
        {
            _freeAttempts--;
            return;
        }
        (_previousCost, costForUpdate) = (costForUpdate, costForUpdate + _previousCost);
        if (_updateOnUtc - Clock.utcNow < MinTimeToUpdate)
            StartNewDay();
    }

    /// <summary>Reverts <see cref="CountRefresh"/>, unless a new day has begun since.</summary>
    /// <param name="day">The value of <see cref="_updateOnUtc"/> when the refresh was counted.</param>
    public void ReturnRefresh(int price, DateTime day)
    {
        if (day != _updateOnUtc)
            return;
        if (price == 0)
            _freeAttempts++;
        else if (_previousCost == price)
            (_previousCost, costForUpdate) = (costForUpdate - price, price);
    }

    private static UnitRefillOperation MakeOperation(bool paidRefresh, int price) =>
        new(ExchangeOperation.GetTimestamp(), new GameCost(GameCurrency.Diamonds, price), paidRefresh);

    private void StartRefresh(bool paidRefresh, int price)
    {
        if (!_isLocking)
            Player.current.hostBehaviour.StartCoroutine(Refresh(paidRefresh, price));
    }

    /// <param name="price">In diamonds.</param>
    private IEnumerator Refresh(bool paidRefresh, int price)
    {
        _isLocking = true;
        try
        {
            var order = ExchangeOrder.Place(
                MakeOperation(paidRefresh, price), whenDelivered: () => onRefresh.Fire(this), whenRefused: refused =>
                {
                    if (!refused.isReturned)
                        RefreshHere(paidRefresh, price);
                    else if (paidRefresh)
                        refused.ShowError();
                },
                loadingKey: Shop2Popup.s_isOpen ? "Common.Loading" : null);
            yield return order;
            if (!order.isDelivered)
                onRefresh.Fire(this);
        }
        finally
        {
            _isLocking = false;
        }
    }

    private void RefreshHere(bool paidRefresh, int price)
    {
        if (!Player.current.Spend(new(GameCurrency.Diamonds, price), "Refill", "UnitRefill"))
            return;
        if (paidRefresh)
            CountRefresh(price);
        OfflineRefresh();
    }

    /// <summary>Draws new offers until enough of them have changed.</summary>
    public void OfflineRefresh()
    {
        var before = GetCurrentSlots();
        var rolls = 0;
        while (rolls < MaxRolls && !UpdateSlots(before))
            rolls++;
        Player.current.Save(false);
        Player.current.LogAction("shop.refill.refresh", new JObject { ["updateOnUtc"] = _updateOnUtc });
        onRefresh.Fire(this);
    }

    /// <summary>
    /// Draws a new offer for every slot; the second of a pair never repeats the first. True if enough have changed.
    /// </summary>
    public bool UpdateSlots(string?[] currSlots)
    {
        var (banned, changed) = ("", 0);
        for (var i = 0; i < _slots.Length; i++)
        {
            var slot = _slots[i];
            slot.bannedUnitName = banned;
            slot.Refresh();
            if (slot.creature is not { } unit)
                continue;
            if (i % 2 == 0)
                banned = unit.className;
            if (!string.IsNullOrEmpty(currSlots[i]) && currSlots[i] != unit.className)
                changed++;
        }
        return changed >= MinCountDifferentUnit;
    }
}
