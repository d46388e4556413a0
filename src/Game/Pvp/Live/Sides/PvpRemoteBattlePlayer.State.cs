using System.Collections;

namespace Hexbanner;

public sealed partial class PvpRemoteBattlePlayer
{
    /// <summary>Executes the decisions of another device. When its player has left, the AI decides, the same on all devices.</summary>
    public sealed class State(PvpRemoteBattlePlayer side, NetworkConnection connection, AILogicState _fallbackState)
        : BattleStateBase, INetworkEventFilter
    {
        /// <summary>A decision, or an immediate command that precedes it.</summary>
        private readonly record struct Command(BattleDecision decision, BattleImmediateCommand? command);

        private readonly Queue<Command> _commands = new();
        private LoadingPopup? _waitingPopup;

        /// <summary>The UI already shows that the player is offline.</summary>
        private bool _offline;

        /// <summary>The player has left, or his device is out of sync.</summary>
        private bool _isGone;

        /// <summary>The AI has taken over the current stack.</summary>
        private bool _isLedByAI;

        private bool _showsBars;

        private PvpBattleConfiguration config => side.config;

        private bool isAwaited => !_isGone && !config.isDisconnected
            && (config.teamBattle || config.offlineModes == PvpBattleOfflineMode.None);

        public bool Filter(in NetworkEvent happened, NetworkConnection connection)
        {
            if (happened.command is not { } command || happened.jsonValue!.Int("p", -1) != side.index)
                return false;
            var message = (JObject)happened.jsonValue!;
            switch (command)
            {
                case "ad":
                    TakeDecision(message);
                    return true;
                case "ac":
                    if (!_isGone && BattleImmediateCommand.ReadJson(message) is { } order)
                        _commands.Enqueue(new(BattleDecision.None, order));
                    return true;
                case "disconnected":
                    Leave(PvpBattleOfflineMode.RemoteDisconnect);
                    return true;
                case "m":
                    side.ShowChatMessage(message);
                    return true;
                case "ha":
                    side.ShowHelpArrow(message);
                    return true;
                default:
                    return false;
            }
        }

        /// <summary>
        /// Queues a decision. After an invalid one the AI leads the side for good: if later decisions still counted, the battle would
        /// depend on when they arrive, which differs between the devices.
        /// </summary>
        private void TakeDecision(JObject message)
        {
            if (_isGone)
                return;
            var decision = Read(message);
            if (decision.type == BattleDecisionType.Exit)
                Leave(PvpBattleOfflineMode.RemoteSurrender);
            else if (decision.type == BattleDecisionType.None)
                Leave(PvpBattleOfflineMode.RemoteDisconnect);
            else
                _commands.Enqueue(new(decision, null));
        }

        /// <summary>Parses a decision. Invalid ones become None: the devices are out of sync then.</summary>
        private static BattleDecision Read(JObject message)
        {
            try
            {
                return BattleDecision.ReadJson(message);
            }
            catch (Exception error) when (error is InvalidCastException or OverflowException)
            {
                return BattleDecision.None;
            }
        }

        private void Leave(PvpBattleOfflineMode how)
        {
            if (_isGone)
                return;
            _isGone = true;
            config.NoteDisconnectedPlayer(side.index);
            config.ReportDisconnect(how, isExpected: config._players[side.index].isBot);
        }

        public override IEnumerator Logic(bool newCreature)
        {
            _isLedByAI &= !newCreature;
            var clock = scene.battleSceneTimer;
            Show(true);
            if (clock != null)
                clock.Tick();
            var decided = false;
            while (!decided)
            {
                yield return WaitForCommand(clock);
                if (!_commands.TryDequeue(out var next))
                    break;
                if (next.command is { } order)
                    yield return order;
                else if (IsPossible(next.decision))
                {
                    scene.SetDecision(next.decision);
                    decided = true;
                }
                else
                {
                    _commands.Clear();
                    Leave(PvpBattleOfflineMode.RemoteDisconnect);
                }
            }
            if (clock != null)
                clock.StopTick();
            Show(false);
            if (!decided)
                yield return PlayAlone();
        }

        /// <summary>Checks a decision, because another device can send anything.</summary>
        private bool IsPossible(in BattleDecision decision)
        {
            if (decision.IsPossible(scene))
                return true;
            Log.Warning($"\"{decision}\" of {side.player!.faction} can't be: the other device plays another battle.");
            return false;
        }

        private IEnumerator WaitForCommand(BattleSceneTimer? clock)
        {
            var untilCheck = 0f;
            while (_commands.Count == 0 && isAwaited)
            {
                ShowBars(scene.ui is { eyeButton.isSelected: true });
                if (untilCheck > 0)
                {
                    untilCheck -= Time.unscaledDelta;
                    if (untilCheck <= 0)
                    {
                        untilCheck = config.secondaryCheckTimeout;
                        AskForOtherDevice();
                    }
                }
                else if (clock is not { isShown: true, timeLeft: > 0 })
                    untilCheck = config.primaryCheckTimeout;
                yield return null;
            }
            if (_waitingPopup != null)
                _waitingPopup.Close();
        }

        /// <summary>Tells the server that this device waits, and after which commands, so that it can detect a deadlock.</summary>
        private void AskForOtherDevice()
        {
            var question = config.MakeCheck("check", scene);
            if (config.reportStateOnCheck)
                (question["sent"], question["taken"]) = (connection.sentCommands, connection.takenCommands);
            connection.Send(question, NetworkConnection.NoQueue);
            if (_waitingPopup == null && connection.networkStable)
                Player.current.hostBehaviour.StartCoroutine(CountDown());
        }

        /// <summary>Shows the seconds that are left to the other player for his return.</summary>
        private IEnumerator CountDown()
        {
            var popup = _waitingPopup = LoadingPopup.Create("", 0.5f, 1);
            for (var left = Player.current.cache.vars.waitPlayerIssueTimeout; left > 0 && popup != null; left -= Time.unscaledDelta)
            {
                popup.message = NetworkConnection.DescribeWait(left);
                yield return null;
            }
            if (popup != null)
                popup.Close();
        }

        /// <summary>Plays the turn without the other player.</summary>
        private IEnumerator PlayAlone()
        {
            if (!_offline && scene.ui is { } ui)
                ui.duelOnlineStatus.Play("lamp");
            _offline = true;
            while (config.ShowOfflinePopup() is { } popup)
                yield return Utilities.WaitForPopup(popup);
            if (config.autoSurrender)
            {
                scene.SetDecision(BattleDecision.EndTurn);
                yield break;
            }
            var takesOver = !_isLedByAI;
            _isLedByAI = true;
            _fallbackState.scene = scene;
            yield return _fallbackState.Logic(takesOver);
        }

        /// <summary>Shows or hides the health bars. The player can switch them at any time.</summary>
        private void ShowBars(bool show)
        {
            if (show == _showsBars)
                return;
            _showsBars = show;
            if (show)
                scene.ShowBars();
            else
                scene.HideBars();
        }

        /// <summary>Updates the UI at the beginning and the end of the other player's turn.</summary>
        private void Show(bool isWaiting)
        {
            if (scene.ui is not { } ui)
                return;
            if (isWaiting)
            {
                scene.actingStack.tile.accent = FieldTileAccent.Selected2;
                scene.RealignStacks();
                scene.ShowIndication();
            }
            else
            {
                // The player's own turn may come next, and needs its buttons.
                if (ui.isHelpRunning && Player.current.cache.vars.disableForceHelpState)
                    ui.StopHelpLogic();
                ShowBars(false);
                scene.ShowActingIndication();
            }
            ui.exitButton.IsEnabled = !isWaiting || scene.isRaidbossBattle;
        }
    }
}
