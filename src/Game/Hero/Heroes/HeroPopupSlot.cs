/*
 * Draws one equipment slot and passes taps on it to the popup that owns it. Add makes the tile and
 * its badge, then Configure must tie them to a popup and a slot before Refresh, item or Explain is
 * used, because these read _popup. The popup decides what is worn and whether a tap is allowed.
 */
namespace Hexbanner;

/// <summary>An equipment slot on the hero sheet.</summary>
public sealed class HeroPopupSlot : Component
{
    /// <summary>Sprites of empty slots.</summary>
    private static readonly Dictionary<PlayerItemSlot, string> itemSprites = new()
    {
        [PlayerItemSlot.Weapon] = "button_sword",
        [PlayerItemSlot.Armor] = "button_armour",
        [PlayerItemSlot.Belt] = "button_belt",
        [PlayerItemSlot.Boots] = "hero_shoes_button",
        [PlayerItemSlot.Amulet] = "button_amulet",
        [PlayerItemSlot.Ring] = "button_ring",
    };

    public ThingTile tile;
    public PlayerItemSlot slot;

    /// <summary>Marks an empty slot for which the player owns an item.</summary>
    public QvSprite news;

    private HeroPopup _popup;

    /// <summary>
    /// Bots yield null without a lookup, so their slots are drawn as empty.
    /// </summary>
    public IPlayerItemData? item => _popup.isBot ? null : _popup.GetEquippedItem(slot);

    public static HeroPopupSlot Add(Transform parent, float x, float y, float size)
    {
        var tile = Kit.Tile(parent, size).At(x, y);
        var news = Kit.Sprite(parent, "news", x + size / 2 - 6, y + size / 2 - 6, 30, "City");
        return tile.gameObject.AddComponent<HeroPopupSlot>(it =>
        {
            it.tile = tile;
            it.news = news;
        });
    }

    public void Configure(HeroPopup popup, PlayerItemSlot slot) => (_popup, this.slot) = (popup, slot);

    public void Refresh()
    {
        // Data without an item also takes the empty picture, though it gets no badge below, since
        // item itself isn't null then.
        if (item is { item: { } worn } data)
        {
            tile.Show(worn.iconBundle, worn.GetIconSprite(data, -1), worn.GetFrameRarity(data));
            tile.count = data.level > 0 ? "+" + data.level : "";
        }
        else
            tile.ShowPlace(QvSpriteBundle.Load("Hero"), itemSprites[slot]);
        var canTap = _popup.CanTap(this);
        // On a HeroProfilePopup a slot is tappable only with an item in it, so the badge stays
        // hidden there.
        news.opacity = canTap && item is null ? 1 : 0;
        tile.Tap = canTap ? () => _popup.OnSlotTap(this) : null;
    }

    /// <summary>Describes the worn item, or tells where to get the first one for this slot.</summary>
    public Hint? Explain() =>
        item is { item: { } worn } data ? worn.GetHint(data)
        : _popup is HeroProfilePopup || _popup.CanTap(this) ? null
        : new Hint(Localization.GetMessage("HeroItemsPopup." + slot), Localization.GetMessage("HeroItemsPopup.Empty"));
}
