using System.Collections;

namespace Hexbanner;

public sealed partial class BattleScene
{
    /// <summary>Carries out a command of the acting side. Returns what has to be waited for, or null.</summary>
    public IEnumerator? ProcessCommand(BattleImmediateCommand command) => throw new NotImplementedException();
}
