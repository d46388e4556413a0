/*
 * Registers the tooltips of the battle's buttons and builds their texts. ExplainButtons hands
 * functions instead of finished texts to hints, so the notes follow the state of the battle at the
 * time a function runs. ExplainInTurn wraps such a function for the lower row and yields null
 * while the player can't act. The Find methods and NoteIfDisabled supply an extra note, such as
 * the reason why a button is blocked, or null if there is none.
 */
namespace Hexbanner;

// The tooltips of the buttons.
public sealed partial class BattleSceneUI
{
    public BattleHintPanel hintPanel;
    public ButtonHints hints;

    /// <summary>
    /// False while the autobattle plays for the user, although the turn is still his.
    /// </summary>
    private bool isOwnTurn => _battleScene.currentPlayer == _battleScene.userPlayer && !_battleScene.aiBattleActivated;

    private void ExplainButtons()
    {
        hints.Explain(helpButton, () => HintOf("BattleHints.Help"));
        hints.Explain(eyeButton, () => HintOf("BattleHints.Eye"));
        hints.Explain(speedButton, () => HintOf("BattleHints.Speed"));
        hints.Explain(aiBattleButton, () => HintOf("BattleHints.Auto", FindAutoNote()));
        hints.Explain(exitButton, () => HintOf("BattleHints.Exit", FindExitNote()));
        hints.Explain(settingsButton, () =>
            new Hint(Localization.GetMessage("SettingsPopup.Title")).With(NoteIfDisabled(settingsButton, "BattleHints.Cannot.Settings")));
        foreach (var button in (QvButtonBase[])[opponentArea, heroEnemyButton])
            hints.Explain(button, () => new Hint(
                Localization.GetMessage(isAllyShown ? "BattleHints.Ally" : "BattleHints.Opponent.Title"),
                Localization.GetMessage("BattleHints.Opponent.Text")));
        hints.Explain(clockArea, ExplainClock);
        ExplainInTurn(waitButton, () => HintOf("Popups.Wait", NoteIfDisabled(waitButton, "BattleHints.Cannot.Waited")));
        ExplainInTurn(defenseButton, () => HintOf("Popups.Defense"));
        ExplainInTurn(rageButton, () => HintOf("Popups.Runes", NoteIfDisabled(rageButton, "BattleHints.Cannot.Cast")));
        // The loop variable is a new one in each pass, so each function keeps its own button.
        foreach (var button in specialButton)
            ExplainInTurn(button, () => ExplainAbility(button));
    }

    /// <summary>
    /// Null while no clock is shown. The cast drops fractions and Max stops at zero: 3.9 gives 3,
    /// and -0.2 gives 0.
    /// </summary>
    private Hint? ExplainClock() => _battleScene.battleSceneTimer is { isShown: true } clock
        ? new Hint(
            Localization.GetMessage("BattleHints.Clock.Title"),
            Localization.GetMessageFormat(clock.isPlayer ? "BattleHints.Clock.Own" : "BattleHints.Clock.Enemy", (int)Math.Max(0, clock.timeLeft)))
        : null;

    /// <summary>The lower row has tooltips only while the player can use it, and no tutorial is active.</summary>
    private void ExplainInTurn(QvButtonBase button, Func<Hint?> explain) =>
        hints.Explain(button, () => isOwnTurn && defenseButton.IsEnabled && !_battleScene.isTeaching ? explain() : null);

    private static string? NoteIfDisabled(QvButtonBase button, string key) => button.IsEnabled ? null : Localization.GetMessage(key);

    private static Hint HintOf(string prefix, string? note = null) =>
        new Hint(Localization.GetMessage(prefix + ".Title"), Localization.GetMessage(prefix + ".Text")).With(note);

    /// <summary>
    /// Outside the player's own turn, the note for later appears whether or not the button is
    /// enabled.
    /// </summary>
    private string? FindExitNote() =>
        isOwnTurn ? NoteIfDisabled(exitButton, "BattleHints.Cannot.NotHere") : Localization.GetMessage("BattleHints.Exit.Later");

    private string? FindAutoNote()
    {
        // The first obstacle wins: a battle that forbids the autobattle is named before a level
        // that is too low, and the free attempts come up when neither applies.
        if (!_battleScene.aiBattleAllowed)
            return Localization.GetMessage("WaitingForPlayerActionState.AutobattleUnavailable");
        if (Player.current.level < BattleScene.MinLevelForAiBattle)
            return Localization.GetMessageFormat("BattleHints.Auto.Level", BattleScene.MinLevelForAiBattle);
        return autobattlePanel.activeSelf
            ? Localization.GetMessageFormat("BattleHints.Auto.Free", Player.current.autobattleFree.Attempts)
            : null;
    }

    /// <summary>The panel above the field already describes the selected ability.</summary>
    private static Hint? ExplainAbility(ActionButton button)
    {
        if (button.isSelected)
            return null;
        if (button.action is not { } ability)
            return HintOf("Popups.NoAbility");
        return ability.isLocked ? HintOf("Popups.AbilityLocked") : FieldHints.OfAction(ability).With(FindNote(ability));
    }

    private static string? FindNote(CreatureAction ability)
    {
        var charges = ability.GetChargesLeft();
        // Only a positive count makes a note: 2 charges are mentioned, 0 or -1 are not.
        if (ability.IsAvailable())
            return charges > 0 ? Localization.GetMessageFormat("BattleHints.ChargesLeft", charges) : null;
        // With zero charges, the remaining turns aren't mentioned, and the ability's own
        // description follows if it has one.
        if (charges != 0 && ability.cooldownTurnsLeft > 0)
            return Localization.GetMessageFormat("BattleHints.Cannot.Resting", ability.cooldownTurnsLeft);
        return ability.HasAvailabilityDescription()
            ? ability.GetAvailabilityDescription()
            : Localization.GetMessage("BattleHints.Cannot.NobodyFits");
    }
}
