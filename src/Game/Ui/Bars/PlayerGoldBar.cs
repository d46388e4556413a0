/*
 * Shows the player's gold, once at the start and then on each change while enabled; if the bar has
 * a button, a tap calls the gold shop.
 */
namespace Hexbanner;

public class PlayerGoldBar : Component
{
    public QvTextMesh amountText;
    public QvButtonBase? button;

    protected override void WhenStarted()
    {
        Show(Player.current);
        if (button != null)
            button.Tap = _ => CurrencyShopPopup.SpawnGoldShop();
    }

    protected override void WhenEnabled() => Player.current.onGoldChanged.AddListener(Show);

    protected override void WhenDisabled() => Player.current.onGoldChanged.RemoveListener(Show);

    private void Show(Player player) => amountText.text = Tables.FormatAmount(player.gold);
}
