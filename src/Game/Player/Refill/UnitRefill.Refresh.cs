using System.Collections;

namespace Hexbanner;

public sealed partial class UnitRefill
{
    public void FreeRefresh()
    {
        if (!_isLocking && _freeAttempts > 0)
            StartRefresh(true, 0, () => _freeAttempts--);
    }

    /// <summary>
    /// Called after <see cref="costForUpdate"/> diamonds were spent. They are refunded until the server has confirmed the new
    /// offers, so that none are lost if that fails or the game ends before.
    /// </summary>
    public void PaidRefresh()
    {
        Player.current.ReturnCost(new(GameCurrency.Diamonds, costForUpdate));
        if (!_isLocking)
            StartRefresh(true, costForUpdate, RaisePrice);
    }

    private void RaisePrice()
    {
        (_previousCost, costForUpdate) = (costForUpdate, costForUpdate + _previousCost);
        if (_updateOnUtc - Clock.utcNow < MinTimeToUpdate)
            StartNewDay();
    }

    private void StartRefresh(bool paidRefresh, int price, Action? whenPaid) =>
        Player.current.hostBehaviour.StartCoroutine(Refresh(paidRefresh, price, whenPaid));

    /// <param name="price">In diamonds.</param>
    private IEnumerator Refresh(bool paidRefresh, int price, Action? whenPaid)
    {
        if (_isLocking)
            yield break;
        _isLocking = true;
        var loading = Shop2Popup.s_isOpen ? LoadingPopup.Create(Localization.GetMessage("Common.Loading"), 0, 1) : null;
        try
        {
            var cost = new GameCost(GameCurrency.Diamonds, price);
            var order = new ExchangeOrder<UnitRefillOperation>(
                new(ExchangeOperation.GetTimestamp(), cost, paidRefresh), answer => new(answer))
            { onPaid = whenPaid };
            yield return order.Send();
            if (order.hasPlayerSignedOut)
                yield break;
            if (!order.isDone)
            {
                RefreshHere(cost, whenPaid);
                yield break;
            }
        }
        finally
        {
            _isLocking = false;
            if (loading != null)
                loading.Close();
        }
        onRefresh.Fire(this);
    }

    private void RefreshHere(GameCost cost, Action? whenPaid)
    {
        if (!Player.current.Spend(cost, "Refill", "UnitRefill"))
            return;
        whenPaid?.Invoke();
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
