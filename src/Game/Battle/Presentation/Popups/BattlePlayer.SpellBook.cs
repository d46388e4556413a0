/*
 * Connects a battle side with its spell book: it keeps the button's mana value current, opens the
 * book and animates added mana. While the book is open, the state waits for it, and the player's
 * choice reaches the state through the popup itself. A tutorial can cancel the opening through the
 * scene's skipPhase, which is reset before it is asked.
 */
using System.Collections;

namespace Hexbanner;

// The spell book button and the spell book.
public partial class BattlePlayer
{
    /// <summary>
    /// Set back to null when the opening is cancelled, but not here when the book closes after a
    /// choice.
    /// </summary>
    public SpellsCastNewPopup? currentSpellsPopup;

    public override void RefreshSpecialButton()
    {
        if (_specialButton != null)
            _specialButton.value = runes;
    }

    /// <summary>Opens the spell book; a tutorial may react to it or close it again.</summary>
    public override IEnumerator ProcessSpecialButton(WaitingForPlayerActionState state)
    {
        var scene = state.scene;
        currentSpellsPopup = SpellsCastNewPopup.Spawn(_specialButton!.spellsPopupPrototype, this, state);
        state.Wait(currentSpellsPopup);
        scene.skipPhase = false;
        if (scene.tutorial is { } tutorial)
        {
            var choice = state.currentDecision;
            var book = currentSpellsPopup;
            // Blocks Select in the book while the tutorial is asked again each frame.
            book.isAskingTutorial = true;
            while (tutorial.ProcessDecisionPhase(scene, BattleTutorialDecisionPhase.SpecialPopupStart, ref choice))
                yield return null;
            book.isAskingTutorial = false;
            // Uses |= so that a skip set on the scene during the loop isn't lost when
            // choice.cancel is false.
            scene.skipPhase |= choice.cancel;
        }
        if (!scene.skipPhase)
            yield break;
        if (currentSpellsPopup != null)
            Destroy(currentSpellsPopup.gameObject);
        currentSpellsPopup = null;
        state.Wait(null);
    }

    /// <summary>Shows the added mana in the HUD and returns the amount.</summary>
    public static int AnimateAddRunes(int amount, BattlePlayerBase side, SpellsButton? button, AnimationSequence? animationSequence)
    {
        // The amount is returned unchanged on every path; without a button or an animation just
        // the display is missing.
        if (amount <= 0 || button == null)
            return amount;
        var animation = AnimationBase.GetAnimation(button.generateRageAnimation);
        if (animation == null)
            return amount;
        if (animation.GetComponent<RuneCounterAnimation>() is { } counter)
            counter.delta = amount;
        if (animationSequence is not null)
        {
            animationSequence.Play(animation, null, null);
            return amount;
        }
        // A sequence acquired here must also be released here, so a coroutine on the side waits
        // for its end. A sequence passed in stays with the caller.
        var ownSequence = AnimationSequence.Acquire();
        ownSequence.Play(animation, null, null);
        side.StartCoroutine(Utilities.WaitForAnimationAndRelease(ownSequence));
        return amount;
    }
}
