namespace Hexbanner;

/// <summary>A good of a bundle: its picture, how much of it there is, and what more there is to know.</summary>
public sealed class BundleOfferPopupSlot : Component
{
    /// <summary>No bundle has more, so the player sees all that he pays for.</summary>
    private const int MostGoods = 6;
    private const float Width = 194, Height = 154, PictureSize = 82;

    /// <summary>One or two goods are so much larger, or their window would look empty.</summary>
    private const float FewScale = 1.4f;

    public QvSprite image;
    public QvTextMesh bottomLabel;

    /// <param name="tap">Instead of telling about the good.</param>
    public static List<BundleOfferPopupSlot> CreateSlots(Transform container, int offerId, JArray? items, Action? tap = null)
    {
        var goods = (items ?? []).OfType<JObject>().Take(MostGoods)
            .Select(good => (good, shown: BundleGoods.Read(offerId, good))).Where(good => good.shown is not null).ToList();
        var scale = goods.Count > 2 ? 1 : FewScale;
        return [.. goods.Select(good => Create(container, good.shown!, GetAmount(offerId, good.good), tap, scale))];
    }

    private static BundleOfferPopupSlot Create(Transform container, ComplexBundleType good, int amount, Action? tap, float scale)
    {
        var at = Kit.Group(Kit.Cell(container, scale * Width, scale * Height), "good");
        at.localScale = new Vector3(scale, scale, 1);
        Kit.Stretched(at, "card_gold", 0, 0, Width, Height, "Shop");
        var image = Kit.Picture(at, "", 0, 27);
        var clip = Kit.Clip(Kit.Group(at, "figure", 0, -22), 0, 0, 0.5f);
        good.SetIcon(image, clip);
        image.color = Color.white;
        image.Fit(PictureSize);
        Kit.Badge(at, 44, -6, good.countText ?? (amount > 1 ? amount.ToString() : ""), "plate_count");
        var title = Kit.Label(at, good.title, 0, 33 - Height / 2, TextLook.PaperBold, 19, wrapWidth: Width - 16);
        if (tap is not null)
            Kit.TapArea(at, 0, 0, Width, Height).Tap = _ => tap();
        else if (good.hasHint)
            Kit.PictureButton(at, "button_hint", Width / 2 - 26, Height / 2 - 26, 48).Tap = _ => good.SetHint();
        return at.gameObject.AddComponent<BundleOfferPopupSlot>(it => (it.image, it.bottomLabel) = (image, title));
    }

    /// <summary>Of what comes in pieces.</summary>
    private static int GetAmount(int offerId, JObject good)
    {
        if (good.String("type") is BundleGoods.Blessing)
            return 1;
        if (good.String("type") != BundleGoods.CreaturePlayer)
            return good.Int("amount", 1);
        ComplexBundleCreaturePlayer.Pick(offerId, good, out var amount);
        return amount;
    }
}
