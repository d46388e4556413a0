/*
 * Builds the three cards of the spell library. Card creates what they share: frame, title,
 * picture, contents line and a button without a caption. Each Build method then lays its own
 * price, label or timer over that button and hands the parts to the component it adds. Prices and
 * times stay unset here, as the components fill them in when they start and update them each
 * frame.
 */
namespace Hexbanner;

public abstract partial class LibraryScroll
{
    public const float CardHeight = 320;
    private const float CardWidth = 240;
    private const float ButtonY = -116;
    /// <summary>
    /// Price, label and timer use this height, -113, to lie on the button, slightly above its
    /// middle.
    /// </summary>
    private protected const float PriceY = ButtonY + 3;

    /// <summary>A card with the image and name of its content, the number of spells, and a button to take it.</summary>
    protected static (Transform at, QvSpriteButton button, QvTextMesh contents) Card(
        Transform parent, float x, string picture, string name, string inside, ButtonLook look)
    {
        var at = Kit.Group(parent, picture, x);
        // The look of the button also selects the frame, so a card with the main button gets the
        // elite one.
        Kit.Stretched(at, look == ButtonLook.Main ? "card_elite" : "card_normal", 0, 0, CardWidth, CardHeight, "Shop");
        Kit.Label(at, Utilities.Capitalize(name), 0, 122, TextLook.Title, size: 24, wrapWidth: 220);
        Kit.Sprite(at, picture, 0, 24, size: 142, "SpellsPopup");
        var contents = Kit.Localized(at, inside, 0, -69, TextLook.PaperBold, size: 18);
        // The caption is empty because the caller puts a price or timer in its place. The contents
        // line is returned for cards that change it later.
        return (at, Kit.Button(at, "", 0, ButtonY, 214, 62, look), contents);
    }
}

public sealed partial class LibraryScrollFree
{
    internal static LibraryScrollFree Build(Transform parent, float x)
    {
        var (at, button, _) = Card(parent, x, "scroll", Localization.GetMessage("ScrollFree.FreeScroll"), "SpellsLibraryPopup.OneSpell", ButtonLook.Go);
        // This label and the timer share one place. The component empties the label whenever it
        // shows the timer.
        var free = Kit.Label(at, "", 0, PriceY, TextLook.Button, size: 26);
        var count = Kit.Label(at, "", 82, -26, TextLook.Digits, size: 28);
        // The timer sits in an opacity node so that it can be hidden as a whole.
        var wait = Kit.Node(Kit.Group(at, "wait", 0, PriceY));
        var timer = Kit.Timer(wait.transform, 0, 0, TextLook.Button);
        return at.gameObject.AddComponent<LibraryScrollFree>(it =>
        {
            it.applyButton = button;
            it.freeLabel = free;
            it.countLabel = count;
            it.timerOpacity = wait;
            it.timer = timer;
        });
    }
}

public sealed partial class LibraryScrollNormal
{
    internal static LibraryScrollNormal Build(Transform parent, float x)
    {
        var (at, button, _) = Card(parent, x, "book", Localization.GetMessage("ScrollNormal.Book"), "SpellsLibraryPopup.TwoSpells", ButtonLook.Go);
        // Price and timer lie on top of each other, each in its own opacity node, and the
        // component shows one of them at a time.
        var (pay, wait) = (Kit.Node(Kit.Group(at, "pay", 0, PriceY)), Kit.Node(Kit.Group(at, "wait", 0, PriceY)));
        var (price, timer) = (
            Kit.Cost(pay.transform, 0, 0, TextLook.Button), Kit.Timer(wait.transform, 0, 0, TextLook.Button));
        return at.gameObject.AddComponent<LibraryScrollNormal>(it =>
        {
            it.applyButton = button;
            it.opacityCost = pay;
            it.opacityTimer = wait;
            it.cost = price;
            it.timer = timer;
        });
    }
}

public sealed partial class LibraryScrollPremium
{
    internal static LibraryScrollPremium Build(Transform parent, float x)
    {
        var (at, button, contents) = Card(parent, x, "book_triple", Localization.GetMessage("ScrollPremium.BookSet"), "SpellsLibraryPopup.FiveSpells", ButtonLook.Main);
        var price = Kit.Cost(at, 0, PriceY, TextLook.Button);
        // This card is paid in diamonds, so the icon of the price is replaced.
        price.icon!.startSprite = "diamond";
        return at.gameObject.AddComponent<LibraryScrollPremium>(it => (it.applyButton, it.cost, it.contents) = (button, price, contents));
    }

    [Example("library-scrolls")]
    private static void Show()
    {
        ExampleGround.Show();
        // With cards 240 wide, a distance of 250 leaves gaps of 10 between them.
        var at = new GameObject("scrolls").transform;
        Kit.Panel(at, 0, 0, 800, 380);
        LibraryScrollFree.Build(at, -250);
        LibraryScrollNormal.Build(at, 0);
        Build(at, 250);
    }
}
