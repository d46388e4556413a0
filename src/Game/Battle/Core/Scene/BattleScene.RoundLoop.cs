using System.Collections;

namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>Runs the battle round by round until a side has won.</summary>
    public IEnumerator Logic()
    {
        yield return BeginBattle();
        while (true)
        {
            yield return BeginRound();
            if (hasEnded || initiativeLine.Count == 0)
                yield break;
            while (IsHeldByTutorial(BattleTutorialPhase.RoundStart))
                yield return null;
            while (NextActor())
            {
                var turn = StartCoroutine(Turn());
                yield return turn;
                if (turn.error is not null)
                    AbandonTurn();
                if (hasEnded)
                    yield break;
            }
            while (IsHeldByTutorial(BattleTutorialPhase.RoundEnd))
                yield return null;
        }
    }

    private bool hasEnded => isOver || _logicEndBattle;

    /// <summary>True while the tutorial is still busy with a phase; it is asked again in the next frame.</summary>
    private bool IsHeldByTutorial(BattleTutorialPhase phase) => tutorial?.ProcessPhase(this, phase) == true;

    private IEnumerator BeginBattle()
    {
        actionNumber = 0;
        totalLoss = 0;
        onlineLoss = 0;
        spellsAppliedEnemy = 0;
        spellsAppliedAlly = 0;
        teamFightPoints = 0;
        yield return new WaitSeconds(0.5f);
        zoomIn = true;
        yield return new WaitSeconds(0.5f);
        var save = SaveManager.Save(Player.current, true);
        yield return save;
        while (IsHeldByTutorial(BattleTutorialPhase.BattleStart))
            yield return null;
        ShowSpellButton();
    }

    private IEnumerator BeginRound()
    {
        currentRound++;
        SendBattleStats();
        if (battleSceneTimer != null)
            battleSceneTimer.currentRound = currentRound;
        if (EndIfWon())
            yield break;
        yield return RunScripts(script => script.DoStartRound());
        foreach (var side in players)
            StartCoroutine(PlayerNewTurn(side));
        foreach (var stack in aliveCreatures.ToArray())
            stack.NewTurn();
        if (EndIfWon())
            yield break;
        MakeInitiativeLine();
        if (initiativeLine.Count > 0)
            yield return RunScripts(script => script.OnBeforeRoundLoop());
    }

    public IEnumerator PlayerNewTurn(BattlePlayerBase player)
    {
        if (player.StartNewTurn() is { } routine)
            yield return routine;
    }

    /// <summary>Ends the battle when a side has won. Returns whether it is over.</summary>
    private bool EndIfWon()
    {
        if (!isOver && CheckWinConditions() is { } winner)
            StartCoroutine(Win(winner, BattleWinMode.Normal));
        return isOver;
    }

    /// <summary>An exception in an action or a decision costs the stack its turn, but doesn't abort the battle.</summary>
    private void AbandonTurn()
    {
        processingPlayerInput = false;
        retaliation = null;
        RestoreSpeed();
        if (initiativeLine.Contains(currentActor!))
            EndTurn();
    }

    /// <summary>Selects the next stack to act. False at the end of the round.</summary>
    private bool NextActor()
    {
        UpdateInitiativeLine();
        if (initiativeLine.Count == 0)
            return false;
        currentActor = initiativeLine[0];
        currentStack = currentActor as CreatureStack ?? ((InstantCreatureActor)currentActor).stack;
        currentPlayer = currentStack.player;
        return true;
    }
}
