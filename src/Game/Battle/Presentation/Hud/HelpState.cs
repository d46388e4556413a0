/*
 * Runs help mode as a coroutine over the battle scene. Enable turns on the help marks of field
 * objects, stacks and HUD icons, stops the action buttons from taking taps, then asks Explain once
 * per frame until a tap was handled, and calls Disable. Disable undoes this without any state from
 * Enable, so it can be called on its own. ConfigureHelp turns the Index of an icon into the
 * contents of the info window, and leaves the two special buttons to DescribeAction.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>Help mode: everything that can be explained gets a question mark, and the next tap shows one explanation.</summary>
public static class HelpState
{
    /// <summary>
    /// Works only while somebody advances the coroutine. If it is stopped early, the action buttons
    /// stay without input until Disable is called.
    /// </summary>
    public static IEnumerator Enable(BattleScene scene)
    {
        var ui = scene.hud;
        ui.helpButton.isSelected = true;
        var activatables = new List<Activatable>();
        FindActive(scene, activatables);
        ReceiveTaps(ui, false);
        foreach (var activatable in activatables)
            activatable.SetHelpEnabled(true);
        scene.HideIndication();
        scene.HideBars();
        foreach (var stack in scene.aliveCreatures)
            stack.SetHelpEnabled(true);
        // Without a current player who has a special button, the rage icon stays hidden; the other
        // icons are shown regardless.
        var hasSpells = scene.currentPlayer is { hasSpecialButton: true };
        foreach (var icon in ui.helpIconButtons)
            SetShown(icon, icon.Index != BattleScene.HelpRage || hasSpells);
        // Without this wait, Explain would already run in the frame in which help was enabled, and
        // could take the same tap for a choice.
        yield return null;
        while (!Explain(scene, activatables))
            yield return null;
        Disable(scene);
    }

    /// <summary>Ends help mode, and shows the plates of the stacks again even if it wasn't active.</summary>
    public static void Disable(BattleScene scene)
    {
        var ui = scene.hud;
        scene.ShowIndication();
        // Enable hides the bars whatever the eye button says, so its selection decides here
        // whether they return.
        if (ui.eyeButton.isSelected)
            scene.ShowBars();
        foreach (var stack in scene.aliveCreatures)
            stack.SetHelpEnabled(false);
        // The field is searched again, because Disable can be called without the list that Enable
        // made.
        var activatables = new List<Activatable>();
        FindActive(scene, activatables);
        foreach (var activatable in activatables)
            activatable.SetHelpEnabled(false);
        foreach (var icon in ui.helpIconButtons)
            SetShown(icon, false);
        ui.helpButton.isSelected = false;
        ReceiveTaps(ui, true);
        ui.ResetExtra();
    }

    /// <summary>Appends the objects on the field that can be activated or collected.</summary>
    public static void FindActive(BattleScene scene, List<Activatable> list)
    {
        var field = scene.field;
        for (var x = 0; x < field.tilesWidth; x++)
            for (var y = 0; y < field.tilesHeight; y++)
                if (field.GetTileAtIndex(new IntVector2(x, y))?.GetActivatable() is { } activatable)
                    list.Add(activatable);
    }

    /// <summary>Shows the explanation for what was tapped in this frame. False when nothing was.</summary>
    private static bool Explain(BattleScene scene, List<Activatable> activatables)
    {
        // The object's own help button opens its text.
        var isObjectTapped = activatables.Exists(
            thing => thing != null && thing.helpButton != null && thing.helpButton.fireAction);
        // A stack goes before an icon. When only an object's own button was tapped, nothing is
        // shown here, but the result is still true and ends help mode.
        if (scene.aliveCreatures.Find(stack => stack.CheckHelpClicked()) is { } tapped)
            scene.ShowUnitInfoFull(tapped.creature.metadata);
        else if (Array.Find(scene.hud.helpIconButtons, icon => icon.fireAction) is { } icon)
        {
            ConfigureHelp(scene, icon, out var title, out var text, out var bundle, out var sprite);
            scene.ShowInfo(title ?? "", text ?? "", bundle, sprite ?? "");
        }
        else
            return isObjectTapped;
        return true;
    }

    /// <summary>
    /// For an Index that isn't listed, title, text and sprite are null and only the bundle is set;
    /// Explain turns the nulls into empty strings.
    /// </summary>
    public static void ConfigureHelp(BattleScene scene, QvButtonBase button,
        out string? title, out string? text, out QvSpriteBundle? bundle, out string? sprite)
    {
        string? prefix;
        string? ownText = null;
        bundle = scene.uiSpriteBundle;
        switch (button.Index)
        {
            case BattleScene.HelpSpecialAction:
            case BattleScene.HelpSpecial2Action:
                var place = button.Index == BattleScene.HelpSpecialAction ? 0 : 1;
                DescribeAction(scene, scene.hud.specialButton[place].action, out prefix, out ownText, out bundle, out sprite);
                break;
            case BattleScene.HelpWait:
                prefix = "Popups.Wait";
                sprite = "hourglass";
                break;
            case BattleScene.HelpDefense:
                prefix = "Popups.Defense";
                sprite = "shield";
                break;
            case BattleScene.HelpRage:
                prefix = "Popups.Rage";
                sprite = "flash";
                break;
            case BattleScene.HelpMana:
                prefix = "Popups.Mana";
                sprite = "magic_button";
                break;
            case BattleScene.HelpCourage:
            case BattleScene.HelpRunes:
                scene.hud.rageButton.GetHelp(out prefix, out bundle, out sprite);
                break;
            default:
                title = null;
                text = null;
                sprite = null;
                return;
        }
        // For the wait icon the keys are "Popups.Wait.Text" and "Popups.Wait.Title". An action's
        // own description replaces the first, while the title is looked up in either case.
        text = ownText ?? Localization.GetMessage(prefix + ".Text");
        title = Localization.GetMessage(prefix + ".Title");
    }

    /// <summary>
    /// The text stays null for a missing or locked action, which makes ConfigureHelp take the
    /// message that belongs to the prefix.
    /// </summary>
    private static void DescribeAction(BattleScene scene, CreatureAction? action,
        out string prefix, out string? text, out QvSpriteBundle? bundle, out string sprite)
    {
        text = null;
        bundle = scene.abilitiesSpriteBundle;
        if (action == null)
        {
            prefix = "Popups.NoAbility";
            sprite = "ability_none";
        }
        else if (action.isLocked)
        {
            prefix = "Popups.AbilityLocked";
            sprite = "ability_locked";
        }
        else
        {
            prefix = "Actions." + action.className;
            sprite = action.iconSprite;
            text = action.GetDescription(null, null);
            bundle = action.iconSpriteBundle;
        }
    }

    private static void ReceiveTaps(BattleSceneUI ui, bool receive)
    {
        foreach (var button in ui.specialButton)
            button.ShouldReceiveInput = receive;
        foreach (var button in new[] { ui.waitButton, ui.defenseButton, ui.rageButton })
            button.ShouldReceiveInput = receive;
    }

    /// <summary>
    /// The icon's object stays active, so it has to be both disabled and made transparent. Only
    /// components on the icon's own object are reached, not those of its children.
    /// </summary>
    private static void SetShown(QvButtonBase icon, bool isShown)
    {
        icon.IsEnabled = isShown;
        foreach (var visual in icon.GetComponents<IQvOpaque>())
            visual.opacity = isShown ? 1 : 0;
    }
}
