/*
 * Carries the mana value and the popup and animation references of the spell book's button, and
 * lets a subclass supply its own routine through ProcessSpecialButton.
 */
using System.Collections;

namespace Hexbanner;

/// <summary>The spell book's button, with the side's mana.</summary>
public partial class SpellsButton : Component
{
    public int value { get; set; }
    public GameObject? spellsPopupPrototype;
    public AnimationBase? generateRageAnimation;

    /// <summary>Tapped in this frame.</summary>
    public bool fireAction => false;

    public void Show() { }
    public void Hide() { }
    public void Enable() { }
    public void Disable() { }
    public void Select() { }
    public void Unselect() { }
    public void UpdatePlayer(BattlePlayerBase side) { }
    /// <summary>
    /// Null means that there is no special routine to run.
    /// </summary>
    public virtual IEnumerator? ProcessSpecialButton(WaitingForPlayerActionState state) => null;
}
