/*
 * Shows one skin and drives its single button through three states: buy, wear and worn. Configure
 * must run first, because the states are computed from the stored skin and the current player each
 * time they are read. A tap on an unowned skin asks for confirmation and leads to Buy; an owned
 * one goes straight to Wear. A purchase ends in Wear too, which saves the player and refreshes the
 * popup.
 */
namespace Hexbanner;

/// <summary>A skin in the skin shop, with the animated hero.</summary>
public sealed class ShopSkinSlot : Component
{
    public QvOpacityController opacityController;
    public FigureView figure;
    public QvTextMesh effectDescription;
    public PriceButton applyButton;

    private SkinMetadata _skinMeta;
    private ShopSkinPopup _popup;

    private static Player player => Player.current;

    private bool isOwned => player.HasSkin(_skinMeta);

    /// <summary>
    /// A skin of another faction doesn't count as worn even if its class name matches the player's,
    /// so its button stays enabled.
    /// </summary>
    private bool isWorn => isOwned && !_changeFaction && player.skinId == _skinMeta.className;

    /// <summary>Whether wearing the skin also changes the player's faction.</summary>
    private bool _changeFaction => _skinMeta.faction != player.faction;

    public void Configure(SkinMetadata skin, ShopSkinPopup popup)
    {
        _skinMeta = skin;
        _popup = popup;
        effectDescription.text = string.Join('\n', skin.effects.Select(effect => effect.GetDescription()));
        figure.Show(skin);
        if (!skin.isDefault)
            figure.Cheer();
        applyButton.Tap = _ => OnApplyButtonTap();
        RefreshState();
    }

    public void RefreshState()
    {
        applyButton.IsEnabled = !isWorn;
        applyButton.Set(isOwned ? default : _skinMeta.cost);
        applyButton.text = isWorn ? Localization.GetMessage("ShopSkinSlot.Worn")
            : isOwned ? Localization.GetMessage(_changeFaction ? "HeroTavernPopupSlot.Pick" : "ShopSkinSlot.Wear")
            : "";
    }

    private void OnApplyButtonTap()
    {
        if (isWorn)
            return;
        if (isOwned)
            Wear();
        else
            PromptPopup.Ask(Localization.GetMessageFormat("ShopSkinSlot.BuySkin", _skinMeta.cost), Buy);
    }

    private void Buy()
    {
        // Buy is handed on as a callback and may run later than the check in OnApplyButtonTap; a
        // skin owned by then isn't paid for again.
        if (isOwned)
            return;
        if (player.Spend(_skinMeta.cost, "Skin", _skinMeta.className))
            ApplySkin();
        else
            _skinMeta.cost.ShowNotEnough(_skinMeta.className, Buy);
    }

    private void ApplySkin()
    {
        player.AddSkin(_skinMeta);
        _skinMeta.LogAction(player);
        Wear();
    }

    private void Wear()
    {
        // Read before ChangeFaction, because the property compares with the player's current
        // faction; read afterwards, it would no longer tell that the scene has to be reloaded.
        var changesScene = _changeFaction;
        if (changesScene)
            player.ChangeFaction(_skinMeta.faction);
        player.ChangeCurrentSkin(_skinMeta);
        player.Save(false);
        if (changesScene)
            Loader.LoadLevel(Scenes.current);
        if (_popup != null)
            _popup.Refresh();
    }
}
