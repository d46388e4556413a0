/*
 * Lets CommonUI create the level-up popup through its generic Make.
 */
namespace Hexbanner;

public sealed partial class CommonUI
{
    public LevelUpPopup MakeLevelUpPopup() => Make<LevelUpPopup>();
}
