/*
 * Lets a side react to battle events by overriding methods whose defaults do nothing, so the
 * neutral base side needs no code of its own. A null coroutine means that there is nothing to wait
 * for. Only GetDecisionState and LocalSave have real default behaviour.
 */
using System.Collections;

namespace Hexbanner;

// Callbacks of a side. The caller runs the returned coroutine to its end before it continues.
public partial class BattlePlayerBase
{
    public virtual bool hasSpecialButton => false;
    public virtual bool isSpecialButtonAvailable => false;
    public virtual bool isAiBattleSupported => false;

    /// <summary>
    /// Overrides that own spells must call BindSpells here, since this default doesn't.
    /// </summary>
    public virtual void Initialize(SpellsButton? specialButton) { }
    public virtual IEnumerator? ProcessSpecialButton(WaitingForPlayerActionState state) => null;
    public virtual void RefreshSpecialButton() { }

    /// <summary>The state that decides for a stack of this side.</summary>
    public virtual BattleStateBase GetDecisionState(BattleScene scene, CreatureStack stack, bool requireAi) =>
        side != PlayerSide.Player || requireAi || (scene.isAiDeciding && isAiBattleSupported)
            ? AILogicState.instance
            : WaitingForPlayerActionState.instance;

    /// <summary>Called at the beginning of a round.</summary>
    public virtual IEnumerator? StartNewTurn() => null;

    public virtual IEnumerator? OnPlayerChange(BattlePlayerBase? prevPlayer) => null;

    /// <summary>
    /// An override can replace the decision through the ref parameter. C# forbids ref parameters in
    /// iterators, so such an override has to change it directly and return a separate coroutine.
    /// </summary>
    public virtual IEnumerator? OnBeforeProcessDecision(
        BattleScene scene, BattleStateBase? source, ref BattleDecision decision) => null;

    public virtual IEnumerator? OnBeforeProcessCommand(
        BattleScene scene, BattleStateBase? source, BattleImmediateCommand command) => null;

    public virtual IEnumerator? OnBeforeWin(BattleScene scene, BattlePlayerBase? winner, BattleWinMode mode) => null;
    public virtual IEnumerator? OnWin(BattleScene scene, BattlePlayerBase? winner) => null;

    public virtual PopupBase? OnEscapePrompt(WaitingForPlayerActionState state, ref bool useDefaultLogic) => null;

    /// <summary>
    /// Saves the local player whichever side it is called on, so callers check the role first where
    /// that matters.
    /// </summary>
    public virtual void LocalSave() => SaveManager.Save(Player.current, true);

    /// <summary>
    /// Returns no coroutine, so the caller can't wait for it. The attacker may be null, just as the
    /// dealer in the counterpart below.
    /// </summary>
    public virtual void OnCreatureDamageTaken(
        CreatureStack target, ActionBase? action, CreatureStack? attacker, bool critical,
        AnimationSequence? animationSequence)
    { }

    public virtual void OnCreatureDamageDealt(
        CreatureStack? dealer, ActionBase? action, CreatureStack receiver, bool critical,
        AnimationSequence? animationSequence)
    { }
}
