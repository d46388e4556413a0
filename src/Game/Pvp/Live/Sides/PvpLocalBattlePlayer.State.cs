/*
 * Runs the usual state for player input on behalf of the local side, stepping its routine by hand
 * so that a lost connection or an automatic surrender is handled between steps. The same object
 * filters network events. It passes the server's result to the side, which ends the wait in
 * OnBeforeWin, and it answers the checks of devices that are waiting for a command.
 */
using System.Collections;

namespace Hexbanner;

public partial class PvpLocalBattlePlayer
{
    /// <summary>Lets the player decide as in any other battle, and handles the messages for his side.</summary>
    public sealed class State(PvpLocalBattlePlayer side) : BattleStateBase, INetworkEventFilter
    {
        private readonly WaitingForPlayerActionState _state = new();

        private PvpBattleConfiguration config => side.config;

        public override IEnumerator Logic(bool newCreature)
        {
            // The inner state needs the scene before its routine takes the first step.
            _state.scene = scene;
            using var steps = new FlatRoutine(_state.Logic(newCreature));
            while (steps.MoveNext())
            {
                if (config.isDisconnected && config.ShowOfflinePopup() is { } popup)
                    yield return Utilities.WaitForPopup(popup);
                if (config.autoSurrender)
                    _state.ForceCancelBattle();
                yield return steps.Current;
            }
            // An auto defense does not end with the routine: the side leaves first, except in
            // raids or when already disconnected, and then the battle is cancelled.
            if (!_state.isAutoDefense)
                yield break;
            if (!scene.isRaidbossBattle && !config.isDisconnected)
                side.Leave();
            _state.ForceCancelBattle();
        }

        public bool Filter(in NetworkEvent happened, NetworkConnection connection)
        {
            switch (happened.command)
            {
                // Only the server may send results: a message with a sender ("p") comes from another player.
                case "result" when happened.jsonValue.IsNull("p"):
                    side.TakeResult((JObject)happened.jsonValue!);
                    return true;
                case "check":
                    connection.Send(config.MakeCheck("checked", scene), NetworkConnection.NoQueue);
                    return false;
                default:
                    return false;
            }
        }
    }
}
