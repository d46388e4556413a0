using System.Collections;

namespace Hexbanner;

public sealed partial class ScrollFree
{
    public IEnumerator Consume()
    {
        if (count > 0)
            yield return Run(GenerateRemoteChestResult(free, new ValueRef<bool>(), -1, RefreshCount));
    }

    public IEnumerator ConsumeForOffer(GameCost extraCost, ValueRef<bool> flag, int offerId)
    {
        if (Player.current.Check(extraCost))
            yield return Run(GenerateRemoteChestResult(extraCost, flag, offerId, null));
    }

    /// <summary>
    /// Orders a scroll. If the server can't open a free one, it contains one of the spells that are available offline.
    /// </summary>
    private IEnumerator GenerateRemoteChestResult(GameCost cost, ValueRef<bool> flag, int offerId, Action? whenOpened) =>
        GenerateRemoteChestResult(
            ChestType.ScrollFree, cost, flag, offerId, whenPaid: whenOpened, refusal: "bad_cooldown",
            whenOffline: cost.value > 0 ? null : () =>
            {
                flag.Value = GrantOffline();
                if (flag.Value)
                    whenOpened?.Invoke();
            });

    private bool GrantOffline()
    {
        var spells = Tables.OfflineSpells.Where(Tables.IsSpellAvailableForPlayer).Select(Spell.Find).OfType<Spell>()
            .OrderByDescending(spell => spell.weight).ToList();
        if (spells.Count == 0)
            return false;
        List<ChestResult> results = [new ChestResultScroll(spells[Draw(0, spells.Count)], 1)];
        Grant(results, null);
        CommonUI.current.MakeChestResultPopup(results, ChestResultType.Spells);
        Player.current.Save(false);
        return true;
    }
}
