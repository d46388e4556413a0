namespace Hexbanner;

/// <summary>Sells the skins of a faction's hero. A skin is worn as soon as it is bought.</summary>
public sealed partial class ShopSkinPopup : Popup
{
    public QvButtonBase closeButton;

    /// <summary>Tells that wearing a skin changes the hero, if it does.</summary>
    public QvTextMesh note;

    /// <summary>Grid with three skins in a row.</summary>
    public Transform slotsContainer;

    public ShopSkinSlot skinSlotPrototype;

    // Set by who opens the popup.
    public CreatureFaction faction;
    public HeroTavernPopup? tavernPopup;

    private readonly List<ShopSkinSlot> _skins = [];

    protected override void OnConfigure()
    {
        closeButton.Tap = CloseHandler;
        note.text = faction == Player.current.faction ? "" : Localization.GetMessageFormat("ShopSkinPopup.Hired", Tables.GetFaction(faction).GetHeroName());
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

    /// <summary>Sorts skins for gold first, then by price.</summary>
    public static int Compare(SkinMetadata one, SkinMetadata other) =>
        (one.cost.currency != GameCurrency.Gold, one.cost.value).CompareTo((other.cost.currency != GameCurrency.Gold, other.cost.value));

    public void Refresh()
    {
        if (tavernPopup != null)
            tavernPopup.Refresh();
        _skins.ForEach(slot => slot.RefreshState());
    }
}
