/*
 * Opens the item info popups and hands them their item, owned data and display options in the
 * callback given to Make. itemData may be null, for an item the player doesn't own.
 */
namespace Hexbanner;

public sealed partial class CommonUI
{
    public ItemInfoPopup MakeItemInfoPopup(IPlayerItemData? itemData, Item item, int itemLevel, bool onlyBaseEffect) =>
        Make<ItemInfoPopup>(it =>
        {
            it.itemData = itemData;
            it.item = item;
            it.itemLevel = itemLevel;
            it.onlyBaseEffect = onlyBaseEffect;
        });

    public ItemAccessoryInfoPopup MakeItemAccessoryInfoPopup(
        IPlayerItemData? itemData, Item item, int itemLevel, bool showParticle, int minLevel) =>
        Make<ItemAccessoryInfoPopup>(it =>
        {
            it.itemData = itemData;
            it.item = item;
            it.itemLevel = itemLevel;
            it.showParticle = showParticle;
            it.startLevelShow = minLevel;
        });

    public ItemAccessoryInfoPopup MakeItemAccessoryInfoPopup(IPlayerItemData? itemData, Item item, bool showDate) =>
        Make<ItemAccessoryInfoPopup>(it =>
        {
            it.itemData = itemData;
            it.item = item;
            // This overload has no grade to highlight: showParticle stays false, and -1 cast to
            // uint is above any list count, so OnAppear lights up nothing.
            it.itemLevel = -1;
            it.showDate = showDate;
        });
}
