/*
 * Turns presses on the HUD into a final decision or a new choice. ProcessUI polls the buttons in a
 * fixed order and returns true once Decide has written _decision or Choose has written
 * _targetDecision. Popups and the spell book answer later through OnPlayerSpellSelect and
 * OnEscapeResult, outside that poll, so these set _finish themselves. SetButtons works the other
 * way and shows the choice on the buttons.
 */
using System.Collections;

namespace Hexbanner;

// The buttons of the HUD during a decision.
public sealed partial class WaitingForPlayerActionState
{
    private const float PopupDepth = 20;

    /// <summary>
    /// Set by a tap on the rage button as a request for the spell book; the tap itself makes no
    /// choice.
    /// </summary>
    private bool _openPlayerSpecial;

    /// <summary>
    /// Null in a battle without a HUD, so the methods here check it before use.
    /// </summary>
    private BattleSceneUI? ui => scene.ui;

    private BattleHintPanel? hintPanel => ui != null ? ui.hintPanel : null;

    /// <summary>A tutorial may require a certain choice.</summary>
    private bool canDropChoice => _currentDecision.type != BattleDecisionType.DefaultAction && !scene.isTeaching;

    /// <summary>The next choice is a spell.</summary>
    public bool IsRageSelected => _targetDecision.type == BattleDecisionType.SpellAction;

    /// <summary>Shows the current choice on the buttons. Returns what has to be waited for, or null.</summary>
    private object? SetButtons()
    {
        if (ui == null)
            return null;
        if (ui.rageButton != null)
        {
            // Goes by the next choice, _targetDecision, while the special buttons below compare
            // with _currentDecision.
            if (IsRageSelected)
                ui.rageButton.Select();
            else
                ui.rageButton.Unselect();
        }
        object? wait = null;
        foreach (var button in ui.specialButton)
        {
            // The type is compared too, so an action chosen as the default action doesn't light up
            // a special button.
            button.isSelected = _currentDecision.type == BattleDecisionType.SpecialAction
                && button.action == _currentDecision.action;
            // Passed by reference through all buttons, so the caller gets a single object to wait
            // for, or null if no button sets one.
            button.Refresh(ref wait);
        }
        return wait;
    }

    /// <summary>True when a button has made a decision or changed the choice.</summary>
    private bool ProcessUI()
    {
        // Checked before the HUD, so a forced end also works without one. The flag is cleared so
        // that it counts only once.
        if (_forceCancelBattle)
        {
            _forceCancelBattle = false;
            return Decide(BattleDecision.Lose);
        }
        if (ui == null)
            return scene.aiBattleActivated && Decide(BattleDecision.Nop);
        // The back key first cancels the current choice; only without one does it open the exit dialog.
        if (ui.exitButton.TouchLayer.Canceled && (ui.isHelpRunning || canDropChoice))
            return CancelSelection(ui);
        // Returns false because the dialog only asks; a Yes arrives later in OnEscapeResult.
        if (ui.TakeExitRequest() || IsTapped(ui.exitButton))
        {
            OnEscapeTap();
            return false;
        }
        ApplyEyeMode();
        // The main loop then lets the AI decide.
        return scene.aiBattleActivated ? Decide(BattleDecision.Nop) : ProcessLowerRow(ui);
    }

    private bool ProcessLowerRow(BattleSceneUI hud)
    {
        // The first special button with an event settles the poll, even if its action turns out to
        // be unavailable; the other buttons are then not looked at.
        foreach (var button in hud.specialButton)
        {
            if (button.fireSelect)
                return OnSpecialSelectTap(button);
            if (button.fireUnselect)
                return Choose(defaultChoice);
        }
        // TakeClick is called only after a tap, because of the order of the operands.
        if (IsTapped(hud.waitButton) && hud.TakeClick(hud.waitButton))
            return Decide(BattleDecision.Wait);
        if (IsTapped(hud.defenseButton))
            return Decide(BattleDecision.Defend);
        return IsTapped(hud.rageButton) && OnRageTap();
    }

    private static bool IsTapped(QvButtonBase? button) => button != null && button.fireAction;

    private bool CancelSelection(BattleSceneUI hud)
    {
        // Without a running help the choice falls back to the default. With one, only the help
        // closes and the choice stays.
        if (!hud.isHelpRunning)
            return Choose(defaultChoice);
        hud.StopHelpLogic();
        return false;
    }

    /// <summary>
    /// The result is always true, so that callers can pass it straight on as "a decision was made".
    /// </summary>
    private bool Decide(BattleDecision decision)
    {
        _decision = decision;
        return true;
    }

    private bool Choose(BattlePlayerDecision choice)
    {
        _targetDecision = choice;
        return true;
    }

    private bool OnSpecialSelectTap(ActionButton button)
    {
        var action = button.action;
        if (action == null)
            return false;
        // An unavailable action is never chosen: the current choice stays, and a popup gives the
        // reason if the action has one.
        if (action.IsAvailable())
            return Choose(new BattlePlayerDecision(BattleDecisionType.SpecialAction, action));
        if (action.HasAvailabilityDescription())
            Wait(AlertPopup.Create(PopupDepth, action.GetAvailabilityDescription() ?? ""));
        return false;
    }

    private bool OnRageTap()
    {
        // The button is a toggle: a tap while a spell is selected drops the spell instead of
        // opening the book.
        if (IsRageSelected)
            return Choose(defaultChoice);
        _openPlayerSpecial = true;
        return false;
    }

    /// <summary>
    /// The button is asked first, and the side only if the button returns null. Needs a HUD with a
    /// rage button.
    /// </summary>
    private IEnumerator? OpenSpellBook() =>
        ui!.rageButton!.ProcessSpecialButton(this) ?? scene.actingSide.ProcessSpecialButton(this);

    /// <summary>Called when the player has chosen a spell in the book, or closed it without one.</summary>
    public void OnPlayerSpellSelect(Spell? spell)
    {
        // Set even when the book was closed without a spell, so that the pass ends in both cases.
        _finish = true;
        if (spell == null)
            return;
        spell.UpdateState();
        // A spell that needs a target becomes the next choice. Any other is decided at once with a
        // null target, which BattleDecision.Verify accepts only for such spells.
        if (spell.RequiresTargeting())
            Choose(new BattlePlayerDecision(BattleDecisionType.SpellAction, spell));
        else
            Decide(BattleDecision.SpellAction(spell.className, null));
    }

    private void OnEscapeTap()
    {
        var useDefaultLogic = true;
        // The side can replace the dialog by clearing useDefaultLogic; if it then returns no
        // popup, nothing is shown.
        var popup = scene.actingSide.OnEscapePrompt(this, ref useDefaultLogic);
        if (useDefaultLogic)
            OnEscapeDefault();
        else if (popup != null)
            Wait(popup);
    }

    private void OnEscapeDefault()
    {
        var question = PromptPopup.Create(
            PopupDepth, scene.WithDefeatNote(Localization.GetMessage("Popups.EscapeBattlePrompt"))).AsWarning();
        // Any answer but Yes counts as a refusal, and OnEscapeResult then changes nothing.
        question.onResult = answer => OnEscapeResult(answer.result == PromptPopupResult.Yes);
        Wait(question);
    }

    public void OnEscapeResult(bool success)
    {
        if (success)
            _finish = Decide(BattleDecision.Exit);
    }
}
