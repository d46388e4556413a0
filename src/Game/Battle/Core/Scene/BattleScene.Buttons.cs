/*
 * Switches the HUD's lower buttons on and off and lays them out for a creature. ShowActionButtons
 * assigns the creature's special actions to the button slots and shifts the neighbouring buttons,
 * while the enable and disable methods share one refresh loop and a helper that tolerates missing
 * buttons. Without a HUD they all leave the buttons alone.
 */
namespace Hexbanner;

// The lower buttons of the HUD during a stack's turn.
public sealed partial class BattleScene
{
    public void EnableBottomButtons(out object? wait)
    {
        // Stays null without a HUD; otherwise each special button's Refresh gets it by reference
        // and can leave something to wait for.
        wait = null;
        if (!hasHud)
            return;
        var isUsers = currentPlayer != null && currentPlayer.side == PlayerSide.Player;
        SetEnabled(ui!.defenseButton, isUsers);
        SetEnabled(
            ui.waitButton, isUsers && currentActor is CreatureStack && !currentStack!.isWaiting);
        // The button is tested here as well, because this argument is evaluated before SetEnabled
        // can check for null.
        SetEnabled(ui.heroEnemyButton, ui.heroEnemyButton != null && ui.heroEnemyButton.Tap is not null);
        RefreshActionButtons(false, ref wait);
        if (ui.rageButton == null || userPlayer == null || !userPlayer.hasSpecialButton)
            return;
        if (isUsers)
            ui.rageButton.Enable();
        ui.rageButton.UpdatePlayer(currentPlayer!);
    }

    public void DisableBottomButtons()
    {
        if (!hasHud)
            return;
        object? wait = null;
        RefreshActionButtons(true, ref wait);
        SetEnabled(ui!.defenseButton, false);
        SetEnabled(ui.heroEnemyButton, false);
        SetEnabled(ui.waitButton, false);
        if (ui.rageButton != null)
            ui.rageButton.Disable();
    }

    private void RefreshActionButtons(bool isDisabled, ref object? wait)
    {
        foreach (var button in ui!.specialButton)
        {
            button.isDisabled = isDisabled;
            button.Refresh(ref wait);
        }
    }

    private static void SetEnabled(QvButtonBase? button, bool isEnabled)
    {
        if (button != null)
            button.IsEnabled = isEnabled;
    }

    /// <summary>Creates a button for each special action of the creature.</summary>
    private void ShowActionButtons(Creature creature)
    {
        if (!hasHud)
            return;
        var actions = creature.specialActions ?? [];
        for (var i = 0; i < ui!.specialButton.Length; i++)
        {
            var button = ui.specialButton[i];
            // Slots beyond the creature's actions get null, so no action of the previous creature
            // remains.
            button.action = i < actions.Length ? actions[i] : null;
            if (i > 0 && i < actions.Length)
                button.gameObject.SetActive(true);
            button.isSelected = false;
        }
        // A second action takes room: the wait button moves from 181 to 282 and the defence button
        // from 270 to 371.
        var shift = actions.Length > 1 ? 101 : 0;
        if (ui.doubleFrameTransform != null)
            ui.doubleFrameTransform.localPosition = new Vector3(actions.Length > 1 ? 100 : 0, 0, 0);
        MoveButton(ui.waitButton, 181 + shift);
        MoveButton(ui.defenseButton, 270 + shift);
        if (ui.rageButton != null)
            ui.rageButton.Unselect();
    }

    private static void MoveButton(QvButtonBase? button, float x)
    {
        if (button != null)
            button.transform.localPosition = button.transform.localPosition with { X = x, Y = 52 };
    }
}
