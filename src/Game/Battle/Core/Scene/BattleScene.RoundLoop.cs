using System.Collections;

namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>The battle, round by round, until a side has won.</summary>
    public IEnumerator Logic() => throw new NotImplementedException();

    /// <summary>Runs a decision state as a routine of the scene.</summary>
    public Routine ProcessState(BattleStateBase state) => throw new NotImplementedException();

    /// <summary>The routine of a decision state, which hears that a new turn began only once.</summary>
    public IEnumerator ProcessState(BattleStateBase state, ref bool newTurn) => throw new NotImplementedException();

    public IEnumerator PlayerNewTurn(BattlePlayerBase player) => throw new NotImplementedException();
}
