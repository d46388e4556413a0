using System.Collections;

namespace Hexbanner;

/// <summary>
/// Base of the components that change the rules or the course of one battle: modes, arenas, bosses and tutorials. The battle
/// calls each hook on all scripts in the order of their priority, and waits for each to finish.
/// </summary>
public abstract class BattleSceneScriptBase : Component
{
    /// <summary>Scripts with lower values run first.</summary>
    public virtual int priority => 0;

    // The hooks. Each returns a coroutine to wait for, or null.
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

    /// <summary>Called when a stack enters the battle or is resurrected.</summary>
    public virtual void InitializeCreatureStack(CreatureStack stack) { }
}
