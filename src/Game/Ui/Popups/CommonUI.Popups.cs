/*
 * Builds popups from plain values, so that screens need not know how a popup is spawned. The info
 * variants all pass through MakeInfoPopupInternal, and nearly everything else goes through Make,
 * which spawns the prototype of the requested type. The values land in public fields that
 * InfoPopup and InformingPopup read in OnConfigure. The version notice instead chooses between an
 * alert and a prompt, and reports back through a callback.
 */
namespace Hexbanner;

/// <summary>Factory methods for common popups. The caller can change their fields until the popup's first frame.</summary>
public sealed partial class CommonUI
{
    /// <summary>
    /// A null comment becomes "", which InfoPopup takes as no comment and then leaves its label
    /// alone.
    /// </summary>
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

    /// <summary>
    /// Empty strings and a null bundle mean that a part is absent. InfoPopup looks at the bundle
    /// first and at the creature only without one, so a caller that wants a clip has to pass null
    /// for the bundle.
    /// </summary>
    private static InfoPopup MakeInfoPopupInternal(string title, string description, QvSpriteBundle? iconSpriteBundle,
        string iconSprite, string comment, string costMana, string iconMana, string swfAsset, string swfAssetClip)
    {
        var popup = Make<InfoPopup>();
        popup.title = title;
        popup.description = description;
        popup.comment = comment;
        popup.iconSpriteBundle = iconSpriteBundle;
        popup.iconSprite = iconSprite;
        popup.costMana = costMana;
        popup.iconMana = iconMana;
        popup.creatureSwf = swfAsset;
        popup.assetName = swfAssetClip;
        return popup;
    }

    /// <summary>
    /// The popup spawned is the full one, although callers receive it as UnitInfoShortPopup.
    /// </summary>
    public UnitInfoShortPopup MakeUnitInfoPopup(CreatureMetadata creatureMetadata) =>
        Make<UnitInfoFullPopup>(it => it.creature = creatureMetadata);

    public FeedbackPopup MakeFeedbackPopup() => Make<FeedbackPopup>();

    public SettingsODRPopup MakeSettingsODRPopup() => Make<SettingsODRPopup>();

    public InformingPopup MakeInformingPopup(string text, string link, string btn, string icon) =>
        Make<InformingPopup>(it =>
        {
            it.msgText = text;
            it.msgLink = link;
            it.msgBtn = btn;
            it.msgIcon = icon;
        });

    /// <summary>
    /// Tells the player that he needs a newer version, and asks whether to open the page where he gets it, if there is one. Continues with
    /// either answer.
    /// </summary>
    public Popup MakeInvalidVersionPopup(string? message, Action? onClose)
    {
        var text = message?.Trim() ?? "";
        // Null, empty and blank messages all end up here and get the localized default.
        if (text == "")
            text = Localization.GetMessage("CommonUI.UpdateApp");
        // The prompt below appends a question, so the message has to end as a sentence: "Please
        // update" gets a full stop, "Please update!" stays as it is.
        if (!char.IsPunctuation(text[^1]))
            text += ".";
        // Without a store page there is nothing to ask, so an alert is enough.
        if (PlatformUtilities.storePageUrl == "")
        {
            var alert = AlertPopup.Create(text);
            alert.onClose = _ => onClose?.Invoke();
            return alert;
        }
        var prompt = PromptPopup.Create($"{text} {Localization.GetMessage("CommonUI.OpenStorePage")}", 1, 1);
        prompt.onResult = answered =>
        {
            // Only Yes starts the update, and that happens before onClose runs.
            if (answered.result == PromptPopupResult.Yes)
                UpdateGameScreen.LaunchUpdate();
            onClose?.Invoke();
        };
        return prompt;
    }

    /// <summary>
    /// Runs fill right after spawning and before the caller gets the popup, so fields set by the
    /// caller afterwards win.
    /// </summary>
    private static T Make<T>(Action<T>? fill = null) where T : Popup
    {
        var popup = Popup.Spawn(Popup.Prototype<T>());
        fill?.Invoke(popup);
        return popup;
    }
}
