/*
 * Keeps two amounts of time, playerTimer and enemyTimer, in battleSceneTimer and marks whose turn
 * it is. StartClock runs once per turn, from Act, and grants time. ShowSideOnClock runs before
 * each decision, because an effect may have moved the stack to another side. Both set the side
 * through SetSideOnClock, and leave early when the battle has no timer.
 */
namespace Hexbanner;

// Shows the clock of live battles. It has no influence on the battle.
public sealed partial class BattleScene
{
    /// <summary>
    /// The side last shown as acting; it changes only when the display has switched.
    /// </summary>
    private BattlePlayerBase? prevPlayer;
    private bool isFirstTurnOfPlayer = true;
    private bool isFirstTurnOfEnemy = true;

    /// <summary>Adds time for the side whose turn begins.</summary>
    private void StartClock()
    {
        if (isRaidbossBattle && actingSide.side == PlayerSide.Enemy)
            HideClock();
        if (battleSceneTimer == null)
            return;
        SetSideOnClock();
        // In a raid boss battle the second timer serves the ally, since the enemy's turn hides the
        // clock. A neutral side matches neither branch and gets no time.
        if (battleSceneTimer.isPlayer)
            battleSceneTimer.playerTimer = GrantTime(battleSceneTimer.playerTimer, ref isFirstTurnOfPlayer);
        else if (battleSceneTimer.side == (isRaidbossBattle ? PlayerSide.Ally : PlayerSide.Enemy))
            battleSceneTimer.enemyTimer = GrantTime(battleSceneTimer.enemyTimer, ref isFirstTurnOfEnemy);
    }

    private void HideClock()
    {
        if (playerParticleAnim != null)
            playerParticleAnim.Stop();
        if (battleSceneTimer != null)
            battleSceneTimer.transform.localScale = battleSceneTimer.transform.localScale with { X = 0, Y = 0 };
    }

    private float GrantTime(float left, ref bool isFirst)
    {
        // With an Initial of 30, the first turn gets 31 whatever was left; later turns derive
        // their time from the rest.
        var granted = isFirst ? battleSceneTimer!.turnTime.Initial + 1 : battleSceneTimer!.Increment(left);
        isFirst = false;
        return granted;
    }

    private void SetSideOnClock()
    {
        var side = actingSide.side;
        battleSceneTimer!.isPlayer =
            side == PlayerSide.Player || (side == PlayerSide.Ally && duelEnemyPlayer != null);
        battleSceneTimer.side = side;
    }

    private void ShowSideOnClock()
    {
        if (battleSceneTimer == null)
            return;
        SetSideOnClock();
        var (ours, theirs) = (battleSceneTimer.playerTurn, battleSceneTimer.enemyTurn);
        // Returning here leaves prevPlayer as it is, so the switch is tried again before the next
        // decision.
        if (currentPlayer == prevPlayer || ours.opacityController is not { opacity: 1 })
            return;
        var isOurs = actingSide.side == PlayerSide.Player;
        (ours.opacity, theirs.opacity) = isOurs ? (1, 0) : (0, 1);
        prevPlayer = currentPlayer;
        if (actingSide.OnPlayerChange(actingSide) is { } routine)
            StartCoroutine(routine);
    }
}
