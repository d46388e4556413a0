/*
 * Switches the HUD's lower buttons on and off around a turn and lays them out for a creature.
 * ShowActionButtons only assigns actions to the slots; EnableBottomButtons and
 * DisableBottomButtons redraw them through RefreshActionButtons, so the assignment has to come
 * first or the slots keep their previous look. PauseBottomButtons clears IsEnabled directly and,
 * unlike the others, expects the HUD to exist.
 */
namespace Hexbanner;

// The lower buttons of the HUD during a stack's turn.
public sealed partial class BattleScene
{
    public void EnableBottomButtons(out object? wait)
    {
        wait = null;
        if (!hasHud)
            return;
        var isUsers = currentPlayer != null && currentPlayer.side == PlayerSide.Player;
        SetEnabled(hud.defenseButton, isUsers);
        // The type check comes before actingStack is read. A stack that is already waiting cannot
        // wait a second time.
        SetEnabled(
            hud.waitButton, isUsers && currentActor is CreatureStack && !actingStack.isWaiting);
        // Depends on a tap handler being set, not on whose turn it is.
        SetEnabled(hud.heroEnemyButton, hud.heroEnemyButton != null && hud.heroEnemyButton.Tap is not null);
        RefreshActionButtons(false, ref wait);
        hud.ShowTurnButtons();
        if (hud.rageButton == null || userPlayer == null || !userPlayer.hasSpecialButton)
            return;
        if (isUsers)
            hud.rageButton.Enable();
        hud.rageButton.UpdatePlayer(actingSide);
    }

    /// <summary>Disables the buttons while the cooldown of an ability is animated, because nobody reads them until it has ended.</summary>
    private void PauseBottomButtons()
    {
        // Refreshing these would interrupt the animation.
        foreach (var button in hud.specialButton)
            button.IsEnabled = false;
        SetEnabled(hud.defenseButton, false);
        SetEnabled(hud.waitButton, false);
        if (hud.rageButton != null)
            hud.rageButton.Disable();
    }

    public void DisableBottomButtons()
    {
        if (!hasHud)
            return;
        // Refresh needs a variable for its animation, but the value is dropped, so callers cannot
        // wait for a cooldown that starts here.
        object? wait = null;
        RefreshActionButtons(true, ref wait);
        SetEnabled(hud.defenseButton, false);
        SetEnabled(hud.heroEnemyButton, false);
        SetEnabled(hud.waitButton, false);
        if (hud.rageButton != null)
            hud.rageButton.Disable();
    }

    private void RefreshActionButtons(bool isDisabled, ref object? wait)
    {
        foreach (var button in hud.specialButton)
        {
            // Must be set before Refresh, which derives the button's availability from it.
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
        for (var i = 0; i < hud.specialButton.Length; i++)
        {
            var button = hud.specialButton[i];
            // Slots beyond the creature's actions get null, which Refresh draws as empty.
            button.action = i < actions.Length ? actions[i] : null;
            if (i > 0 && i < actions.Length)
                button.gameObject.SetActive(true);
            button.isSelected = false;
        }
        // A second action needs room: the wait button then moves from 181 to 282 and the defense
        // button from 270 to 371.
        var shift = actions.Length > 1 ? 101 : 0;
        if (hud.doubleFrameTransform != null)
            hud.doubleFrameTransform.localPosition = new Vector3(actions.Length > 1 ? 100 : 0, 0, 0);
        MoveButton(hud.waitButton, 181 + shift);
        MoveButton(hud.defenseButton, 270 + shift);
        if (hud.rageButton != null)
            hud.rageButton.Unselect();
    }

    private static void MoveButton(QvButtonBase? button, float x)
    {
        if (button != null)
            button.transform.localPosition = button.transform.localPosition with { X = x, Y = 52 };
    }
}
