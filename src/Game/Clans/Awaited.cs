// What saves ask of the clans' ladder, until it lands itself: delete this file then.
namespace Hexbanner;

public static class ClansPopupTop { public static void ClearCache() { } }

// Popups that aren't built yet: each says so instead of opening. Whoever adds the real one removes its lines here.
public partial class ClansPopupClans : Popup;

public partial class ClansPopupClan : Popup { public bool forceClose; }

public partial class ClansPopupChat : Popup { public static readonly Event<Player> s_onReadMessages = new(); }
