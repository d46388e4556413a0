// Popups that aren't built yet: each says so instead of opening. Whoever adds the real one removes its lines here.
namespace Hexbanner;

public partial class EventAssembleTeamPopup : Popup
{
    public int eventId, teamCapacity;
    public bool fromMessage;
    public Action? action;
}
