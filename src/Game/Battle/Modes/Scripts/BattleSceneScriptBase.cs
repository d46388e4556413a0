using System.Collections;

namespace Hexbanner;

/// <summary>
/// Changes one battle: modes, arenas, bosses and lessons do it through such scripts. They run one after the
/// other; each is waited for before the next one is asked.
/// </summary>
public abstract class BattleSceneScriptBase : Component
{
    /// <summary>Lower ones run first.</summary>
    public virtual int priority => 0;

    // Each starts the script's work for that moment and returns what to wait for, or null.
    public abstract object? DoConfigure();
    public abstract object? DoPreStart();
    public abstract object? DoStart();
    public abstract object? DoLoaded();
    public abstract object? DoShow();
    public abstract object? DoConfigureBattleResult();
    public abstract object? DoWin();
    public abstract object? DoLose();
    public abstract object? DoReturnToWorldMap();
    public abstract object? DoStartRound();

    public virtual IEnumerator? OnBeforeRoundLoop() => null;
    public virtual IEnumerator? OnStartTurn(CreatureStack stack) => null;
    public virtual IEnumerator? OnEndTurn(CreatureStack stack) => null;
    public virtual IEnumerator? OnCreatureMoved(CreatureStack stack) => null;

    public virtual void OnCreatureAfterDeath(
        CreatureStack stack, CreatureStack? killer, ActionBase? killerAction, AnimationSequence? animationSequence)
    { }

    /// <summary>A stack enters the battle, or comes back to life.</summary>
    public virtual void InitializeCreatureStack(CreatureStack stack) { }
}
