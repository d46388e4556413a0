/*
 * Asks the player two yes-or-no questions: whether to go to the camp after a defeat, and whether
 * to quit. Enter calls SendWeakArmyToCamp once the controls are unlocked and binds AskToQuit to
 * the back key. Each answer arrives later through the popup's onResult, so neither method waits
 * for it.
 */
namespace Hexbanner;

// Questions to the player.
public partial class WorldMap
{
    private const string Camp = "1_7_1_shop";
    private const int SquadSlots = 100;

    private PromptPopup? prPopup;

    /// <summary>After a defeat, sends beginners with incomplete stacks to the camp. The server limits how often.</summary>
    private void SendWeakArmyToCamp()
    {
        var rules = player.cache.vars;
        var hasLost = player is { needCheckNode: true, lastBattleWin: false };
        // Cleared before any check can return, so one battle is considered only once.
        player.needCheckNode = false;
        if (!hasLost || player.totalNodeChecks >= rules.maxNodeChecks || player.level > rules.maxCheckNodeLevel)
            return;
        if (FindNode(Camp) is not { isEnabled: true } camp)
            return;
        // Counts the check, not the question: a defeat with full stacks uses up one of
        // maxNodeChecks too.
        player.totalNodeChecks++;
        if (!HasIncompleteStacks())
            return;
        PromptPopup.Create(Localization.GetMessage("WorldMap.ForceArmy"), 1, 1).onResult = prompt =>
        {
            if (prompt.result == PromptPopupResult.Yes)
                SendHeroTo(camp, availableTeleport: false);
        };
    }

    /// <summary>
    /// Empty slots and units without metadata are skipped; one stack below its maximum is enough.
    /// </summary>
    private static bool HasIncompleteStacks()
    {
        for (var slot = 0; slot < SquadSlots; slot++)
            if (player.GetPickedUnit(slot) is { } unit && CreatureMetadata.Find(unit.name) is { } creature
                && unit.amount < creature.GetMaxCreatures(player.currentEquipPreset))
                return true;
        return false;
    }

    /// <summary>Handles the back key: asks whether to quit. Pressed again, it closes the question.</summary>
    private void AskToQuit()
    {
        if (PopupBase.popupsCount == 0)
        {
            prPopup = PromptPopup.Create(Localization.GetMessage("SettingsPopup.SaveAndCloseApp"), 1, 1);
            prPopup.onResult = prompt =>
            {
                if (prompt.result == PromptPopupResult.Yes)
                    StartCoroutine(SettingsPopup.SaveAndQuit());
            };
        }
        else if (prPopup != null)
        {
            // Detached first, so that closing the popup can't run the handler that quits.
            prPopup.onResult = null;
            prPopup.Close();
            prPopup = null;
        }
    }
}
