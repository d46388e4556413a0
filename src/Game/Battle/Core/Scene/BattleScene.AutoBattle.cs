using System.Collections;

namespace Hexbanner;

public sealed partial class BattleScene
{
    public bool aiBattleAllowed;
    public bool aiBattleActivated;

    /// <summary>The round in which the player first left the battle to the computer.</summary>
    public int? aiBattleActivatedRound;

    public void SetAiBattle(bool active) => throw new NotImplementedException();

    public IEnumerator ResolveAutobattle() => throw new NotImplementedException();
}
