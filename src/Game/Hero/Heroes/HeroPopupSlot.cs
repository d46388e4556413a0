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

    private HeroPopup _popup;

    public IPlayerItemData? item => _popup.isBot ? null : _popup.GetEquippedItem(slot);

    public static HeroPopupSlot Add(Transform parent, float x, float y, float size)
    {
        var tile = Kit.Tile(parent, size).At(x, y);
        return tile.gameObject.AddComponent<HeroPopupSlot>(it => it.tile = tile);
    }

    public void Configure(HeroPopup popup, PlayerItemSlot slot) => (_popup, this.slot) = (popup, slot);

    public void Refresh()
    {
        if (item is { item: { } worn } data)
        {
            tile.Show(worn.iconBundle, worn.GetIconSprite(data, -1), (int)worn.tier / 2);
            tile.count = data.level > 0 ? "+" + data.level : "";
        }
        else
            tile.ShowPlace(QvSpriteBundle.Load("Hero"), itemSprites[slot]);
        tile.Tap = _popup.CanTap(this) ? () => _popup.OnSlotTap(this) : null;
    }
}
