namespace Hexbanner;

/// <summary>Each opens a popup and fills its fields; the caller can add to them until the popup's first frame.</summary>
public sealed partial class CommonUI
{
    public InfoPopup MakeInfoPopup(
        string title, string description, QvSpriteBundle? iconSpriteBundle, string iconSprite, string? comment = null) =>
        MakeInfoPopupInternal(title, description, iconSpriteBundle, iconSprite, comment ?? "", "", "", "", "");

    /// <param name="swfAsset">The creature whose clip is shown.</param>
    public InfoPopup MakeInfoPopup(string title, string description, string swfAsset, string swfAssetClip) =>
        MakeInfoPopupInternal(title, description, null, "", "", "", "", swfAsset, swfAssetClip);

    /// <param name="manaCost">0 shows no cost.</param>
    public InfoPopup MakeSpellInfoPopup(string title, string description, QvSpriteBundle? iconSpriteBundle,
        string iconSprite, string? comment, int manaCost, string manaIcon) =>
        MakeInfoPopupInternal(title, description, iconSpriteBundle, iconSprite, comment ?? "",
            manaCost == 0 ? "" : manaCost.ToString(), manaIcon, "", "");

    private static InfoPopup MakeInfoPopupInternal(string title, string description, QvSpriteBundle? iconSpriteBundle,
        string iconSprite, string comment, string costMana, string iconMana, string swfAsset, string swfAssetClip)
    {
        var popup = Make<InfoPopup>();
        (popup.title, popup.description, popup.comment) = (title, description, comment);
        (popup.iconSpriteBundle, popup.iconSprite) = (iconSpriteBundle, iconSprite);
        (popup.costMana, popup.iconMana) = (costMana, iconMana);
        (popup.creatureSwf, popup.assetName) = (swfAsset, swfAssetClip);
        return popup;
    }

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

    public CraftAmuletInfoPopup MakeCraftAmuletInfoPopup(Item item, int itemLevelCraft, int itemLevelResult) =>
        Make<CraftAmuletInfoPopup>(it =>
            (it.item, it.itemLevelCraft, it.itemLevelResult) = (item, itemLevelCraft, itemLevelResult));

    public ItemConversionPopup MakeItemConversionPopup(Item item, int itemLevel, CraftingRecipe recipe) =>
        Make<ItemConversionPopup>(it => (it.item, it.itemLevel, it.recipe) = (item, itemLevel, recipe));

    public UnitInfoShortPopup MakeUnitInfoPopup(CreatureMetadata creatureMetadata) =>
        Make<UnitInfoFullPopup>(it => it.creature = creatureMetadata);

    public LevelUpPopup MakeLevelUpPopup() => Make<LevelUpPopup>();

    public FeedbackPopup MakeFeedbackPopup() => Make<FeedbackPopup>();

    public SettingsODRPopup MakeSettingsODRPopup() => Make<SettingsODRPopup>();

    /// <summary>Many results take two rows, but only one row has room for experience.</summary>
    public Popup ShowChestResults(List<ChestResult> results, ChestResultType type) =>
        results.Count < 6 || results.Exists(result => result is ChestResultXP)
            ? MakeChestResultPopup(results, type)
            : MakeChestResultPopupExtra(results, type);

    public Shop2ChestResultPopup MakeChestResultPopup(List<ChestResult> results, ChestResultType type) =>
        Make<Shop2ChestResultPopup>(it => (it.results, it.type) = (results, type));

    public Shop2ChestResultPopupExtra MakeChestResultPopupExtra(List<ChestResult> results, ChestResultType type) =>
        Make<Shop2ChestResultPopupExtra>(it => (it.results, it.type) = (results, type));

    public HeavenForgePopup MakeHeavenForgePopup(int type, int discount, int offerId) =>
        Make<HeavenForgePopup>(it => (it.recipeType, it.discount, it.offerId) = (type, discount, offerId));

    public PvpSeasonRewardPopup MakePvpSeasonRewardPopup() =>
        Make<PvpSeasonRewardPopup>(it => it.onOperationSuccess = () =>
        {
            var player = Player.current;
            player.seasonId = player.cache.vars.currentSeason;
            player.Save(false);
        });

    public InformingPopup MakeInformingPopup(string text, string link, string btn, string icon) =>
        Make<InformingPopup>(it => (it.msgText, it.msgLink, it.msgBtn, it.msgIcon) = (text, link, btn, icon));

    public Shop2Popup MakeShop2Popup() => Make<Shop2Popup>();

    /// <summary>Asks the player to update the game, and then goes on whatever he answers.</summary>
    public PromptPopup MakeInvalidVersionPopup(string? message, Action? onClose)
    {
        var text = message?.Trim() ?? "";
        if (text == "")
            text = Localization.GetMessage("CommonUI.UpdateApp");
        if (!char.IsPunctuation(text[^1]))
            text += ".";
        var prompt = PromptPopup.Create($"{text} {Localization.GetMessage("Common.DoItNow")}", 1, 1);
        prompt.onResult = answered =>
        {
            if (answered.result == PromptPopupResult.Yes)
                UpdateGameScreen.LaunchUpdate();
            onClose?.Invoke();
        };
        return prompt;
    }

    private static T Make<T>(Action<T>? fill = null) where T : Popup
    {
        var popup = Popup.Spawn(Popup.Prototype<T>());
        fill?.Invoke(popup);
        return popup;
    }
}
