namespace Hexbanner;

public sealed partial class CommonUI
{
    public ItemInfoPopup MakeItemInfoPopup(IPlayerItemData? itemData, Item item, int itemLevel, bool onlyBaseEffect) =>
        Make<ItemInfoPopup>(it => (it.itemData, it.item, it.itemLevel, it.onlyBaseEffect) =
            (itemData, item, itemLevel, onlyBaseEffect));

    public ItemAccessoryInfoPopup MakeItemAccessoryInfoPopup(
        IPlayerItemData? itemData, Item item, int itemLevel, bool showParticle, int minLevel) =>
        Make<ItemAccessoryInfoPopup>(it =>
            (it.itemData, it.item, it.itemLevel, it.showParticle, it.startLevelShow) =
                (itemData, item, itemLevel, showParticle, minLevel));

    public ItemAccessoryInfoPopup MakeItemAccessoryInfoPopup(IPlayerItemData? itemData, Item item, bool showDate) =>
        Make<ItemAccessoryInfoPopup>(it =>
            (it.itemData, it.item, it.itemLevel, it.showDate) = (itemData, item, -1, showDate));
}
