/*
 * Shows the mana as current/maximum and sells the missing part for diamonds. Show runs at the
 * start and on each change of mana or level, and also decides whether the bar is visible. A tap
 * starts BuyRunes, which asks first, then takes the diamonds, adds the mana and saves.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The mana; a tap buys the missing amount.</summary>
public class PlayerRunesBar : HidingBar
{
    private const int MinLevel = 5;

    public QvButtonBase? button;

    protected override float hiddenShift => 45;

    protected override void WhenStarted()
    {
        Show(Player.current);
        if (button != null)
            button.Tap = _ => StartCoroutine(BuyRunes());
    }

    protected override void WhenEnabled()
    {
        Player.current.onRunesChanged.AddListener(Show);
        Player.current.onLevelChanged.AddListener(Show);
    }

    protected override void WhenDisabled()
    {
        Player.current.onRunesChanged.RemoveListener(Show);
        Player.current.onLevelChanged.RemoveListener(Show);
    }

    private void Show(Player player)
    {
        // Mana above the maximum is shown as full: 12 of 10 appears as 10/10.
        var most = player.GetMaxRunes();
        amountText.text = $"{Math.Min(player.runes, most)}/{most}";
        SetVisible(player.level >= MinLevel);
    }

    /// <summary>The price is one diamond per mana.</summary>
    private static IEnumerator BuyRunes()
    {
        var player = Player.current;
        // Both the price and the amount. It is 0 or less if the mana is full or above the maximum.
        var cost = player.GetMaxRunes() - player.runes;
        if (cost <= 0)
        {
            AlertPopup.Create(Localization.GetMessage("PlayerRunesBar.FullMana"));
            yield break;
        }
        var prompt = PromptPopup.Create(Localization.GetMessageFormat("PlayerRunesBar.RefillMana", cost), 1, 1);
        yield return prompt.WaitForResult();
        if (prompt.result != PromptPopupResult.Yes)
            yield break;
        // Mana comes back while the question is open.
        cost = Math.Min(cost, player.GetMaxRunes() - player.runes);
        // With 12 of 20 mana the question names 8. If 3 come back meanwhile, the player pays 5 for
        // 5; if all 8 do, he pays nothing.
        if (cost <= 0)
            yield break;
        // Mana is added only after the payment succeeded.
        if (!player.SpendDiamonds(cost, "Mana", "NotBattle"))
        {
            AlertPopup.Create(Localization.GetMessage("PlayerRunesBar.NotEnoughDiamond"));
            yield break;
        }
        player.AddRunes(cost);
        player.LogAction("mana.refill", new JObject { ["diamonds"] = -cost, ["mana"] = cost });
        player.Save(false);
    }
}
