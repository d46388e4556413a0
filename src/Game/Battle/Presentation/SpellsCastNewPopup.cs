/*
 * Opens the spell book from the prototype found by its type, not from the arguments.
 */
namespace Hexbanner;

/// <summary>The spell book in battle.</summary>
public partial class SpellsCastNewPopup : Popup
{
    public static SpellsCastNewPopup Spawn(
        GameObject? prototype, BattlePlayerBase side, WaitingForPlayerActionState state) =>
        Spawn(Prototype<SpellsCastNewPopup>());
}
