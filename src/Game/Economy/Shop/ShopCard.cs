namespace Hexbanner;

/// <summary>A card in a shop: title, sprite, a note, and the button that buys the item.</summary>
public sealed class ShopCard : Component
{
    private const string Bundle = "Shop";

    public QvTextMesh title;
    public QvSprite icon;

    /// <summary>A glow behind the icon; hidden at first.</summary>
    public QvSprite glow;

    /// <summary>Text between the sprite and the button.</summary>
    public QvTextMesh note;

    public PriceButton button;

    /// <param name="ground">Background: a sprite "card_..." of the bundle "Shop".</param>
    /// <param name="sprite">The item for sale: a sprite of the bundle "Shop".</param>
    /// <param name="size">Size of the sprite in units; 0 fills the card.</param>
    public static ShopCard Add(Transform parent, string ground, string sprite, float width, float height, float size = 0)
    {
        const float Margin = 12;
        const float Foot = 94;
        var at = Kit.Cell(parent, width, height);
        Kit.Stretched(at, ground, 0, 0, width, height, Bundle);
        var (top, bottom) = (height / 2, -height / 2);
        var room = height - 44 - Foot;
        size = size > 0 ? size : Math.Min(room, width - 4 * Margin);
        var glow = Kit.Sprite(at, "halo", 0, bottom + Foot + room / 2, 2.1f * size, "Celebration");
        glow.startColor = new(1, 0.92f, 0.45f);
        glow.startOpacity = 0;
        var title = Kit.Label(at, "", 0, top - 26, TextLook.Title, 25);
        FitText.Add(title, width - 2 * Margin);
        var picture = Kit.Sprite(at, sprite, 0, bottom + Foot + room / 2, size, Bundle);
        var note = Kit.Label(at, "", 0, bottom + Foot - 9, TextLook.PaperBold, 20);
        FitText.Add(note, width - 2 * Margin);
        var button = Kit.PriceButton(at, "").At(0, bottom + 39);
        button.smallestWidth = width - 2 * Margin;
        return at.gameObject.AddComponent<ShopCard>(
            it =>
            {
                it.title = title;
                it.glow = glow;
                it.icon = picture;
                it.note = note;
                it.button = button;
            });
    }
}
