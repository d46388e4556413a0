/*
 * Gives an object on the field a button that opens a popup with its localized title and
 * description. WhenStarted launches a coroutine that creates the button from the scene's template,
 * and a tap on it fills a popup spawned from popupPrototype. SetHelpEnabled shows or hides the
 * button, and does nothing while there is none.
 */
using System.Collections;

namespace Hexbanner;

// The help button next to an object on the field.
public abstract partial class Activatable
{
    /// <summary>A trap that the player can't see has no help button.</summary>
    public bool hasHelp => helpId != "" && !isSecret;

    public string helpTitle => Localization.GetMessage($"Placeables.{helpId}.Title");
    public virtual string helpText => Localization.GetMessage($"Placeables.{helpId}.Description");

    protected override void WhenStarted()
    {
        if (hasHelp && helpButton == null)
            StartCoroutine(AddHelpButton());
    }

    private IEnumerator AddHelpButton()
    {
        // The template belongs to the scene, which may not exist yet when the object starts.
        while (BattleScene.current == null)
            yield return null;
        if (BattleScene.current.help is not { } template)
            yield break;
        var made = Instantiate(template);
        Utilities.AttachTo(made.transform, transform, new Vector3(0, 10, 0));
        helpButton = made.GetComponent<QvButtonBase>();
        if (helpButton != null)
            helpButton.Tap = _ => ShowHelp();
    }

    public void SetHelpEnabled(bool enabled)
    {
        // A stack can come to stand on the object while its button is shown.
        if (helpButton == null || (enabled && tile != null && tile.creature != null))
            return;
        var button = helpButton.transform;
        if (enabled)
        {
            var scale = BattleScene.current.GetHelpScale();
            // Setting the scale anew on each showing also undoes the sign left by an earlier
            // mirroring.
            button.localScale = new Vector3(scale, scale, 1);
        }
        foreach (var visual in helpButton.GetComponents<IQvOpaque>())
            visual.opacity = enabled ? 1 : 0;
        helpButton.IsEnabled = enabled;
        // A mirrored parent would mirror the button too. With a parent at X = -1 and a scale of
        // 0.8, the button gets -0.8, and the two signs cancel out.
        if (button.parent is { localScale.X: < 0 })
            button.localScale = button.localScale with { X = -button.localScale.X };
    }

    private void ShowHelp()
    {
        if (popupPrototype == null)
            return;
        var popup = Popup.Spawn(popupPrototype);
        popup.title = helpTitle;
        popup.description = helpText;
        if (iconSpriteBundle is not null)
        {
            popup.iconSpriteBundle = iconSpriteBundle;
            popup.iconSprite = iconSprite;
            if (popup.image != null)
                popup.image.offset = imageOffset;
        }
        else if (creatureSwf != "")
        {
            popup.creatureSwf = creatureSwf;
            popup.assetName = assetName;
        }
    }
}
