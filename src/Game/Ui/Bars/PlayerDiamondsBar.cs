/*
 * Shows the player's diamonds, once at the start and then on each change while enabled; if the bar
 * has a button, a tap on it calls the diamond shop.
 */
namespace Hexbanner;

public class PlayerDiamondsBar : Component
{
    public QvTextMesh amountText;
    public QvButtonBase? button;

    protected override void WhenStarted()
    {
        Show(Player.current);
        if (button != null)
            button.Tap = _ => DiamondShopPopup.SpawnDiamondShop();
    }

    protected override void WhenEnabled() => Player.current.onDiamondsChanged.AddListener(Show);

    protected override void WhenDisabled() => Player.current.onDiamondsChanged.RemoveListener(Show);

    private void Show(Player player) => amountText.text = Tables.FormatAmount(player.diamonds);
}
