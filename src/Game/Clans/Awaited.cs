// Popups that aren't built yet: each says so instead of opening. Whoever adds the real one removes its lines here.
namespace Hexbanner;

public partial class ClansPopupChat : Popup { public static readonly Event<Player> s_onReadMessages = new(); }
