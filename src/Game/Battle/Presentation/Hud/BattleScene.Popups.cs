/*
 * Clones the scene's popup prototypes, fills in their content and activates them. MakeInfo
 * prepares the common part of an info popup, the two ShowInfo overloads add either an icon or a
 * creature, and Introduce picks between them. Each of these methods returns the popup, so the
 * caller can go on working with it. Prototypes are expected to be set, except for the settings
 * popup, which is skipped if it is missing.
 */
namespace Hexbanner;

// The popups that open during a battle.
public sealed partial class BattleScene
{
    public UnitInfoShortPopup ShowUnitInfo(CreatureMetadata metadata)
    {
        var popup = Instantiate(unitInfoPopupPrototype!);
        popup.creature = metadata;
        return Show(popup);
    }

    /// <param name="isIntroduction">The popup opens by itself, because the player meets this creature for the first time.</param>
    public UnitInfoFullPopup ShowUnitInfoFull(CreatureMetadata metadata, bool isIntroduction = false)
    {
        var popup = Instantiate(unitInfoFullPopupPrototype!);
        popup.creature = metadata;
        popup.isIntroduction = isIntroduction;
        return Show(popup);
    }

    public InfoPopup ShowInfo(string title, string text, QvSpriteBundle? iconSpriteBundle, string iconSprite)
    {
        var popup = MakeInfo(title, text);
        popup.iconSpriteBundle = iconSpriteBundle;
        popup.iconSprite = iconSprite;
        return Show(popup);
    }

    public InfoPopup ShowInfo(string title, string text, string creatureSwf, string assetName)
    {
        var popup = MakeInfo(title, text);
        popup.creatureSwf = creatureSwf;
        popup.assetName = assetName;
        return Show(popup);
    }

    /// <summary>
    /// A thing with a creatureSwf is introduced by its creature, any other by its icon.
    /// </summary>
    private InfoPopup Introduce(Activatable thing)
    {
        var (title, text) = (Localization.GetMessageFormat("UnitInfoFullPopup.Introduction", thing.helpTitle), thing.helpText);
        var popup = thing.creatureSwf == ""
            ? ShowInfo(title, text, thing.iconSpriteBundle, thing.iconSprite)
            : ShowInfo(title, text, thing.creatureSwf, thing.assetName);
        // The offset is applied to the popup already shown, and only if it has an image.
        if (popup.image != null)
            popup.image.offset = thing.imageOffset;
        return popup;
    }

    /// <summary>
    /// The result still lacks its picture and has to be passed to Show by the caller.
    /// </summary>
    private InfoPopup MakeInfo(string title, string text)
    {
        var popup = Instantiate(infoPopupPrototype!, new Vector3(0, 0, PromptDepth));
        popup.title = title;
        popup.description = text;
        return popup;
    }

    /// <summary>
    /// Comes last, so that code running on activation finds the fields filled.
    /// </summary>
    private static T Show<T>(T popup) where T : Component
    {
        popup.gameObject.SetActive(true);
        return popup;
    }

    /// <summary>
    /// Does not go through Show, so the chat keeps the active state of its prototype.
    /// </summary>
    public Chat OpenChat() => Instantiate(chatPrototype!, new Vector3(0, 0, PromptDepth));

    public void OnButtonSettingsTap()
    {
        if (settingsPopupPrototype != null)
            Popup.Spawn(settingsPopupPrototype);
    }
}
