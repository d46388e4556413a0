/*
 * Lets the player choose a spell or close the book without one. Spawn connects the popup with the
 * side and the waiting state, and OnConfigure then shows the mana and sets up the button for
 * buying more. Taps on a slot and on the close button both end in Select. Without a tutorial the
 * choice is reported and the book closes; with one, AskTutorial decides first.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The spell book during a battle: the hero's spells with their mana costs.</summary>
public sealed partial class SpellsCastNewPopup : SpellsHeroPopupBase
{
    public QvTextMesh runesLabel;

    /// <summary>Hidden when mana can't be bought.</summary>
    public QvSpriteButton AddMana;

    public int maxRunes { get; set; }

    /// <summary>The casting side.</summary>
    public BattlePlayerBase player { get; set; } = null!;

    /// <summary>
    /// A copy taken in Spawn. It doesn't follow the side's mana by itself; ShowBoughtMana renews it
    /// after a purchase.
    /// </summary>
    public int currentRunes { get; set; }

    /// <summary>Null when no spell was chosen.</summary>
    public Spell? selectedSpell { get; set; }

    public Action<SpellsCastNewPopup>? onSelect { get; set; }

    /// <summary>Buys mana for the side; null when that isn't possible.</summary>
    public Func<int, ICompletable>? onBuyMana { get; set; }

    /// <summary>A tutorial is checking the choice: nothing can be selected meanwhile.</summary>
    public bool isAskingTutorial { get; set; }

    public static SpellsCastNewPopup Spawn(
        SpellsCastNewPopup prototype, BattlePlayerBase side, WaitingForPlayerActionState state)
    {
        var popup = Spawn(prototype);
        popup.player = side;
        popup.maxRunes = side.maxRunes;
        popup.currentRunes = side.runes;
        popup.Setup(side.player);
        popup.onSelect = closed => state.OnPlayerSpellSelect(closed.selectedSpell);
        // Must be set before OnConfigure runs, which removes the button for buying mana when this
        // is null.
        popup.onBuyMana = amount =>
        {
            var command = BattleImmediateCommand.BuyMana(amount);
            state.RunCommand(command);
            return command;
        };
        return popup;
    }

    /// <summary>
    /// Null means closing without a spell and takes the same path, so a tutorial can refuse that
    /// too.
    /// </summary>
    public void Select(Spell? spell)
    {
        if (!isReady || isAskingTutorial)
            return;
        selectedSpell = spell;
        if (BattleScene.current is { tutorial: { } tutorial } scene)
            StartCoroutine(AskTutorial(scene, tutorial));
        else
            CloseWithChoice();
    }

    protected override void OnConfigure()
    {
        ShowRunes();
        if (onBuyMana is null)
            Destroy(AddMana.gameObject);
        else
            AddMana.Tap = _ => RefillMana();
        base.OnConfigure();
    }

    protected override void OnOpen() => closeButton.Tap = OnButtonCloseTap;

    private void OnButtonCloseTap(QvButtonBase button) => Select(null);

    private void ShowRunes()
    {
        runesLabel.text = $"{currentRunes}/{maxRunes}";
        // OnConfigure may have destroyed the button, but the label still needs updating.
        if (AddMana != null)
            AddMana.IsEnabled = currentRunes < maxRunes;
    }

    private void CloseWithChoice()
    {
        // Reported before closing, while the popup still holds selectedSpell.
        onSelect?.Invoke(this);
        Close();
    }

    /// <summary>A tutorial may reject the choice; the book then stays open.</summary>
    private IEnumerator AskTutorial(BattleScene scene, BattleTutorial tutorial)
    {
        isAskingTutorial = true;
        scene.skipPhase = false;
        var choice = new BattlePlayerDecision(BattleDecisionType.SpellAction, selectedSpell);
        // Asked once per frame until the tutorial has finished. It gets the choice by reference
        // and may replace it.
        while (tutorial.ProcessDecisionPhase(scene, BattleTutorialDecisionPhase.SpecialPopupEnd, ref choice))
            yield return null;
        // An action that isn't a spell becomes null, which counts as no choice.
        selectedSpell = choice.action as Spell;
        if (choice.cancel)
            scene.skipPhase = true;
        isAskingTutorial = false;
        // Set by choice.cancel or directly on the scene during the loop. The choice is dropped,
        // and as isAskingTutorial is already false, the player can choose again.
        if (scene.skipPhase)
            selectedSpell = null;
        else
            CloseWithChoice();
    }
}
