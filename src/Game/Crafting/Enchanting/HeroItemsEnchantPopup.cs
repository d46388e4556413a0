/*
 * Offers gold and diamonds as two ways to pay for an enchantment, each with its own
 * HeroItemsEnchantPopupButton. Open spawns the popup and sets its item; the base class then gets
 * the terms through RequestTerms and hands them to ConfigureButtons, which gives each button its
 * part of the reply or disables it. The buttons place the orders themselves and ask the popup to
 * reopen, for which MakeNext supplies the successor.
 */
namespace Hexbanner;

/// <summary>Offers two ways to enchant an item: an expensive one that always succeeds, and a cheap one that can fail.</summary>
public sealed class HeroItemsEnchantPopup : ItemEnchantPopup
{
    public HeroItemsEnchantPopupButton diamondsButton;
    public HeroItemsEnchantPopupButton goldButton;

    /// <summary>Tells what a failure costs, or that nothing can fail yet.</summary>
    public QvTextMesh risk;

    [Template("Popups/HeroItemsEnchantPopup")]
    private static HeroItemsEnchantPopup Template() => Kit.Popup<HeroItemsEnchantPopup>((it, at) =>
    {
        var ways = Fill(it, at);
        it.goldButton = HeroItemsEnchantPopupButton.Add(ways, ButtonLook.Go);
        it.diamondsButton = HeroItemsEnchantPopupButton.Add(ways, ButtonLook.Main);
        // Has to be set before the button is configured, because the price is converted there.
        it.diamondsButton.takesGrindStones = true;
        it.risk = Kit.Text(ways.parent!, "", TextLook.PaperNote, 20, wrapWidth: 560);
        Kit.Cell(ways.parent!, 1, 8);
    });

    public static HeroItemsEnchantPopup Open(PlayerItemData item)
    {
        var popup = Spawn(Prototype<HeroItemsEnchantPopup>());
        popup.item = item;
        return popup;
    }

    /// <summary>
    /// The successor gets the same item but no terms, so it requests new ones for the level
    /// reached.
    /// </summary>
    protected override ItemEnchantPopup MakeNext() => Open(item!);

    protected override RemoteRequest RequestTerms(PlayerItemData item) => Remote.GetItemEnchantment(item);

    protected override void ConfigureButtons(PlayerItemData item, JObject? result)
    {
        ConfigureButton("diamonds", item, result, diamondsButton);
        ConfigureButton("gold", item, result, goldButton);
        // Only the chance of the gold option decides the note: 0.8 shows the risk, 1 says that
        // there is none.
        var isRisky = result.Object("gold").Float("chance") < 1;
        risk.text = Localization.GetMessage(isRisky ? "HeroItemsEnchantPopup.Risk" : "HeroItemsEnchantPopup.NoRisk");
    }

    private void ConfigureButton(string name, PlayerItemData item, JObject? result, HeroItemsEnchantPopupButton button)
    {
        // An option needs both its object and a readable cost; if either is missing, the button is
        // disabled.
        if (result.Object(name) is { } option && GameCost.TryReadFromJson(option.Object("cost"), out var cost))
            button.Configure(this, name, item, option, cost);
        else
            button.SetDisabled();
    }

    [Example("enchant")]
    private static void Show() => Show("WeaponBow", "0.8", cooldown: 0);

    [Example("enchant-waits")]
    private static void ShowWaiting() => Show("ArmorGold", "0.6", cooldown: 200);

    /// <summary>
    /// The chance is text because it is pasted unchanged into the JSON, so it needs a decimal point
    /// whatever the player's language.
    /// </summary>
    private static void Show(string name, string chance, int cooldown)
    {
        ExampleGround.Show();
        SampleGame.Open(Player.current);
        Player.current.cache.vars.raw = new JObject { ["useGrindStones"] = true };
        var item = Player.current.AddItem(Item.Find(name), ItemSource.Craft)!;
        item._level = 2;
        // OnLoad skips the request to the server when the terms are already set.
        Open(item).terms = (JObject)JValue.FromJson($$"""
            {
                "gold": {"cost": {"currency": "gold", "value": 240}, "chance": {{chance}}, "pricePerMinute": 1, "currentCooldown": {{cooldown}}},
                "diamonds": {"cost": {"currency": "diamonds", "value": 50}, "chance": 1}
            }
            """)!;
    }
}
