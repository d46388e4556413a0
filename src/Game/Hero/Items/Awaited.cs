// Popups that aren't built yet: each says so instead of opening. Whoever adds the real one removes its lines here.
namespace Hexbanner;

public partial class ItemInfoPopup : Popup
{
    public IPlayerItemData? itemData;
    public Item? item;
    public int itemLevel;
    public bool onlyBaseEffect;
}

public partial class ItemAccessoryInfoPopup : ItemInfoPopup { public int startLevelShow; public bool showParticle, showDate; }

public partial class HeroItemsPopup : Popup { public PlayerItemSlot slot; }
