namespace Hexbanner;

public sealed partial class BattleScene
{
    private bool offersEscape;

    /// <summary>
    /// The winner, or null while both teams have a living stack. A stack counts for its original side, whoever controls it.
    /// </summary>
    public BattlePlayerBase? CheckWinConditions()
    {
        var (friends, enemies, own) = (false, false, false);
        for (var i = 0; i < totalCreatures.Count; i++)
        {
            var stack = totalCreatures[i];
            if (stack == null || stack.isDead || stack.startPlayer == null)
                continue;
            own |= stack.startPlayer == userPlayer;
            friends |= stack.startPlayer == userPlayer || stack.startPlayer == duelPlayer;
            enemies |= stack.startPlayer == cpuPlayer || stack.startPlayer == duelEnemyPlayer;
        }
        if (isRaidbossBattle && !own && !offersEscape)
            OfferEscape();
        if (!friends)
            return cpuPlayer;
        return enemies ? null : userPlayer;
    }

    /// <summary>A player who has lost all own stacks needn't watch his ally to the end.</summary>
    private void OfferEscape()
    {
        offersEscape = true;
        if (hasHud && hud.exitButton != null)
            hud.exitButton.Tap = AskForEscape;
    }

    private void AskForEscape(QvButtonBase button)
    {
        // If the player's stacks were resurrected and have a turn, WaitingForPlayerActionState asks him instead.
        if (isOver || (processingPlayerInput && currentPlayer == userPlayer))
            return;
        PromptPopup.Create(PromptDepth, Localization.GetMessage("Popups.EscapeBattlePrompt")).AsWarning().onResult = answer =>
        {
            if (answer.result == PromptPopupResult.Yes)
                StartCoroutine(EscapeBattle());
        };
    }
}
