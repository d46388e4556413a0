using System.Collections;

namespace Hexbanner;

/// <summary>
/// Makes the decisions for a stack. The coroutine may yield <see cref="BattleImmediateCommand"/>s, which are executed while it
/// waits, and sets the scene's decision before it ends.
/// </summary>
public abstract class BattleStateBase
{
    public BattleScene scene;

    /// <param name="newCreature">True for the first decision of a stack or of this state.</param>
    public abstract IEnumerator Logic(bool newCreature);
}
