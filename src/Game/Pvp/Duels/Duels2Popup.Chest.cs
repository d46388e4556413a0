/*
 * Shows the duel chest and lets the player open it. RefreshChest switches between the countdown,
 * while there is no chest, and the medal progress. A tap passes canOpenChest again in OnChestTap
 * and then runs ConsumeChest, which redraws the panel before it waits for SaveChestDuel.
 */
using System.Collections;

namespace Hexbanner;

// The chest that is opened with the medals of duels.
public sealed partial class Duels2Popup
{
    public QvButtonBase chestButton;
    public TimerGroup chestTimer;
    public QvOpacityController chestTimerNode, chestMedals;
    public QvTextMesh chestMedalsTitle;
    public ProgressBar chestMedalsText;

    private bool canOpenChest => _chest.count > 0 && _chest.medalsTotal >= player.cache.vars.medalsToUnlock;

    private void RefreshChest()
    {
        (chestTimerNode.opacity, chestMedals.opacity) = _chest.count > 0 ? (0, 1) : (1, 0);
        chestButton.IsEnabled = canOpenChest;
        chestMedalsTitle.text = "";
        if (_chest.count == 0)
        {
            chestTimer.Set(_chest.secondsToChest);
            return;
        }
        var needed = player.cache.vars.medalsToUnlock;
        // Medals beyond the needed number are cut off: 13 of 10 shows as 10 of 10.
        chestMedalsText.Set(Math.Min(_chest.medalsTotal, needed), needed);
        chestMedalsTitle.text = Localization.GetMessage(canOpenChest ? "Duels2Popup.Receive" : "Duels2Popup.Medals");
        chestMedalsTitle.color = canOpenChest ? CommonUI.current.positiveColor : TextLook.Paper.ink;
    }

    private void OnChestTap()
    {
        if (!canOpenChest)
            return;
        if (Remote.isOnline)
            StartCoroutine(ConsumeChest());
        else
            PromptPopup.Ask(Localization.GetMessage("Duels2Popup.StarsNotCounted"), () =>
            {
                // The popup may have been destroyed while the question was open.
                if (this != null)
                    StartCoroutine(ConsumeChest());
            });
    }

    private IEnumerator ConsumeChest()
    {
        var isOpened = new ValueRef<bool>();
        yield return _chest.Consume(isOpened);
        if (!isOpened.Value)
            yield break;
        RefreshChest();
        yield return _saveChestDuel = StartCoroutine(SaveChestDuel());
    }

    private IEnumerator SaveChestDuel()
    {
        // The battle button takes no input until the save has ended, so that no duel starts from
        // it meanwhile.
        battleButton.button.ShouldReceiveInput = false;
        yield return SaveManager.Save(player, false);
        _saveChestDuel = null;
        battleButton.button.ShouldReceiveInput = true;
    }
}
