/*
 * Builds and runs one offer button: a framed icon with a plate for the time left. Create clones
 * the template and fits the icon into it, and the bar then sets the offer and the position. The
 * slot starts out transparent; its coroutine waits until the textures are loaded, makes it
 * visible, connects tap and tooltip, and from then on updates the timer in each frame.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The button of an offer in the <see cref="OfferBar"/>, with the time that is left.</summary>
public sealed class OfferBarSlot : Component
{
    private const float Size = 84;
    private const string People = "City", Shop = "Shop";

    public QvSprite icon;
    public QvOpacityController _opacityController;

    /// <summary>The height that it takes in the bar, in units.</summary>
    public float _height;

    public TimerGroup _timer;
    public QvOpacityController _timerOpacity;
    public QvButtonBase _button;
    public ButtonHints hints;

    public Offer? offer;

    public float height => _height;

    /// <param name="icon">A sprite of the shop, or one of the server's own names; an unknown one is a chest.</param>
    public static OfferBarSlot Create(string? icon)
    {
        // A sprite of the shop wins over the names in FindIcon, and the chest is used if neither
        // knows the name.
        var (bundle, sprite) = Has(Shop, icon) ? (Shop, icon!) : FindIcon(icon) ?? (Shop, "chest");
        // The sprites of people have an empty margin.
        return Create(QvSpriteBundle.Load(bundle), sprite, bundle == People ? 1.08f : 0.72f);
    }

    /// <summary>For a creature, whose icon fills the frame.</summary>
    public static OfferBarSlot Create(CreatureMetadata creature) => Create(creature.iconSpriteBundle, creature.iconSprite, 0.8f);

    private static OfferBarSlot Create(QvSpriteBundle? bundle, string sprite, float share)
    {
        var slot = EngineObject.Instantiate(Templates.Load<OfferBarSlot>("Offers/DefaultSlot")!);
        slot.icon.ShowFitted(bundle, sprite, Size * share);
        return slot;
    }

    [Template("Offers/DefaultSlot")]
    private static OfferBarSlot Template()
    {
        var root = new GameObject("OfferBarSlot");
        var node = root.AddComponent<QvOpacityController>();
        // Keeps the slot hidden until Show finds the textures loaded.
        node.opacity = 0;
        // Reaches from -60 to 42 in height, 18 units further down than the frame, so that it
        // includes the timer plate, whose centre is at -46.
        root.AddComponent<TouchLayerArea>(it => (it.TouchArea, it.ReceiveCancel) = (new Rect(-Size / 2, -Size / 2 - 18, Size, Size + 18), false));
        var button = Kit.PictureButton(root.transform, "portrait_violet", 0, 0, Size);
        var content = Kit.Group(button.transform, "content");
        var icon = Kit.Sprite(content, "", 0, 2);
        var plate = Kit.Group(root.transform, "timer", 0, -Size / 2 - 4);
        var plateNode = Kit.Node(plate);
        Kit.Stretched(plate, "pill", 0, 0, 92, 26);
        var label = Kit.Label(plate, "", 0, 0, TextLook.Digits, 17);
        FitText.Add(label, 80);
        var timer = plate.gameObject.AddComponent<TimerGroup>(it => it.label = label);
        // In front of the bars at the top of the screen, which the tooltip reaches.
        var hints = ButtonHints.Add(root.transform, z: -36);
        return root.AddComponent<OfferBarSlot>(it =>
        {
            it.hints = hints;
            it.icon = icon;
            it._opacityController = node;
            // The frame and 30 more units for the plate and a gap, 114 in total. The bar places
            // the next slot that much lower.
            it._height = Size + 30;
            it._timer = timer;
            it._timerOpacity = plateNode;
            it._button = button;
        });
    }

    /// <summary>
    /// Translates names of the server into a bundle and a sprite. League names count only if the
    /// common bundle has such a sprite; otherwise the result is null, like for unknown names, and
    /// the caller shows a chest.
    /// </summary>
    private static (string bundle, string sprite)? FindIcon(string? name) => name switch
    {
        "gold" => (Kit.Common, "coin"),
        "diamonds" => (Kit.Common, "diamond"),
        "chest_free" => (Shop, "chest1"),
        "chest_normal" => (Shop, "chest2"),
        "chest_premium_small" => (Shop, "chest3"),
        "chest_premium" => (Shop, "chest4"),
        "salesman_east_01" or "salesman_east_02" or "salesman_east_03" or "salesman_west" or "king" => (People, name),
        _ when name?.StartsWith("league_", StringComparison.Ordinal) == true && Has(Kit.Common, name) => (Kit.Common, name),
        _ => null,
    };

    /// <summary>
    /// A bundle that doesn't load counts as one without the sprite, because null isn't equal to
    /// true.
    /// </summary>
    private static bool Has(string bundle, string? sprite) => QvSpriteBundle.Load(bundle)?.FindAnimation(sprite, out _) == true;

    protected override void WhenStarted() => StartCoroutine(Show());

    private IEnumerator Show()
    {
        do
            yield return null;
        while (QvTextureManager.current.isLoading);
        _opacityController.opacity = 1;
        _button.Tap = _ => offer?.Present();
        // The hint is built when it is asked for, so it uses the offer that the slot has by then.
        hints.Explain(_button, () => offer is null ? null : new Hint(offer.headline, Localization.GetMessage("OfferBar.Text")));
        while (true)
        {
            // Without an offer, or with one that has no time left, this is zero or less and the
            // plate is hidden.
            var left = offer?.secondsLeft ?? 0;
            _timerOpacity.opacity = left > 0 ? 1 : 0;
            // Fractions are cut off, so 59.9 seconds show as 59.
            if (left > 0)
                _timer.Set((int)left);
            yield return null;
        }
    }
}
