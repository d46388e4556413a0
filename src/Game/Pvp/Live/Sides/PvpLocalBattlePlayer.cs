/*
 * Connects the local player's turn to the network. Setup must come first, since it stores the
 * connection and creates the state that both supplies decisions and filters messages; Initialize
 * then subscribes to the player's chat and arrow events. During the battle,
 * OnBeforeProcessDecision and OnBeforeProcessCommand send what the player does before it takes
 * effect. At the end, OnBeforeWin reports the outcome and waits until TakeResult has stored the
 * server's answer, and OnWin ends the subscriptions.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The local player's side. His decisions are sent to the other devices before they are executed here.</summary>
public partial class PvpLocalBattlePlayer : PvpBattlePlayerBase
{
    /// <summary>
    /// Close code given to the connection together with the reason below when the player
    /// surrenders.
    /// </summary>
    private const ushort SurrenderClosure = 4001;
    private const string Surrender = "Surrender";
    /// <summary>Seconds to wait for the server's "result" message.</summary>
    private const float ResultTimeout = 15;
    private const float SecondsBetweenReports = 3;

    private NetworkConnection _connection;
    private SpellsButton? _specialButton;
    private State _state;
    private BattleStateBase _aiState;

    /// <summary>The server's "result" message has arrived.</summary>
    private bool _hasResult;

    /// <summary>The cooldown of the next duel was reduced to the usual one, because this battle has lasted long enough.</summary>
    private bool _cooldownRestored;

    /// <summary>
    /// The returned filter is the same object that GetDecisionState hands out, so the caller has to
    /// feed it the network events of this battle.
    /// </summary>
    public INetworkEventFilter Setup(
        PvpBattleConfiguration config, int index, DuelsEnemy player, NetworkConnection connection, BattleStateBase aiState)
    {
        Setup(index, config, player);
        _connection = connection;
        _aiState = aiState;
        return _state = new State(this);
    }

    /// <summary>
    /// When the AI is required, the shared AI state decides. The remote sides choose in the same
    /// way, so each device works out such a turn by itself.
    /// </summary>
    public override BattleStateBase GetDecisionState(BattleScene scene, CreatureStack stack, bool requireAi) =>
        requireAi ? _aiState : _state;

    public override void Initialize(SpellsButton? specialButton)
    {
        base.Initialize(specialButton);
        _specialButton = specialButton;
        Player.current.onCustomMessageSend.AddListener(SendChatCustom);
        Player.current.onHelpArrowSend.AddListener(SendHelpArrow);
    }

    protected override void WhenDestroyed() => StopListening();

    /// <summary>
    /// Called at the end of the battle and on destruction. The events belong to the current player
    /// and not to this side, so a listener left behind would keep sending for a finished battle.
    /// </summary>
    private void StopListening()
    {
        Player.current.onCustomMessageSend.RemoveListener(SendChatCustom);
        Player.current.onHelpArrowSend.RemoveListener(SendHelpArrow);
    }

    /// <summary>
    /// Decisions of the AI state are not sent, because the other devices compute them too. None and
    /// Nop stay here as well: a receiver takes a None for a sign that this device is out of sync,
    /// and gives the side to its AI for good.
    /// </summary>
    public override IEnumerator? OnBeforeProcessDecision(BattleScene scene, BattleStateBase? source, ref BattleDecision decision)
    {
        // The others don't know this decision, so it must not be executed here.
        if (decision.type == BattleDecisionType.Kill)
            decision = BattleDecision.None;
        else if (source != _aiState && decision.type is not (BattleDecisionType.None or BattleDecisionType.Nop))
            Send(scene, decision);
        return null;
    }

    public override IEnumerator? OnBeforeProcessCommand(BattleScene scene, BattleStateBase? source, BattleImmediateCommand command)
    {
        if (source == _aiState || config.isDisconnected)
            return null;
        var message = new JObject { ["c"] = "ac" };
        command.WriteJson(message);
        // Uses the same queue as the decisions, because the receiver executes commands and
        // decisions in the order of their arrival.
        _connection.Send(message, NetworkConnection.MainQueue);
        return null;
    }

    private void Send(BattleScene scene, BattleDecision decision)
    {
        if (config.isDisconnected)
            return;
        // An exit is not sent as a decision. The stats go out first, and then the closing of the
        // connection ends the player's part.
        if (decision.type == BattleDecisionType.Exit)
        {
            scene.SendBattleStats();
            Leave();
            return;
        }
        var message = new JObject { ["c"] = "ad" };
        decision.WriteJson(message);
        _connection.Send(message, NetworkConnection.MainQueue);
    }

    /// <summary>Surrenders. The AI takes over for the other players.</summary>
    private void Leave()
    {
        config.ReportDisconnect(PvpBattleOfflineMode.LocalSurrender);
        _connection.Disconnect(SurrenderClosure, Surrender);
    }

    public override IEnumerator? StartNewTurn()
    {
        _helpArrowCounter = 0;
        if (config.resetLateCooldown && !_cooldownRestored && BattleScene.current.currentRound >= config.escapeRound)
        {
            // Set even if the cooldown is not changed below, so this runs once per battle.
            // OnEscapePrompt reads the flag too and stops warning about the cooldown.
            _cooldownRestored = true;
            // One that is shorter than usual would get longer.
            if (config.cooldown > ChestDuels.DuelCooldown)
                Player.current.chestDuels.RestoreCooldownDuel(config.cooldown, null);
        }
        return base.StartNewTurn();
    }

    /// <summary>
    /// Warns of the cooldown when the player wants to leave early. From the escape round on, after
    /// the cooldown was restored, or when none is configured, the usual prompt appears instead.
    /// </summary>
    public override PopupBase? OnEscapePrompt(WaitingForPlayerActionState state, ref bool useDefaultLogic)
    {
        if (_cooldownRestored || BattleScene.current.currentRound >= config.escapeRound || config.cooldown is not { } cooldown)
            return base.OnEscapePrompt(state, ref useDefaultLogic);
        useDefaultLogic = false;
        // The time shown is the special cooldown for early surrender if there is one, otherwise
        // the cooldown of this duel.
        var rest = Utilities.MakeTimeOneComponent((long)(config.surrenderEarlyCooldown ?? cooldown));
        var question = PromptPopup.Create(
            20, Localization.GetMessageFormat("PvpLocalBattlePlayer.LeaveBattle", config.escapeRound, rest)).AsWarning();
        // Any answer other than Yes counts as staying in the battle.
        question.onResult = answer => state.OnEscapeResult(answer.result == PromptPopupResult.Yes);
        return question;
    }

    public override IEnumerator? ProcessSpecialButton(WaitingForPlayerActionState state)
    {
        // The input state is told to wait for the popup, so no routine has to be returned. This
        // needs the button that Initialize received.
        state.Wait(SpellsCastNewPopup.Spawn(_specialButton!.spellsPopupPrototype, this, state));
        return null;
    }

    public override void RefreshSpecialButton()
    {
        if (_specialButton != null)
            _specialButton.value = runes;
    }

    /// <summary>
    /// The base changes the runes first, and its result is what gets animated on the button.
    /// </summary>
    public override int AddRunes(int amount, bool buy, AnimationSequence? animationSequence) =>
        BattlePlayer.AnimateAddRunes(base.AddRunes(amount, buy, animationSequence), this, _specialButton, animationSequence);

    /// <summary>
    /// Holds the battle's end back until the server has answered, for at most 15 seconds. Without a
    /// winner or a connection there is nothing to report, and the battle ends at once.
    /// </summary>
    public override IEnumerator? OnBeforeWin(BattleScene scene, BattlePlayerBase? winner, BattleWinMode mode)
    {
        if (winner == null || config.isDisconnected)
            yield break;
        var (plus, minus) = GetGoldForReport(scene, winner, mode);
        var report = new JObject
        {
            ["c"] = "end",
            ["win"] = winner.side == PlayerSide.Player,
            ["loss"] = DuelBattleScriptBase.enemyLossFactor,
            ["goldPlus"] = plus,
            ["goldMinus"] = minus,
            ["bless"] = Player.current.blessing.hasBlessing ? 1 : 0,
            ["kills"] = config.script?.kills ?? 0,
        };
        // Repeated, because the connection can be lost at this moment.
        var untilNext = 0f;
        // With 3 seconds between reports they go out at about 0, 3, 6, 9 and 12 seconds, five at
        // most. Unscaled time keeps the wait the same at any game speed.
        for (var wait = 0f; wait < ResultTimeout && !_hasResult && !config.isDisconnected; wait += Time.unscaledDelta)
        {
            // The countdown starts at 0, so the first frame already sends a report.
            if ((untilNext -= Time.unscaledDelta) <= 0)
            {
                _connection.Send(report, NetworkConnection.MainQueue);
                untilNext = SecondsBetweenReports;
            }
            yield return null;
        }
    }

    /// <summary>Gold gained and lost. Only raids report it.</summary>
    private (int Plus, int Minus) GetGoldForReport(BattleScene scene, BattlePlayerBase winner, BattleWinMode mode)
    {
        if (!scene.isRaidbossBattle)
            return (-1, -1);
        var win = winner.side == PlayerSide.Player;
        BattleConfiguration.CalculateBattleGold(scene, config.GetReportedGoldFactor(mode), win, out var plus, out var minus);
        // The victory gold is added only to a win: with 100 calculated and 50 for victory, 150 is
        // reported, but 100 after a defeat.
        return (plus + (win ? config.goldOfVictory : 0), minus);
    }

    private void TakeResult(JObject message)
    {
        // Set before the script is checked, so that OnBeforeWin stops waiting even in a battle
        // without a script.
        _hasResult = true;
        if (config.script is not { } script)
            return;
        script.rankDelta = message.Int("delta");
        script.prestigeDelta = message.Int("prestigeDelta");
        script.huntPointsDelta = message.Int("huntPointsDelta");
        // The current value serves as the default, so a factor missing from the message stays as
        // it is.
        script.goldFactor = message.Float("goldFactor", script.goldFactor);
        script.xpFactor = message.Float("xpFactor", script.xpFactor);
        script.useWinCountFactor = message.Bool("useWinCountFactor", script.useWinCountFactor);
        if (message.Object("status") is { } status)
            Player.current.UpdateRemoteStatus(status, true);
    }

    public override IEnumerator? OnWin(BattleScene scene, BattlePlayerBase? winner)
    {
        BattlePlayer.TransferRunesToPlayer();
        // From here on, written messages and help arrows no longer reach this side.
        StopListening();
        return null;
    }
}
