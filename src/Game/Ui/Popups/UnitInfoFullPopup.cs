/*
 * A popup that carries a creature, null until somebody assigns one.
 */
namespace Hexbanner;

public partial class UnitInfoFullPopup : Popup
{
    public CreatureMetadata? creature;
}
