using System.Collections;

namespace Hexbanner;

/// <summary>
/// Decides for a stack. The routine may yield <see cref="BattleImmediateCommand"/>s, which are carried out
/// while it waits, and ends with the scene's decision set.
/// </summary>
public abstract class BattleStateBase
{
    public BattleScene scene;

    /// <param name="newCreature">A stack, or this state, begins to decide.</param>
    public abstract IEnumerator Logic(bool newCreature);
}
