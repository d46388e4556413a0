/*
 * Turns the battle's Do hooks into On hooks that a script can write as iterators. Each Do method
 * passes the routine of its On method to Run, which starts it on this component and returns the
 * handle that the battle waits for.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>A battle script whose hooks are coroutines.</summary>
public abstract class BattleSceneScript : BattleSceneScriptBase
{
    /// <summary>
    /// The Do methods are sealed, so subclasses override the On methods and can't bypass Run.
    /// </summary>
    public sealed override object? DoConfigure() => Run(OnConfigure());
    public sealed override object? DoPreStart() => Run(OnPreStart());
    public sealed override object? DoStart() => Run(OnStart());
    public sealed override object? DoLoaded() => Run(OnLoaded());
    public sealed override object? DoShow() => Run(OnShow());
    public sealed override object? DoConfigureBattleResult() => Run(OnConfigureBattleResult());
    public sealed override object? DoWin() => Run(OnWin());
    public sealed override object? DoLose() => Run(OnLose());
    public sealed override object? DoReturnToWorldMap() => Run(OnReturnToWorldMap());
    public sealed override object? DoStartRound() => Run(OnStartRound());

    /// <summary>
    /// Null passes through, so a hook without a routine starts no coroutine and gives the battle
    /// nothing to wait for.
    /// </summary>
    private object? Run(IEnumerator? routine) => routine is null ? null : StartCoroutine(routine);

    /// <summary>
    /// An override may also do its work at once and return null, as ActivateRandomObstacles does.
    /// </summary>
    protected virtual IEnumerator? OnConfigure() => null;
    protected virtual IEnumerator? OnPreStart() => null;
    protected virtual IEnumerator? OnStart() => null;
    protected virtual IEnumerator? OnLoaded() => null;
    protected virtual IEnumerator? OnShow() => null;
    protected virtual IEnumerator? OnConfigureBattleResult() => null;
    protected virtual IEnumerator? OnWin() => null;
    protected virtual IEnumerator? OnLose() => null;
    protected virtual IEnumerator? OnReturnToWorldMap() => null;
    protected virtual IEnumerator? OnStartRound() => null;
}
