// Popups that aren't built yet: each says so instead of opening. Whoever adds the real one removes its lines here.
namespace Hexbanner;

public partial class CreatureLotteryPopup : Popup
{
    /// <param name="won">Called when the player has won the creature.</param>
    public static void Open(CreatureMetadata creature, int tier, Action won) => NotYet.Tell();
}
