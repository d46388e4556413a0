namespace Hexbanner;

/// <summary>The looks of a faction's hero. Whatever is bought is worn at once.</summary>
public sealed partial class ShopSkinPopup : Popup
{
    public QvButtonBase closeButton;

    /// <summary>A grid with three looks in a row.</summary>
    public Transform slotsContainer;

    public ShopSkinSlot skinSlotPrototype;

    // Set by who opens the popup.
    public CreatureFaction faction;
    public HeroTavernPopup? tavernPopup;

    private readonly List<ShopSkinSlot> _skins = [];

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        var skins = SkinMetadata.FindCreatureFaction(faction);
        skins.Sort(Compare);
        foreach (var skin in skins)
        {
            var slot = Instantiate(skinSlotPrototype, slotsContainer);
            slot.opacityController.opacityController = opacityController;
            slot.Configure(skin, this);
            _skins.Add(slot);
        }
    }

    /// <summary>Looks for gold come first, and the cheaper ones before the dearer.</summary>
    public static int Compare(SkinMetadata one, SkinMetadata other) =>
        (one.cost.currency != GameCurrency.Gold, one.cost.value).CompareTo((other.cost.currency != GameCurrency.Gold, other.cost.value));

    public void Refresh()
    {
        if (tavernPopup != null)
            tavernPopup.Refresh();
        _skins.ForEach(slot => slot.RefreshState());
    }
}
