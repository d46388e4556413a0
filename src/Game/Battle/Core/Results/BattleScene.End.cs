using System.Collections;

namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>The scene to return to when no previous one is known.</summary>
    private const string HomeScene = "main";

    /// <summary>Ends the battle. Further calls are ignored, so that rewards are paid only once.</summary>
    public IEnumerator Win(BattlePlayerBase? winner, BattleWinMode mode)
    {
        if (isOver)
            yield break;
        isOver = true;
        _battleEndTime = (float)Time.unscaled;
        yield return NotifySides(side => side.OnBeforeWin(this, winner, mode));
        var win = winner != null && winner.side == PlayerSide.Player;
        BattleResult.Reset();
        BattleResult.win = win;
        BattleResult.winMode = mode;
        yield return RunScripts(script => script.DoConfigureBattleResult());
        if (!BattleResult.isConfigured)
            ConfigureBattleResultDefault();
        SettleResult();
        PayPlayer();
        ReportResult();
        var save = SaveManager.Save(Player.current, true);
        yield return save;
        yield return RunScripts(script => win ? script.DoWin() : script.DoLose());
        yield return NotifySides(side => side.OnWin(this, winner));
        EndMode(win);
        Player.current.ReportBattleFinish(this);
        // Saves again: the hero's mana, the mode and the daily tasks have changed the player since the save above.
        SaveManager.Save(Player.current, true);
        while (IsHeldByTutorial(BattleTutorialPhase.BattleEnd))
            yield return null;
        HideIndication();
        if (hasHud && winner != null && mode == BattleWinMode.Normal)
            yield return Celebrate(winner);
        if (!hideWinPopup && ShowResult())
            yield break;
        yield return Return();
    }

    /// <summary>Calls the hook of one side after the other. An exception in one doesn't prevent the end of the battle.</summary>
    private IEnumerator NotifySides(Func<BattlePlayerBase, IEnumerator?> hook)
    {
        for (var i = 0; i < players.Count; i++)
        {
            if (players[i] == null)
                Log.Error("Empty player in battle!");
            else if (hook(players[i]) is { } routine)
                yield return StartCoroutine(routine);
        }
    }

    /// <summary>Informs the battle's mode, and the events to which the battle belongs.</summary>
    private void EndMode(bool win)
    {
        if (configuration is not { } mode)
            return;
        if (Player.current.cache.eventMainAvailable
            && mode is not (FriendlyPvpBattleConfiguration or TeamPvpBattleConfiguration))
            TryUpdateMaineventData(win);
        if (isAdditionalContent && mode is CampaignBattleConfiguration own)
            TryUpdateAdditionalContent(own.BattleType, own.NodeType, win);
        else if (isAdditionalContent && mode is HelpCampaignBattleConfiguration helped)
            TryUpdateAdditionalContent(helped.BattleType, helped.NodeType, win);
        Player.current.autobattleFree.Locking = false;
        mode.BattleEnd(this, win);
    }

    /// <summary>False when there is no result popup.</summary>
    private bool ShowResult()
    {
        var template = BattleResult.battleEndPopupPrototype != null ? BattleResult.battleEndPopupPrototype : winPopup;
        if (template == null)
            return false;
        var popup = Popup.Spawn(template);
        popup.isPvpBattle = BattleResult.isPvpBattle;
        popup.isAIBattle = aiBattleActivated;
        popup.noHealing = hideHealing;
        popup.teamFightPoints = teamFightPoints;
        popup.OK = () =>
        {
            Player.current.TryRevertFaction();
            StartCoroutine(Return());
        };
        return true;
    }

    private IEnumerator Return()
    {
        yield return RunScripts(script => script.DoReturnToWorldMap());
        LoadPreviousScene();
    }

    /// <summary>Leaves the arena. Only a simulated battle stays where it is.</summary>
    public void LoadPreviousScene()
    {
        var scene = sceneToReturn.IfEmpty(previousScene.IfEmpty(hasHud ? HomeScene : ""));
        if (scene != "")
            Loader.LoadLevel(scene);
    }

    /// <summary>The acting side surrenders.</summary>
    public void Exit(BattleWinMode mode)
    {
        if (currentPlayer == null)
            return;
        if (currentPlayer == userPlayer)
            StartCoroutine(Win(cpuPlayer, mode));
        else if (currentPlayer == cpuPlayer)
            StartCoroutine(Win(userPlayer, mode));
    }

    /// <summary>The player leaves the rest of the battle to his ally.</summary>
    public IEnumerator EscapeBattle()
    {
        // The ally may have won while the player was still being asked: a surrender would then cost him the reward.
        if (isOver)
            yield break;
        var decision = BattleDecision.Exit;
        if (userPlayer != null && userPlayer.OnBeforeProcessDecision(this, null, ref decision) is { } before)
            yield return before;
        StartCoroutine(Win(cpuPlayer, BattleWinMode.Surrender));
    }
}
