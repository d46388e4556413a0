using System.Collections;

namespace Hexbanner;

// Buying mana for diamonds.
public sealed partial class SpellsCastNewPopup
{
    private bool _isBuying;

    private void RefillMana()
    {
        if (player.runes < player.maxRunes)
            BuyRunes(player.maxRunes - player.runes, Localization.GetMessage("SpellsCastNewPopup.RefillMana"));
    }

    /// <param name="message">{0} is the price, and {1} the word for diamonds.</param>
    public void BuyRunes(int addRunes, string message)
    {
        if (!_isBuying)
            StartCoroutine(DoBuyRunes(addRunes, message));
    }

    private IEnumerator DoBuyRunes(int addRunes, string message)
    {
        if (addRunes <= 0)
        {
            AlertPopup.Create(Localization.GetMessage("SpellsCastNewPopup.MaxMana"));
            yield break;
        }
        _isBuying = true;
        var price = player.GetBuyRuneCost() * addRunes;
        var prompt = PromptPopup.Create(string.Format(message, price, Utilities.DiamondsWord(price)), 1, 1);
        yield return prompt.WaitForResult();
        if (prompt.result == PromptPopupResult.Yes)
            yield return Pay(addRunes, price);
        _isBuying = false;
    }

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
        var owner = Player.current;
        try
        {
            yield return purchase;
        }
        finally
        {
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
        currentRunes = player.runes;
        maxRunes = player.maxRunes;
        ShowRunes();
        Refresh();
    }
}
