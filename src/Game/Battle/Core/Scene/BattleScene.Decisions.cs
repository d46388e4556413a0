using System.Collections;

namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>Carries out the current decision.</summary>
    public IEnumerator ProcessDecision() => throw new NotImplementedException();

    /// <summary>The winner, or null while both teams have a living stack.</summary>
    public BattlePlayerBase? CheckWinConditions() => throw new NotImplementedException();

    /// <summary>Everybody looks the way of its side again.</summary>
    public void RealignStacks() => throw new NotImplementedException();

    public IEnumerator Kill(CreatureStack stack) => throw new NotImplementedException();

    /// <summary>Kills every stack of the enemy.</summary>
    public IEnumerator KillAll() => throw new NotImplementedException();
}
