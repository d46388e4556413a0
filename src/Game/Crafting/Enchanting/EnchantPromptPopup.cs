/*
 * Builds a yes/no popup that shows an item's attribute gains between the title and the buttons.
 * Template extends the layout of the base prompt with the gains, and Create spawns a copy of that
 * prototype, fills in the gains and the message, and returns it to the caller.
 */
namespace Hexbanner;

/// <summary>Asks whether to upgrade an item, and shows the attributes that it gains.</summary>
public sealed class EnchantPromptPopup : PromptPopup
{
    public EnchantGains gains;

    [Template("Popups/EnchantPromptPopup")]
    private static EnchantPromptPopup Template() => Kit.Popup<EnchantPromptPopup>((it, at) =>
    {
        Fill(it, at);
        it.gains = EnchantGains.Add(at);
        it.gains.transform.localPosition = new Vector3(0, 72, 0);
        it.window.Resize(new Vector2(1, 1.25f));
        // The gains are one of the parts that the new window arranges, so they have to be added
        // before this step.
        it.window = new MessageWindow(it.window.back, it._messageLabel!,
            [it.emblem.transform, it._titleLabel!.transform.parent!, it.gains.transform],
            [it._noButton.transform, it._yesButton.transform], topMargin: 120);
    });

    [Example("upgrade-prompt")]
    private static void Show()
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        var item = Item.Find("WeaponKingdom")!;
        Create(Localization.GetMessageFormat("HeroItemsPopup.UpgradeItemFor", new GameCost(GameCurrency.Gold, 2100)),
            Player.current.AddItem(item, ItemSource.Craft)!);
    }

    public static EnchantPromptPopup Create(string message, PlayerItemData itemData)
    {
        var popup = Spawn(Prototype<EnchantPromptPopup>());
        // The gains get the item's definition, not the player's copy of it.
        popup.gains.Show(itemData.item);
        popup.message = message;
        return popup;
    }
}
