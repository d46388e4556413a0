/*
 * Keeps the creature to present, which is null until it is set.
 */
namespace Hexbanner;

public partial class UnitInfoShortPopup : Popup
{
    public CreatureMetadata? creature;
}
