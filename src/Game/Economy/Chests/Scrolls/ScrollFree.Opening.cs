/*
 * Opens free scrolls, either stored ones or those of an offer, by placing an order with the
 * server. An order without a price carries a callback for the offline case, which draws a spell
 * locally, grants it, shows the popup and saves the player.
 */
using System.Collections;

namespace Hexbanner;

public sealed partial class ScrollFree
{
    public IEnumerator Consume()
    {
        if (count > 0)
            yield return Open(new ChestOperation(ChestType.ScrollFree, free), new ValueRef<bool>(), Take);
    }

    /// <summary>
    /// Passes no callback for the stored scrolls, so an offline opening for an offer doesn't use
    /// one up.
    /// </summary>
    public IEnumerator ConsumeForOffer(GameCost extraCost, ValueRef<bool> flag, int offerId) => Open(
        new(ExchangeOperation.GetTimestamp(), ChestType.ScrollFree, extraCost, (int)ChestType.ScrollFree, offerId, null), flag, null);

    /// <summary>
    /// Orders a scroll. If the server can't open a free one, it contains one of the spells that are available offline.
    /// </summary>
    private IEnumerator Open(ChestOperation operation, ValueRef<bool> flag, Action? whenOpenedOffline) => Order(
        operation, flag, refusal: "bad_cooldown", whenOffline: operation.price.value > 0 ? null : () =>
        {
            // The flag tells the caller whether a spell was given. A stored scroll is only taken
            // in that case.
            flag.Value = GrantOffline();
            if (flag.Value)
                whenOpenedOffline?.Invoke();
        });

    private bool GrantOffline()
    {
        var spells = Tables.OfflineSpells.Where(Tables.IsSpellAvailableForPlayer).Select(Spell.Find).OfType<Spell>()
            .OrderByDescending(spell => spell.weight).ToList();
        if (spells.Count == 0)
            return false;
        // Every available spell is equally likely here, since the index is drawn without regard to
        // the weights.
        List<ChestResult> results = [new ChestResultScroll(spells[Draw(0, spells.Count)], 1)];
        Grant(results, null);
        CommonUI.current.MakeChestResultPopup(results, ChestResultType.Spells).chest = ChestType.ScrollFree;
        Player.current.Save(false);
        return true;
    }
}
