namespace Hexbanner;

/// <summary>A good of a bundle, with its icon, amount and description.</summary>
public sealed class BundleOfferPopupSlot : Component
{
    /// <summary>No bundle has more goods, so the player sees everything that he pays for.</summary>
    private const int MaxGoods = 6;
    private const float LowHeight = 154, TallHeight = 216;

    public QvSprite image;
    public QvTextMesh bottomLabel;

    /// <param name="tap">Called by a click on a good, which otherwise opens its description.</param>
    public static List<BundleOfferPopupSlot> CreateSlots(Transform container, int offerId, JArray? items, Action? tap = null)
    {
        var goods = (items ?? []).OfType<JObject>().Take(MaxGoods)
            .Select(good => (good, shown: BundleOffer.ReadGood(offerId, good))).Where(good => good.shown is not null).ToList();
        // A single row is as high as two.
        var size = goods.Count switch
        {
            <= 2 => new Vector2(272, TallHeight),
            3 => new Vector2(194, TallHeight),
            _ => new Vector2(194, LowHeight),
        };
        return [.. goods.Select(good => Create(container, good.shown!, GetAmount(offerId, good.good), tap, size))];
    }

    private static BundleOfferPopupSlot Create(Transform container, ComplexBundleType good, int amount, Action? tap, Vector2 size)
    {
        const float PictureY = 27;
        var width = size.X;
        var height = size.Y;
        var picture = Math.Min(size.Y - 72, size.X - 74);
        var at = Kit.Cell(container, width, height);
        Kit.Stretched(at, "card_gold", 0, 0, width, height, "Shop");
        Kit.RarityFrame(at, good.frameRarity, 0, PictureY, picture);
        var image = Kit.Sprite(at, "", 0, PictureY);
        var clip = Kit.Clip(Kit.Group(at, "figure", 0, PictureY - 8 - picture / 2), 0, 0, picture / 164);
        good.SetIcon(image, clip);
        image.color = Color.white;
        image.Fit(good.frameRarity is null ? picture : picture * Kit.FramedShare);
        Kit.Badge(at, picture / 2 + 3, PictureY + 8 - picture / 2, good.countText ?? (amount > 1 ? amount.ToString() : ""), "plate_count");
        var title = Kit.Label(at, good.title, 0, 33 - height / 2, TextLook.PaperBold, 19, wrapWidth: width - 16);
        if (tap is not null)
            Kit.TapArea(at, 0, 0, width, height).Tap = _ => tap();
        else if (good.hasHint)
            good.AddHint(Kit.PictureButton(at, "button_hint", width / 2 - 26, height / 2 - 26, 48));
        return at.gameObject.AddComponent<BundleOfferPopupSlot>(it => (it.image, it.bottomLabel) = (image, title));
    }

    /// <summary>The number to show; 1 for goods that are counted in another way.</summary>
    private static int GetAmount(int offerId, JObject good)
    {
        if (good.String("type") is BundleOffer.BundleTypeBlessing)
            return 1;
        if (good.String("type") != BundleOffer.BundleTypeCreaturePlayer)
            return good.Int("amount", 1);
        ComplexBundleCreaturePlayer.Pick(offerId, good, out var amount);
        return amount;
    }
}
