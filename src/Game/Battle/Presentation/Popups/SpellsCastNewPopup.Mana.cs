/*
 * Sells mana inside the spell book: it asks for confirmation, takes the diamonds, orders the mana
 * and then updates the display. After payment two coroutines wait for the same purchase: Settle
 * runs on the battle side and handles refund, statistics and saving, while ShowBoughtMana runs on
 * the popup and refreshes it.
 */
using System.Collections;

namespace Hexbanner;

// Buying mana for diamonds.
public sealed partial class SpellsCastNewPopup
{
    /// <summary>
    /// True from the question until the purchase is shown or declined, so that further taps don't
    /// open a second prompt.
    /// </summary>
    private bool _isBuying;

    private void RefillMana()
    {
        if (player.runes < player.maxRunes)
            BuyRunes(player.maxRunes - player.runes, static price => Localization.GetMessageFormat("SpellsCastNewPopup.RefillMana", price));
    }

    /// <param name="ask">Writes the question for a price in diamonds.</param>
    public void BuyRunes(int addRunes, Func<int, string> ask)
    {
        if (!_isBuying)
            StartCoroutine(DoBuyRunes(addRunes, ask));
    }

    private IEnumerator DoBuyRunes(int addRunes, Func<int, string> ask)
    {
        if (addRunes <= 0)
        {
            AlertPopup.Create(Localization.GetMessage("SpellsCastNewPopup.MaxMana"));
            yield break;
        }
        _isBuying = true;
        var price = player.GetBuyRuneCost() * addRunes;
        var prompt = PromptPopup.Create(ask(price), 1, 1);
        yield return prompt.WaitForResult();
        if (prompt.result == PromptPopupResult.Yes)
            yield return Pay(addRunes, price);
        _isBuying = false;
    }

    /// <summary>
    /// An ordinary method, not an iterator: payment and order happen at the call itself. Null after
    /// a failed payment makes DoBuyRunes wait one frame and finish.
    /// </summary>
    private IEnumerator? Pay(int addRunes, int price)
    {
        // Paid before the mana is added: otherwise closing the book at once would make it free.
        if (!Player.current.Spend(new GameCost(GameCurrency.Diamonds, price), "Mana", "Battle"))
        {
            AlertPopup.Create(Localization.GetMessage("SpellsCastNewPopup.NotEnoughDiamond"));
            return null;
        }
        var purchase = onBuyMana!(addRunes);
        player.StartCoroutine(Settle(purchase, addRunes, price));
        return ShowBoughtMana(purchase);
    }

    /// <summary>Continues when the book is closed: mana that never arrives is refunded.</summary>
    private static IEnumerator Settle(ICompletable purchase, int addRunes, int price)
    {
        // Remembered before waiting, so that the refund and the save concern the same player.
        var owner = Player.current;
        try
        {
            yield return purchase;
        }
        finally
        {
            // The finally block also runs when the iterator is disposed while still waiting;
            // IsCompleted is false then, and the price goes back.
            if (!purchase.IsCompleted || !purchase.IsSuccess)
                owner.ReturnCost(new GameCost(GameCurrency.Diamonds, price));
        }
        if (!purchase.IsSuccess)
            yield break;
        var scene = BattleScene.current;
        scene.userPlayer?.refillDiamonds.Add(price);
        scene.userPlayer?.refillMana.Add(addRunes);
        scene.SendBattleStats();
        SaveManager.Save(owner, false);
        owner.LogAction("mana.refill", new JObject { ["diamonds"] = -price, ["mana"] = addRunes });
    }

    private IEnumerator ShowBoughtMana(ICompletable purchase)
    {
        yield return purchase;
        // The popup holds copies of these values, so they must be read again before ShowRunes and
        // Refresh.
        currentRunes = player.runes;
        maxRunes = player.maxRunes;
        ShowRunes();
        Refresh();
    }
}
